using System.Numerics;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

// Now and then he goes on pressing in one place, quickly. What comes there meanwhile isn't meant until he has had the time to see it.
sealed partial class RandomPlayer
{
    void PressOn(Vector2 at)
    {
        // What lies there, and since when; and what he last pressed and meant, and when.
        var (lies, since) = (Input.Hit(at), 0.0);
        var (last, lastAt, told) = (lies, Clock.Time, Told(lies));
        var (pause, slowest, pauses) = (0.0, _random.Next(1, 7), "");
        for (var presses = _random.Next(2, 9); presses > 0; presses--)
        {
            var isMeant = pause == 0 || IsMeant() == true;
            var seen = since > lastAt ? $"there for {Clock.Time - since:0.0} s" : "there all the time";
            if (pause > 0)
            {
                pauses += $" {pause:0.0}";
                Note($"presses on after {pause:0.0} s: {Name(lies)}, {seen}{(isMeant ? "" : ", which isn't meant")}");
                // What was chosen ahead stays chosen.
                if (lies is not null && (isMeant || lies is not Choice))
                    Read(lies, strays: !isMeant);
            }
            // A button may not take it yet, or not again so soon.
            var button = lies as Button;
            var counts = isMeant && button?.Takes(Clock.Time) != false;
            // One that has changed its words since it took a press may be another one to the game.
            var says = Told(lies);
            var mustClick = counts && button is { Enabled: true } && (lies != last || says == told || pause > 0.65);
            if (counts)
                (last, lastAt) = (lies, Clock.Time);
            else if (pause == 0)
                presses = 0;   // since when it has been there he doesn't know

            var clicks = 0;
            void Count() => clicks++;
            button?.Clicked += Count;
            Tap(at);
            Pass(0.1);
            button?.Clicked -= Count;
            told = clicks > 0 ? says : told;
            // For an amount that had to be corrected it came up anew.
            mustClick = mustClick && button!.Takes(Input.First.PressedAt);
            if (mustClick && clicks == 0 || !counts && clicks > 0)
                Fault($"A quick press {(counts ? "is lost on" : "has reached")} {Name(lies)}, {seen}. The pauses:{pauses}");

            var next = 0.1 * _random.Next(1, slowest + 1) - 0.01;
            for (pause = 0.1; ; pause += 0.1)
            {
                if (Input.Hit(at) is var hit && hit != lies)
                    (lies, since) = (hit, Clock.Time);
                // It may have gone and come back between two looks.
                since = Math.Max(since, lies?.Node.ShownAt ?? 0);
                if (pause > next && IsMeant() is not null)
                    break;
                Pass(0.1);
            }
        }

        // Nobody can tell where a frame decides, or whether the same thing that has come back is meant: he waits a moment more.
        bool? IsMeant()
        {
            if (lies == last)
                return since < lastAt || pause > 0.75 ? true : null;
            if (lies is null)
                return pause > 0.75 ? true : pause < 0.65 ? false : null;
            // Who has touched beside a window saw all along what lies there.
            var (sight, rest) = last is Block { Clicked: not null } ? (0.9, 0.4) : IsFinal(lies) ? (3, 0.65) : (0.9, 0.5);
            var seen = Clock.Time - since;
            return pause > rest + 0.09 || seen > sight + 0.1 ? true : pause < rest - 0.04 && seen < sight - 0.1 ? false : null;
        }
    }

    static string Told(Touchable? thing) => thing is null ? "" : string.Join(' ', Words(thing));

    /// <summary>A single touch costs chips there, or says something to somebody.</summary>
    static bool IsFinal(Touchable thing) => thing.Node.Get<DiceField>() is not null
        || thing == Scene.Find<ArenaBetPanel>()?.ConfirmButton || thing == Scene.Find<SceneGame>()?.TipButton
        || thing.Node.Root.Name == "CanvasPlayerInfo" && (thing.Node.Name == "Friend" || thing.Node.Parent?.Name is "Emotes" or "Gifts");

    static void Tap(Vector2 at)
    {
        Input.PointerDown(at.X, at.Y);
        Input.PointerUp(at.X, at.Y);
    }
}
