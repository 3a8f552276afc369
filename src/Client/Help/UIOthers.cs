/*
 * Lays a menu over a large Block that closes it when touched. The node starts inactive; Open and
 * Close merely switch it, so the rows are built once, in Attached. A touched row hides the menu
 * first and then runs its action.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The small menu of the title screen. A touch beside it closes it.</summary>
public sealed class UIOthers : Component
{
    const float Width = 280, RowHeight = 54, Gap = 8;

    static readonly Surface Ground = new() { Body = Look.WindowBody, Rim = Look.Gold, RimWidth = 3, Radius = 24, Shadow = 10 };

    /// <summary>Hidden until it is opened.</summary>
    public static Node Make() => new Node("Others", Place.Inset(-400, 0, -400, 0)) { Active = false }.Holding(new UIOthers());

    protected override void Attached()
    {
        Node.Add(new Block { Clicked = Close });
        var rows = new Node("Rows", Place.Inset(14, 14, 14, 14)) { new Rows { Gap = Gap, KeepSize = true } };
        (string Text, string Icon, Action? Pressed)[] buttons =
        [
            ("ให้คะแนน", "star", Popups.Opens("CanvasRateUs")), ("เกมอื่นของเรา", "globe", MoreGameButton), ("ชวนเพื่อน", "share", InviteFriendButton), ("ตั้งค่า", "settings", Popups.Opens("CanvasSettings")),
        ];
        foreach (var (text, icon, pressed) in buttons)
        {
            var row = new GlossyButton(Look.Row, () =>
            {
                // Set directly instead of through Close, which would add the sound for going back
                // to the sound of the chosen action.
                Node.Active = false;
                pressed?.Invoke();
            });
            row.Face.Add(new Node("Icon", Place.Left(30, 30, 14)) { new Picture(Resources.Icon(icon)) });
            row.Face.Add(new Node("Text", Place.Inset(60, 0, 12, 0)) { new Label(Look.Text(19, 700) with { AlignX = AlignX.Left }), new DetectTextLang(text) });
            rows.Add(new Node(text, Place.Centre(Width - 28, RowHeight)) { row });
        }
        // The height is two insets of 14 and four rows of 54 with three gaps of 8 between them:
        // 268 in all. The whole node reaches 400 beyond its parent on either side, so 400 + 90
        // puts the menu 90 from the parent's right edge.
        Node.Add(new Node("Menu", Place.TopRight(Width, 28 + buttons.Length * (RowHeight + Gap) - Gap, 400 + 90, 136)) { new Panel(Ground), new Block(), rows });
    }

    public void Open()
    {
        SoundManager.Click();
        Node.Active = true;
    }

    public void Close()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Node.Active = false;
    }

    public static void MoreGameButton()
    {
        SoundManager.Click();
        Browser.Open(Const.GOOGLEPLAY_PUBLISHER);
    }

    public static void InviteFriendButton()
    {
        // Translated first and filled in afterwards, so a translation must keep both places: {0}
        // for the game's name, {1} for the store page.
        const string Invitation = "ได้ลองเล่นเกม '{0}' แล้วสนุกมาก อยากชวนมาเล่นด้วยกัน รีบโหลดมาเล่นกันเถอะ!! โหลดที่นี่เล้ยยย \n{1}";
        SoundManager.Click();
        Qel.Native.ShareText(string.Format(LangDB._T(Invitation), LangDB._T("QuentaVelmora !"), Settings.StorePage), "มาเล่นQuenta Velmoraกันเถอะ", "เลือกช่องทางชวนเพื่อน");
    }
}
