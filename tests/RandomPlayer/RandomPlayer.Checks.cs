using System.Text.RegularExpressions;
using Velmora.Client;
using Velmora.Engine;
using Server = Velmora.LocalServer;

namespace Velmora.Tests;

// What must hold after each step, whatever was pressed.
sealed partial class RandomPlayer
{
    /// <summary>Since when something has been wrong that may be so for a moment.</summary>
    readonly Dictionary<string, double> _since = [];

    void Check()
    {
        CheckWay();
        CheckWindows();
        CheckTexts();
        if (GameNetwork.GetRemote() is { Connected: true } && Account is { } account)
        {
            CheckBalance(account);
            CheckTurn(account);
        }
    }

    /// <summary>A fault when it stays so for so many seconds.</summary>
    void MayNotLast(double seconds, bool wrong, string what, Func<string>? details = null)
    {
        if (!wrong)
            _since.Remove(what);
        else if (!_since.TryGetValue(what, out var since))
            _since[what] = Clock.Now;
        else if (Clock.Now - since > seconds)
        {
            Fault($"For {Clock.Now - since:0} s: {what} {details?.Invoke()}");
            _since[what] = double.PositiveInfinity;
        }
    }

    void CheckWay() => MayNotLast(40, !Touchables().Any(), "nothing can be pressed");

    void CheckWindows()
    {
        var twice = Scene.Roots.Where(static root => root is { Shown: true, Gone: false } && root.Name.StartsWith("Canvas"))
            .GroupBy(static root => root.Get<UIDialog>() is { } dialog ? dialog.Text : root.Name).FirstOrDefault(static same => same.Count() > 1);
        MayNotLast(1, twice is not null, "a window stands there twice", () => twice!.Key);
    }

    void CheckTexts()
    {
        foreach (var node in Shown())
            if (node.Get<Label>() is { Text: { Length: > 0 } text } && RawText().IsMatch(text))
                Fault($"This is on the screen: {text} ({Name(node)})");
    }

    [GeneratedRegex(@"\{\d|^[a-z]+(_[a-z]+)+$|NaN|System\.")]
    private static partial Regex RawText();

    void CheckBalance(Server.Player account)
    {
        MayNotLast(20, Scene.Name == "Lobby" && account.Room is null && Game.Me.Chip != account.Chip, "the lobby's balance is not the account's", () => $"{Game.Me.Chip} and {account.Chip}");
        MayNotLast(20, Game.Me.Gold != account.Gold, "the gold is not the account's", () => $"{Game.Me.Gold} and {account.Gold}");
        if (account.Chip < 0 || account.ChipAtTable < 0 || account.ChipInGame < 0)
            Fault($"The account has {account.Chip}, {account.ChipAtTable} at a table and {account.ChipInGame} in a game");
    }

    /// <summary>Whose turn it is has something to press, unless he has asked for it.</summary>
    void CheckTurn(Server.Player account)
    {
        var turn = account.Room switch { Server.NineK room => room.Turn?.Player, Server.Kang room => room.Turn?.Player, Server.Pokdeng room => room.Turn?.Player, _ => null };
        MayNotLast(6, turn == account && Scene.Name.StartsWith("Game") && Scene.Find("CanvasPlayCmd") is null, "it is the own turn, without buttons");
    }
}
