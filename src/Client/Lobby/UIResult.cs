using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the last visit of a table brought. It can be shared when it was a win.</summary>
public sealed class UIResult : Component, IClosing
{
    readonly Label _TextChip = new(Look.Outlined(34, 5, Look.Amount)), _TextGames = new(Look.Body);
    readonly Node _ButtonShare = new("Share", Place.Centre(200, 66, -112, -132)), _OkButton = new("OK", Place.Centre(200, 66, 112, -132));
    readonly Node _Light = new("Light", Place.Centre(230, 230, 0, 66)) { new SunRays(turning: -12) };
    readonly Picture _Chips = new();
    Action? _OkAction;

    public static Node Template()
    {
        var result = new UIResult();
        result._ButtonShare.Add(new GoldButton("แชร์", Look.Blue, result.ShareButton));
        result._OkButton.Add(new GoldButton("ตกลง", Look.Green, result.OkButton));
        result._OkButton.Add(new ReturnKey());
        return new Node("CanvasResult")
        {
            result,
            new Node("Window", Place.Centre(620, 430))
            {
                new WindowFrame("สรุปผล", closes: true),
                result._Light,
                new Node("Chips", Place.Centre(150, 150, 0, 72)) { result._Chips },
                new Node("TextChip", Place.Centre(540, 54, 0, -26)) { result._TextChip },
                new Node("TextGames", Place.Centre(540, 36, 0, -70)) { result._TextGames },
                result._ButtonShare,
                result._OkButton,
            },
        };
    }

    public void SetProperty(Action action) => _OkAction = action;

    public void ShowResult(string chips, string games, bool win)
    {
        LangDB.Setup(_TextChip);
        LangDB.Setup(_TextGames);
        (_TextChip.Text, _TextGames.Text) = (chips, games);
        _ButtonShare.Active = _Light.Active = win;
        _OkButton.X = win ? 112 : 0;
        _Chips.Sprite = Resources.Sprite(win ? "UI/chips/gift4" : "UI/chips/gift0");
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
