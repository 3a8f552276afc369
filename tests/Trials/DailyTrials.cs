using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Trials;

/// <summary>What a player comes back for: calendar, card game, wheel and lotto.</summary>
static class DailyTrials
{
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
        new("wheel/turning", () => { Wheel(800, "ready", 0, 0, 3); Loop.Pass(0.5); Spin(7); }, 3.1f),
        new("wheel/won", () => { Wheel(800, "ready", 0, 0, 3); Loop.Pass(0.5); Spin(8); }, 7.3f),
        new("wheel/waits", () => Wheel(800, "pending", 4, 3, 3)),
        new("wheel/accepted", () => { Wheel(9000, "pending", 1, 8, 6); Loop.Pass(0.5); Press("Accept"); }),
        new("wheel/nothing paid", () => Wheel(0, "ready", 0, 0, 1)),
        new("wheel/all done", () => Wheel(12_400, "ready", 0, 0, 7)),
        new("wheel at a table/free spin", () => SmallWheel(800, "ready", 0, 3)),
        new("wheel at a table/nothing paid", () => SmallWheel(60, "ready", 0, 2)),
        new("wheel at a table/won", () => SmallWheel(800, "pending", 8, 3)),
        new("daily/paid", () => { Cards(); Loop.Pass(0.5); Scene.Find<IDailyGame>()!.RecvTotalChip(); }, 1.2f),
    ];

    static void Cards()
    {
        Forget();
        EconomyTrials.Lobby();
        (Game.Me.Level, Game.Me.VIPLevel) = (8, 4);
        Preferences.Set("seen_daily", 0);
        DailyController.SetData("7584", "03", 48_000, false);
        DailyController.DoOpen();
        Forget();
    }

    // ---- wheel

    static void Wheel(int paid, string state, int spins, int result, int tier)
    {
        EconomyTrials.Lobby();
        Tell(paid, state, spins, result, tier);
        Popups.Here!.Open("CanvasProgressiveIap");
    }

    static void SmallWheel(int paid, string state, int result, int tier)
    {
        TableTrials.Enter([0, 1, 3, 4, 6]);
        Tell(paid, state, result > 0 ? 1 : 0, result, tier);
        Popups.Here!.Open("CanvasProgressiveIapGame");
    }

    static void Tell(int paid, string state, int spins, int result, int tier)
    {
        (Game.Me.AccumulatePay, Game.ProgessiveIAP_Time_Left) = (paid, Engine.Clock.Local.AddHours(6 * 24 + 20.41));
        UISpinWheel.SetWheel(state, spins, result, tier);
    }

    static void Spin(int result) => Scene.Find<SpinWheel>()!.Roll(() => result, () => UISpinWheel.SetWheelResult(result));

    // ---- cards

    /// <summary>Pulls the first cards into their boxes.</summary>
    static void Place(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (Scene.FindAll<DailyDropSlot>().Single(slot => !slot.IsBox && slot.Place == i), Scene.FindAll<DailyDropSlot>().Single(slot => slot.IsBox && slot.Place == i));
            Pull(from.Node.ScreenPosition, to.Node.ScreenPosition);
        }
    }

    static void Pull(System.Numerics.Vector2 from, System.Numerics.Vector2 to)
    {
        Loop.Pass(0.5);
        Input.PointerDown(from.X, from.Y);
        for (var step = 1; step <= 5; step++)
        {
            var at = System.Numerics.Vector2.Lerp(from, to, step / 5f);
            Input.PointerMove(at.X, at.Y);
            Loop.Frame();
        }
        Input.PointerUp(to.X, to.Y);
        Loop.Frame();
    }

    static void Press(string button) => Scene.Find(button)!.GetBelow<Button>()!.Click();

    static void Calendar(int date, bool receivable = true)
    {
        Forget();
        EconomyTrials.Lobby();
        Game.LoginBonusData = [.. Contents.Load().LoginBonus.Select(static day => day.Select(static reward => new LoginBonus.LoginBonusData
        {
            ItemID = reward.Item, Quantity = reward.Quantity, Rent = reward.Rent,
        }).ToList())];
        (Game.LoginBonusDate, Game.LoginBonusRecieve) = (date, receivable);
        UILoginBonus.DoOpen(false);
        Forget();
    }

    /// <summary>Nothing of it greets the player in the lobbies of the other trials.</summary>
    static void Forget()
    {
        UILoginBonus.Forget();
        DailyController.Forget();
    }
}
