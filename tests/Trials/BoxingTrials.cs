/*
 * Lists the boxing trials, each a name, an action that sets the scene up and mostly a number of
 * seconds to let pass. Nearly all go through BoxingScript.Enter, which starts the fight at a
 * chosen second, and some then overwrite what it sent or plan further steps with After. AllEight
 * alone builds figures without a room.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The boxing arena at the moments of a fight, entered some time before.</summary>
static class BoxingTrials
{
    /// <summary>
    /// The seconds add up with the time given to Enter. 105.2 + 1.8 = 107 is one second into the
    /// next fight, as a cycle lasts 106, and 90 + 12.4 = 102.4 lies 4.9 seconds after the result at
    /// 97.5. The actions are stored here and do nothing until a trial is run.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("boxing/new pair", () => BoxingScript.Enter(105.2f), 1.8f),
        new("boxing/comparison", () => BoxingScript.Enter(105), 5),
        new("boxing/bets open", () => BoxingScript.Enter(105, own: 0), 14),
        new("boxing/round", () => BoxingScript.Enter(34), 14.7f),
        new("boxing/blow", () => BoxingScript.Enter(47), 7.34f),
        new("boxing/strike", () => BoxingScript.Enter(47), 10.55f),
        new("boxing/round over", () => BoxingScript.Enter(47), 18.9f),
        new("boxing/break", () => BoxingScript.Enter(47), 24),
        new("boxing/last round", () => BoxingScript.Enter(76), 5),
        new("boxing/blue won", () => BoxingScript.Enter(90, winner: Side.Blue), 12.4f),
        new("boxing/red won", () => BoxingScript.Enter(90), 12.4f),
        new("boxing/draw", () => BoxingScript.Enter(90, winner: Side.Draw, own: 0), 9.9f),
        new("boxing/payout", () => BoxingScript.Enter(90, winner: Side.Blue), 13.5f),
        new("boxing/entered in a round", () => BoxingScript.Enter(58.5f), 0.5f),
        new("boxing/standing", () => BoxingScript.Enter(40, sits: false), 3),
        new("boxing/bet panel", () => { var room = BoxingScript.Enter(60); room.After(1, () => Bets(room).ChangeColor(Side.Red)); }, 2),
        new("boxing/bet", () => { var room = BoxingScript.Enter(60); room.After(1, static () => BoxingGameController.DoPlayerBet(BoxingScript.Me, 0, 287_000, Side.Red)); }, 1.45f),
        new("boxing/patrons", () => WithPatrons(own: 2), 2),
        new("boxing/everybody speaks", () =>
        {
            var room = WithPatrons();
            // The trial's length is this same 0.1 plus Talk.AllSaid, so a change here belongs
            // there too.
            room.After(0.1f, () => room.EverybodySpeaks(ArenaScript.Everybody));
            room.After(1.6f, static () => { foreach (var user in ArenaScript.Everybody) BoxingGameController.DoPlayerBet(user, 0, 250_000, Side.Red); });
        }, 0.1f + Talk.AllSaid),
        new("boxing/dearest room", () =>
        {
            var room = BoxingScript.Enter(40, chips: 98_765_432_100, min: 500_000_000);
            // Has to follow Enter, which has already sent the usual names through NewPair. The
            // same holds for the bets on the next line.
            BoxingGameController.UpdateBoxingData(0, new() { prefix = "ยอด", firstName = "เพลิงดำคำรามลั่นทุ่ง", lastName = "ศิษย์ครูทองเมืองเหนือ" }, new() { prefix = "{9}", firstName = "สายฟ้าคำรามลั่นเวที", lastName = "ลูกเขาใหญ่บ้านดอน" });
            BoxingGameController.DoCurrentBet(0, 137_000_000_000, 21_500_000_000, 384_000_000_000);
            // The side is chosen half a second before the bet is halved, and the panel is looked
            // up only when each step runs.
            room.After(1, () => Bets(room).ChangeColor(Side.Draw));
            room.After(1.5f, () => Bets(room).DoBetHalf());
        }, 3),
        new("boxing/all eight", AllEight),
        new("boxing/nothing told yet", () =>
        {
            // Run for what it leaves behind: it defines the scene name that Load needs below.
            BoxingScript.Enter(40, chips: 0);
            new Remote().DoUserEnterBoxingRoom(5_000, 500_000, 1);
            Scene.Load("GameBoxing");
            // One frame runs between Load and the search for the controller, which would throw if
            // none were found.
            Loop.Frame();
            Scene.Find<BoxingGameController>()!.BoxerStatusButton();
        }, 2),
    ];

    /// <summary>Each as his portrait shows him.</summary>
    static void AllEight()
    {
        ToolkitTrials.Ground();
        // No room is entered here, so the loader that figures may need is set now. One that is
        // already there is kept.
        Game._BundleLoader ??= new LocalBundles();
        for (var id = 0; id < 8; id++)
        {
            var boxer = Motions.Boxers.Figure();
            boxer.Wear("corner", id % 2 == 0 ? "blue" : "red");
            BoxerLooks.Dress(boxer, id);
            boxer.Play(Motions.Boxers.Timelines["idle"]);
            // Two rows of four: x runs -450, -150, 150, 450, and y is 30 for ids 0 to 3 and -320
            // for 4 to 7. Id 5 therefore stands at -150, -320, in red.
            Scene.Add(new Node($"Boxer{id}", Place.Centre(640, 480, 300 * (id % 4) - 450, id < 4 ? 30 : -320).WithPivot(0.5f, 0.1f)) { Scale = new(0.8f) }.Holding(boxer));
        }
    }

    /// <summary>
    /// The default of -1 matches none of the seats 0 to 3 that are filled below.
    /// </summary>
    static BoxingGameController WithPatrons(int own = -1)
    {
        // Comes first because entering puts other people in the same four seats, whom the loop
        // then replaces.
        var room = BoxingScript.Enter(40);
        for (var seat = 0; seat < 4; seat++)
            BoxingGameController.UpdateHilightPlayer(0, ArenaScript.Patron(seat, own));
        return room;
    }

    /// <summary>
    /// Searches the scene at each call and throws if there is no panel, so it belongs inside a
    /// delayed step once the room is up.
    /// </summary>
    static BoxingBetCmd Bets(BoxingGameController room) => Scene.Find<BoxingBetCmd>()!;
}
