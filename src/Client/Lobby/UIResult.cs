using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the last visit of a table brought. It can be shared when it was a win.</summary>
public sealed class UIResult : Component, IClosing
{
    readonly Label _TextChip = new(Look.Outlined(34, 5, Look.Amount)), _TextGames = new(Look.Body);
    readonly Node _ButtonShare = new("Share", Place.Bottom(200, 66, -112, 34)), _OkButton = new("OK", Place.Bottom(200, 66, 112, 34));
    readonly Node _Light = new("Light") { new SunRays(turning: -12) };
    readonly Node _Riches = new("Riches") { new Sparkles(new(-150, 96, 34), new(146, 122, 28), new(-206, 30, 24), new(204, 44, 34), new(-96, 150, 22)), new Confetti(26, 520, 240, 1.3f) };
    readonly Node _Pile = new("Chips"), _Window = new("Window");
    readonly Picture _Chips = new();
    Action? _OkAction;

    public static Node Template()
    {
        var result = new UIResult();
        result._ButtonShare.Add(new GoldButton("แชร์", Look.Blue, result.ShareButton));
        result._OkButton.Add(new GoldButton("ตกลง", Look.Green, result.OkButton));
        result._OkButton.Add(new ReturnKey());
        result._Pile.Add(result._Chips);
        var ground = new Node("Ground", Place.Inset(8, 8, 8, 8)) { Clips = true, ClipRadius = 28 }.Holding(result._Light).Holding(result._Riches);
        result._Window.Add(new WindowFrame("สรุปผล", closes: true) { Ground = ground });
        result._Window.Add(result._Pile);
        result._Window.Add(new Node("TextChip", Place.BottomBar(60, 150, 24)) { result._TextChip });
        result._Window.Add(new Node("TextGames", Place.BottomBar(36, 112, 24)) { result._TextGames });
        result._Window.Add(result._ButtonShare);
        result._Window.Add(result._OkButton);
        return new Node("CanvasResult")
        {
            result,
            result._Window,
        };
    }

    public void SetProperty(Action action) => _OkAction = action;

    /// <param name="won">The chips that the visit brought. None can be shared, too, but isn't celebrated.</param>
    public void ShowResult(string chips, string games, long won)
    {
        var (shares, win, rich) = (won >= 0, won > 0, won >= 1_000_000);
        LangDB.Setup(_TextChip);
        LangDB.Setup(_TextGames);
        (_TextChip.Text, _TextGames.Text) = (chips, games);
        (_ButtonShare.Active, _Light.Active) = (shares, win);
        _OkButton.X = shares ? 112 : 0;
        _Riches.Active = rich;
        _Chips.Sprite = Resources.Sprite(rich ? "UI/chips/hoard2" : win ? "UI/chips/gift4" : "UI/chips/gift0");
        _TextChip.FontSize = rich ? 44 : 34;
        var pile = rich ? 230 : win ? 150 : 96;
        _Pile.Place = Place.Top(rich ? 340 : pile, pile, y: 46);
        _Light.Place = Place.At(0.5f, 1, 2 * pile, 2 * pile, 0, -38 - pile / 2);
        _Window.Place = Place.Centre(rich ? 640 : 520, pile + 262);
    }

    public void OkButton()
    {
        SoundManager.Click();
        Popups.Here?.Close(Node);
    }

    public void ShareButton()
    {
        OkButton();
        Referral.Share();
    }

    bool IClosing.Closing()
    {
        _OkAction?.Invoke();
        return true;
    }
}
