using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Hints for a new player at a table: words in the free corner below it, and a golden frame around what they are about, so that nothing is
/// covered. <see cref="Const.TUTORIAL_STATE"/> keeps how far the player is: 1 the table's steps are due, 2 and 3 one of the steps 02 and 05
/// was shown, 4 both, 6 the buy-in is still to be explained, 7 done.
/// </summary>
public sealed class UITutorial : Component
{
    const float ShownFor = 3;

    static readonly Surface Frame = new() { Body = SKColors.Transparent, Rim = Look.Gold, RimWidth = 4, Radius = 14 };

    readonly Node?[] _steps = new Node?[7];
    GamePlayer.GamePlayerData? _player;

    // ---- one for the table, made when it is needed

    public static UITutorial? Find() => Scene.Find<UITutorial>();

    /// <summary>None without a table.</summary>
    public static UITutorial? Open()
    {
        if (Find() is { } open)
            return open;
        if (Game.GetSceneGame() is null)
            return null;
        var tutorial = new UITutorial();
        Scene.Add(new Node("CanvasTutorial") { tutorial }.OnTop(Layer.Hints)).Touchable = false;
        return tutorial;
    }

    public static void Close() => Find()?.Node.Remove();

    static int Step
    {
        get => Preferences.GetInt(Const.TUTORIAL_STATE);
        set => Preferences.Set(Const.TUTORIAL_STATE, value);
    }

    static bool Seated => Game.GetSceneGame()?.GetTablePlayerSeat() is >= 0;

    // ---- the steps

    /// <summary>The own seat, for the first step.</summary>
    public void SetPlayerData(GamePlayer.GamePlayerData player)
    {
        if (Step == 1)
            _player = player;
    }

    public void ShowGame01()
    {
        if (Step != 1 || !Seated || _player is null)
            return;
        var seat = Scene.Find<TableView>()?.Seat(Game.GetSceneGame()!.GetTablePlayerSeat()) as Component;
        Show(1, "นี่คือที่นั่งของคุณ\nชิปที่นำเข้าโต๊ะอยู่ใต้ชื่อ", seat?.Node.Find("Plate"), static fade => fade.FadeOutGametuto01());
    }

    public void ShowGame02()
    {
        if (!Seated || Step is not (1 or 3))
            return;
        Show(2, "ชิปที่คุณลงเดิมพันอยู่ตรงนี้\nไพ่สูงสุดได้กองกลางไป", Scene.Find("Total"), static fade => fade.FadeOutGametuto02());
        Step = Step == 1 ? 2 : 4;
    }

    /// <param name="slider">What it is about.</param>
    public void ShowGame03(Node? slider = null)
    {
        if (Game.Me.Level <= Const.MAX_LEVEL_NEWBIE && Seated)
            Show(3, "เลื่อนเลือกจำนวนชิปแล้วกด “เพิ่ม”\nหรือแตะจำนวนด่วนเพื่อเพิ่มทันที", slider);
    }

    /// <param name="button">What it is about.</param>
    public void ShowGame04(Node? button = null)
    {
        if (Game.Me.Level <= Const.MAX_LEVEL_NEWBIE && Seated)
            Show(4, "กด “เพิ่ม” อีกครั้งเพื่อยืนยัน", button);
    }

    public void ShowGame05()
    {
        if (!Seated || Step is not (1 or 2))
            return;
        // Kang has one button for all free seats.
        Show(5, Game.CurrentGame == Game.PlayGame.KANG ? "กด “นั่ง” เพื่อเล่นต่อ" : "แตะที่นั่งว่างเพื่อเล่นต่อ", null, static fade => fade.FadeOutGametuto05());
        Step = Step == 1 ? 3 : 4;
    }

    public void ShowGame06()
    {
        if (Seated || Game.Me.Level > Const.MAX_LEVEL_NEWBIE && Step != 6)
            return;
        HideAll();
        After(1, () => Show(6, "เลือกจำนวนชิปที่จะนำเข้าโต๊ะ\nแล้วกด ตกลง", Scene.Find<UIChipIn>()?.Node.FindBelow("OK")));
    }

    public void HideGame04Tuto() => Hide(4);

    /// <summary>The panel that steps 03 and 04 are about is gone. What else is shown stays.</summary>
    public void HideRaiseTuto()
    {
        Hide(3);
        Hide(4);
    }

    public void HideGame06Tuto()
    {
        Hide(6);
        if (Step == 6)
            Step = 7;
    }

    // ---- showing them

    void HideAll()
    {
        StopAll();
        for (var step = 1; step < _steps.Length - 1; step++)
            Hide(step);
        HideGame06Tuto();
    }

    void Hide(int step)
    {
        _steps[step]?.RemoveNow();
        _steps[step] = null;
    }

    /// <summary>Who squeezes cards is not to be disturbed.</summary>
    static bool Squeezes => Popups.Here?.IsOpen("CanvasLoonCard") == true;

    /// <param name="about">What gets the frame.</param>
    /// <param name="fadeOut">For a hint that goes by itself.</param>
    void Show(int step, string text, Node? about, Func<UIFade, IEnumerable<Wait>>? fadeOut = null)
    {
        if (step != 6)
            HideAll();
        var fade = new UIFade(3);
        var hint = _steps[step] = new("Step" + step)
        {
            fade,
            new Node("Bubble", Place.Bottom(450, 56, -265, 5))
            {
                new Panel(Look.Toast.With(rim: Look.Gold)), new Node("Text", Place.Inset(16, 2, 16, 2)) { new Label(Look.Text(16, 700) with { LineHeight = 1.35f }, LangDB._T(text)) { Wraps = true } },
            },
        };
        hint.Opacity = 0;
        hint.Active = !Squeezes;
        if (about is not null)
        {
            var frame = new Node("Frame", Place.Centre(about.Size.X + 14, about.Size.Y + 14)) { new Panel(Frame), new Follows(about) };
            hint.Add(frame);
            frame.ScaleTo(1.05f, 0.45f).With(Eases.InOutSine).PingPong();
        }
        Node.Add(hint);
        Run(Steps());

        IEnumerable<Wait> Steps()
        {
            for (var left = ShownFor; left > 0 && !hint.Gone; left -= hint.Active && fadeOut is not null ? Clock.Delta : 0)
            {
                hint.Active = !Squeezes;
                yield return Wait.Frame;
            }
            if (!hint.Gone)
                fade.Run(fadeOut!(fade));
        }
    }

    /// <summary>Stays in the middle of something that may move.</summary>
    sealed class Follows(Node target) : Component, ILateUpdate
    {
        protected override void Shown() => LateUpdate();

        public void LateUpdate()
        {
            if (target.Gone || !target.Shown)
                Node.Opacity = 0;
            else
                (Node.ScreenPosition, Node.Opacity) = (target.ToScreen((new Vector2(0.5f) - target.Place.Pivot) * target.Size), 1);
        }
    }
}
