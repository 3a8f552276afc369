/*
 * Sets up the login calendar, the daily card game, the spin wheel and the lotto with made-up data.
 * Cards, Calendar, Wheel, SmallWheel and Lotto each open a lobby or a table first, fill the static
 * state of the client and open their screen. The trials then press buttons, drag cards or call the
 * screen directly to reach the moment they show. That static state outlives a trial, which is why
 * the calendar and the card game are cleared on both sides of their setup.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Trials;

/// <summary>What a player comes back for: calendar, card game, wheel and lotto.</summary>
static class DailyTrials
{
    /// <summary>
    /// Time let pass inside an action comes before the trial's own seconds. In "daily/placed" the
    /// cards are open for 4 seconds, four pulls take 2 more and some frames, and only then does the
    /// 1.5 begin.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("calendar/third day", () => Calendar(3)),
        new("calendar/last day", () => Calendar(18)),
        new("calendar/taken", () => Calendar(11, receivable: false)),
        new("calendar/reward", () => { Calendar(7); Scene.Find<ILoginBonusScreen>()!.UpdateRecieveBonus(); }, 2.4f),
        new("calendar/stamp", () => { Calendar(3); Loop.Pass(1); Scene.Find<ILoginBonusScreen>()!.UpdateRecieveBonus(); }, 0.5f),
        new("daily/preview", () => Cards()),
        new("daily/cards", () => Cards(), 5),
        new("daily/placed", () => { Cards(); Loop.Pass(4); Place(4); }, 1.5f),
        new("daily/opening", () => { Cards(); Loop.Pass(4); Press("Random"); }, 2.1f),
        new("daily/offers", () => { Cards(); Loop.Pass(4); Press("Random"); }, 6),
        new("daily/help", () => { Cards(); Loop.Pass(0.1); Scene.Find("Pervaloth")!.Get<Button>()!.Click(); }),
        new("wheel/free spin", () => Wheel(800, "ready", 0, 0, 3)),
        new("wheel/hesitates", () => { Wheel(800, "ready", 0, 0, 3); Loop.Pass(0.5); Spin(7); }, 5.2f),
        new("wheel/turning", () => { Wheel(800, "ready", 0, 0, 3); Loop.Pass(0.5); Spin(7); }, 3.1f),
        new("wheel/won", () => { Wheel(800, "ready", 0, 0, 3); Loop.Pass(0.5); Spin(8); }, 7.3f),
        new("wheel/waits", () => Wheel(800, "pending", 4, 3, 3)),
        new("wheel/again", () => { Wheel(800, "pending", 4, 3, 3); Loop.Pass(0.5); Press("Again"); }),
        new("wheel/accepted", () => { Wheel(9000, "pending", 1, 8, 6); Loop.Pass(0.5); Scene.Find("CanvasProgressiveIap")!.GetBelow<PrizeShow>()!.Show(71_200_000_000); }),
        new("wheel/nothing paid", () => Wheel(0, "ready", 0, 0, 1)),
        new("wheel/all done", () => Wheel(12_400, "ready", 0, 0, 7)),
        new("wheel at a table/free spin", () => SmallWheel(800, "ready", 0, 3)),
        new("wheel at a table/nothing paid", () => SmallWheel(60, "ready", 0, 2)),
        new("wheel at a table/won", () => SmallWheel(800, "pending", 8, 3)),
        new("lotto/tickets", () => Lotto()),
        new("lotto/many", () => { Lotto(14); Loop.Pass(0.5); Scene.FindAll<ScrollArea>().Last(static list => !list.Sideways && list.Range > 100).Part = 1; }),
        new("lotto/winners", () => { Lotto(); Scene.Find("Winners")!.Get<Button>()!.Click(); }),
        new("lotto/none", () => { Draws(); EconomyTrials.Lobby(); UILotto.Forget(); Popups.Here!.Open("CanvasLottoStock"); }),
        new("lotto/rolling", () => { Lotto(); Loop.Pass(0.5); Press("Random"); }, 0.25f),
        new("lotto/at a table", () => { TableTrials.Enter([0, 1, 3, 4, 6]); Draws(); Popups.Here!.Open("CanvasLottoStock"); }),
        new("lotto/help", () => { Lotto(); Press("Help"); }),
        new("lotto/buying", () => { Lotto(); Scene.Find("CanvasLottoStock")!.GetBelow<LottoConfirm>()!.Setup(27, 10, 10_000_000); }),
        new("lotto/claim", () => { Lotto(); Scene.Find<ILottoScreen>()!.ShowConfirmRecieve(47, 2, 120_000_000, Round(-1)); }, 0.8f),
        new("lotto/own ticket", () => { Lotto(); Scene.Find<UILotto>()!.ShowDetail(7, 1500, Round(0), false); }),
        new("lotto/collected", () => { Lotto(); Scene.Find<UILotto>()!.ShowDetail(7, 2, Round(-1), true); }),
        new("lotto/received", () => { Lotto(); Scene.Find<ILottoScreen>()!.ShowRecieveComplete(120_000_000); }),
        new("daily/paid", () => { Cards(); Loop.Pass(0.5); Scene.Find<IDailyGame>()!.RecvTotalChip(); }, 1.2f),
    ];

    static void Cards()
    {
        // Clears what an earlier trial left before the lobby opens. The second call below does the
        // same for the trials that follow, once the game has been opened with its data.
        Forget();
        EconomyTrials.Lobby();
        (Game.Me.Level, Game.Me.VIPLevel) = (8, 4);
        // Overwrites what an earlier run may have stored under this key, before the game opens.
        Preferences.Set("seen_daily", 0);
        DailyController.SetData("7584", "03", 48_000, false, false);
        DailyController.DoOpen();
        Forget();
    }

    // ---- wheel

    static void Wheel(int paid, string state, int spins, int result, int tier)
    {
        EconomyTrials.Lobby();
        // Comes after the lobby and before the popup, so that the popup finds this state when it
        // opens.
        Tell(paid, state, spins, result, tier);
        Popups.Here!.Open("CanvasProgressiveIap");
    }

    static void SmallWheel(int paid, string state, int result, int tier)
    {
        TableTrials.Enter([0, 1, 3, 4, 6]);
        // The spins are worked out from the result: the trial that has won passes 8 and gets one
        // spin, those with result 0 get none.
        Tell(paid, state, result > 0 ? 1 : 0, result, tier);
        Popups.Here!.Open("CanvasProgressiveIapGame");
    }

    /// <summary>
    /// The time left is 6 * 24 + 20.41 = 164.41 hours from now, which is 6 days, 20 hours and about
    /// 24 minutes. It is set anew for each trial, so the countdown starts the same on whatever day
    /// it runs.
    /// </summary>
    static void Tell(int paid, string state, int spins, int result, int tier)
    {
        (Game.Me.AccumulatePay, Game.ProgessiveIAP_Time_Left) = (paid, Engine.Clock.Local.AddHours(6 * 24 + 20.41));
        UISpinWheel.SetData(state, spins, result, tier);
    }

    /// <summary>
    /// Settles the spin on the spot: the first function gives the wheel its number, and the second
    /// records that same number as the result.
    /// </summary>
    static void Spin(int result) => Scene.Find<SpinWheel>()!.Roll(() => result, () => UISpinWheel.SetResult(result));

    // ---- lotto

    static int Round(int day) => (int)new DateTimeOffset(Engine.Clock.Utc.Date.AddDays(day).AddHours(13)).ToUnixTimeSeconds();

    static void Draws()
    {
        int[] drawn = [47, 8, 91, 36, 55, 72, 19, 4, 60, 33];
        // The draws go back day by day, so 47 is yesterday's number, 8 that of the day before, and
        // 33 is ten days old. Round gives 13:00 of a day in Unix seconds, and the second argument
        // is 600 seconds before today's.
        UILotto.UpdateRewardHistory(Round(0), Round(0) - 600, [.. drawn.Select(static (number, i) => new LottoRewardHistory { round = Round(-1 - i), number = number })], true);
        (string Name, long Chip)[] winners = [("ลุงชาติ มั่นคง", 660_000_000), ("แพรว พราวฟ้า", 240_000_000), ("เจมส์ บางนา", 60_000_000)];
        // 47 is given again as the latest number and has to agree with the first in drawn, and
        // with the winning ticket in Lotto.
        UILotto.UpdateRecommendedNumber([27, 9, 55, 88, 13], 47, 300, [.. winners.Select(static who => new LottoTopUser { first_name = who.Name, total_chip = who.Chip })]);
    }

    static void Lotto(int more = 4)
    {
        EconomyTrials.Lobby();
        // Set after the lobby is entered, so that it is this amount the lotto shows.
        Game.Me.Chip = 84_250_000;
        Draws();
        // The draws are known before the stock opens, but the tickets are sent to the open screen.
        Popups.Here!.Open("CanvasLottoStock");
        (int Number, int Amount, int Day)[] tickets = [(27, 10, 0), (9, 5, 0), (55, 50, 0), (88, 1, 0), (47, 2, -1), (13, 1500, -1), (36, 120, -1), .. Enumerable.Range(0, more).Select(static i => (i * 37 % 100, 1 + i * i * 900, -2))];
        // Just the ticket with 47 wins, the one "lotto/claim" collects with the same amount of 2.
        // The added tickets step by 37 through the hundred numbers: 0, 37, 74, 11 and so on. They
        // would first hit 47 at the 32nd, so 4 or 14 of them add no second winner.
        UILotto.UpdateBuyHistory([.. tickets.Select(static ticket => new LottoBuyHistory { number = ticket.Number, amount = ticket.Amount, round = Round(ticket.Day), win = ticket.Number == 47 })]);
    }

    // ---- cards

    /// <summary>Pulls the first cards into their boxes.</summary>
    static void Place(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Finds the slots afresh for each card, as earlier pulls may have moved things. Single
            // throws unless exactly one card and one box have this place.
            var (from, to) = (Scene.FindAll<DailyDropSlot>().Single(slot => !slot.IsBox && slot.Place == i), Scene.FindAll<DailyDropSlot>().Single(slot => slot.IsBox && slot.Place == i));
            Pull(from.Node.ScreenPosition, to.Node.ScreenPosition);
        }
    }

    static void Pull(System.Numerics.Vector2 from, System.Numerics.Vector2 to)
    {
        // Lets whatever the last pull set going run on for half a second before the next one
        // begins.
        Loop.Pass(0.5);
        Input.PointerDown(from.X, from.Y);
        // Moves a fifth of the way at a time, 0.2 to 1, with a frame after each step so that the
        // game sees a drag and not a jump. The last step already reaches the target, where the
        // pointer is then let go.
        for (var step = 1; step <= 5; step++)
        {
            var at = System.Numerics.Vector2.Lerp(from, to, step / 5f);
            Input.PointerMove(at.X, at.Y);
            Loop.Frame();
        }
        Input.PointerUp(to.X, to.Y);
        Loop.Frame();
    }

    /// <summary>
    /// Takes the button from the named node or from below it, and throws if there is none.
    /// </summary>
    static void Press(string button) => Scene.Find(button)!.GetBelow<Button>()!.Click();

    static void Calendar(int date, bool receivable = true)
    {
        Forget();
        EconomyTrials.Lobby();
        // The rewards come from the local server's contents, one list for each day, copied into
        // the client's own type. They and the date must be in place before DoOpen.
        Game.LoginBonusData = [.. Contents.Load().LoginBonus.Select(static day => day.Select(static reward => new LoginBonus.LoginBonusData
        {
            ItemID = reward.Item, Quantity = reward.Quantity, Rent = reward.Rent,
        }).ToList())];
        (Game.LoginBonusDate, Game.LoginBonusRecieve) = (date, receivable);
        UILoginBonus.DoOpen(false);
        // The screen is open by now, so the data can be dropped before another trial enters a
        // lobby.
        Forget();
    }

    /// <summary>Nothing of it greets the player in the lobbies of the other trials.</summary>
    static void Forget()
    {
        UILoginBonus.Forget();
        DailyController.Forget();
    }
}
