/*
 * Compares what the screen shows with what the server holds, and reports what doesn't fit through
 * Fault. Check goes through the groups in turn, and those about the account run only when Hears is
 * true and there is one. Most findings pass through MayNotLast, which remembers in _since when
 * each began and reports it only once it has lasted too long. That works only if the checks are
 * repeated, also while all is well, because a call without a finding is what clears the time.
 */
using System.Numerics;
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
        CheckBehind();
        CheckTitle();
        CheckTexts();
        if (Hears && Account is { } account)
        {
            CheckBalance(account);
            CheckRecord(account);
            CheckTurn(account);
        }
    }

    /// <summary>A fault when it stays so for so many seconds.</summary>
    void MayNotLast(double seconds, bool wrong, string what, Func<string>? details = null)
    {
        // The text is the key, so it must stay the same from call to call; changing numbers belong
        // in details, which is built only for a fault. With a limit of 20, something first seen at
        // 100 is still let pass at 120 and reported at the next check after that.
        if (!wrong)
            _since.Remove(what);
        else if (!_since.TryGetValue(what, out var since))
            _since[what] = Clock.Now;
        else if (Clock.Now - since > seconds)
        {
            Fault($"For {Clock.Now - since:0} s: {what} {details?.Invoke()}");
            // The time since infinity is never greater than the limit, so one stretch brings one
            // fault. Once it has been right again, it can be reported anew.
            _since[what] = double.PositiveInfinity;
        }
    }

    void CheckWay() => MayNotLast(40, !Touchables().Any(), "nothing can be pressed");

    /// <summary>A visible button that takes no press: a person wouldn't know why.</summary>
    void CheckCatchers()
    {
        Touchable? catcher = null;
        // Nothing is searched while all that is shown can be seen. Otherwise the search stops at
        // the first button whose press is caught, so catcher then belongs to caught.
        var caught = Shown<Touchable>().TrueForAll(IsSeen) ? null
            : Offered().FirstOrDefault(thing => (catcher = Input.Hit(thing.Node.ScreenMiddle)) is not null && !IsSeen(catcher) && HitSeen(thing.Node.ScreenMiddle) == thing);
        MayNotLast(1.5, caught is not null, "something unseen lies over a button", () => $"{Name(catcher!.Node)} over {Name(caught!.Node)}");
    }

    /// <summary>A touch beside the window in front closes it, and does nothing else.</summary>
    void CheckBehind()
    {
        var front = Scene.Roots.LastOrDefault(static root => Popups.Here?.IsOpen(root.Name) == true);
        // Five units inside the left and right edges are tried, at half height, since the middle
        // may lie under the window while an edge sticks out. A box from 100 to 300 is touched at
        // 105 and 295.
        var reached = front is null ? null : Offered().FirstOrDefault(thing => thing is not Block && thing.Node.Root.Order < front.Order
            && new[] { thing.Node.Box.Left + 5, thing.Node.Box.Right - 5 }.Any(x => thing.Node.ToScreen(new(x, -thing.Node.Box.MidY)) is var edge && IsInside(edge) && Input.Hit(edge) == thing));
        MayNotLast(1, reached is not null, "something behind a window can be pressed", () => $"{Name(reached!.Node)} behind {front!.Name}");
    }

    /// <summary>What a press would reach if it went through what isn't seen.</summary>
    static Touchable? HitSeen(Vector2 at)
    {
        if (Input.Hit(at) is not { } hit || IsSeen(hit))
            return Input.Hit(at);
        // Taken out for a moment, so that the next search finds what lies below. Each call removes
        // one more until something seen or nothing is left, and all are put back on the way out.
        hit.Node.Touchable = false;
        var behind = HitSeen(at);
        hit.Node.Touchable = true;
        return behind;
    }

    /// <summary>Questions to a player, and offers to him, go with him. The title asks none itself.</summary>
    void CheckTitle()
    {
        // A dialog counts only with a visible Cancel, which makes it a question; one that merely
        // tells something may stay.
        var left = Scene.Name != "Login" || GameNetwork.GetRemote() is not null ? null
            : Scene.Roots.FirstOrDefault(static root => root is { Shown: true, Gone: false }
                && (root.Order is >= Layer.Above and <= Layer.News || root.Get<UIDialog>() is not null && root.Find("Window/Cancel") is { Shown: true }));
        MayNotLast(1, left is not null, "something on the title is for a player who has gone", () => Name(left!));
    }

    void CheckWindows()
    {
        // Dialogs are told apart by their text and other windows by name, so two different
        // questions may stand there together.
        var twice = Scene.Roots.Where(static root => root is { Shown: true, Gone: false } && root.Name.StartsWith("Canvas"))
            .GroupBy(static root => root.Get<UIDialog>() is { } dialog ? dialog.Text : root.Name).FirstOrDefault(static same => same.Count() > 1);
        MayNotLast(1, twice is not null, "a window stands there twice", () => twice!.Key);
    }

    void CheckTexts()
    {
        foreach (var label in Shown<Label>())
            if (label.Text is { Length: > 0 } text && RawText().IsMatch(text))
                Fault($"This is on the screen: {text} ({Name(label.Node)})");
    }

    /// <summary>
    /// Finds a placeholder left unfilled, as in "{0} chips", a text that is nothing but a key, like
    /// "room_full", a NaN, or the name of a type.
    /// </summary>
    [GeneratedRegex(@"\{\d|^[a-z]+(_[a-z]+)+$|NaN|System\.")]
    private static partial Regex RawText();

    void CheckBalance(Server.Player account)
    {
        // Chips at a table are counted apart from Chip, so the balances are compared only in the
        // lobby and outside a room. Gold is compared everywhere.
        MayNotLast(20, Scene.Name == "Lobby" && account.Room is null && Game.Me.Chip != account.Chip, "the lobby's balance is not the account's", () => $"{Game.Me.Chip} and {account.Chip}");
        MayNotLast(20, Game.Me.Gold != account.Gold, "the gold is not the account's", () => $"{Game.Me.Gold} and {account.Gold}");
        // This gets no time to pass: an amount below zero is wrong even for a moment.
        if (account.Chip < 0 || account.ChipAtTable < 0 || account.ChipInGame < 0)
            Fault($"The account has {account.Chip}, {account.ChipAtTable} at a table and {account.ChipInGame} in a game");
    }

    /// <summary>
    /// Each name is used twice, as a field of UserEntry and as a key of the account's record, so it
    /// must exist in both.
    /// </summary>
    static readonly string[] _record =
    [
        "Honor", "GameWin", "PlayCount", "HighChip", "HighWinChip", "ScoreTong", "ScoreStraightFlush", "ScoreXian", "ScoreStraight", "ScoreFlush",
        "TrophySilver", "TrophyGold", "VIPLevel", "VIPExp",
    ];

    /// <summary>What the lobby and the profile tell of him.</summary>
    void CheckRecord(Server.Player account)
    {
        // Without a card nothing counts as wrong, but the loop still runs and so clears the times
        // of all entries.
        var card = account.Room is null ? Scene.Find<LobbyUserCard>() : null;
        foreach (var (what, here, there) in Record(account, card))
            MayNotLast(20, card is not null && !Equals(here, there), $"the lobby's {what} is not the account's", () => $"{here} and {there}");
    }

    IEnumerable<(string What, object? Here, object? There)> Record(Server.Player account, LobbyUserCard? card)
    {
        // Both sides are compared as objects, so they need the same type: an int 5 doesn't equal a
        // long 5. The entries from _record are turned into text for that.
        yield return ("level", card is null ? null : Text(card, "Level/Text"), $"LV {account.Level}");
        // The bar never shows less than 0.09: 5 of 100 gives 0.09, and 50 gives 0.5.
        yield return ("level bar", card?.Node.Find("Level/Way/Filled")!.Place.AnchorMax.X, Math.Clamp((float)account.EXP / account.EXPMax, 0.09f, 1));
        yield return ("rank", Game.Me.Rank, Server.Rankings.PlaceOf(World, account));
        var record = account.Record();
        foreach (var name in _record)
            yield return (name, $"{typeof(User.UserEntry).GetField(name)!.GetValue(Game.Me)}", $"{record[name]}");
    }

    /// <summary>Whose turn it is has something to press, unless he has asked for it.</summary>
    void CheckTurn(Server.Player account)
    {
        // Any other room gives null, which is never the account, so nothing is expected there.
        var turn = account.Room switch { Server.NineK room => room.Turn?.Player, Server.Kang room => room.Turn?.Player, Server.Pokdeng room => room.Turn?.Player, _ => null };
        MayNotLast(6, turn == account && Scene.Name.StartsWith("Game") && Scene.Find("CanvasPlayCmd") is null, "it is the own turn, without buttons");
    }
}
