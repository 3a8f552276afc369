namespace Velmora.LocalServer;

/// <summary>The wheel that goes with money spent in a month: a free spin for each tier reached, more for gold.</summary>
static class Wheel
{
    static readonly int[] _payForTier = [0, 50, 300, 700, 1500, 4000, 8900];
    static readonly long[] _chipsOfTier = [0, 1_000_000, 12_000_000, 70_000_000, 375_000_000, 2_000_000_000, 7_120_000_000];
    static readonly int[] _multiplier = [0, 2, 4, 6, 8, 2, 4, 6, 10];

    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_PIAP_REQUEST_WHEEL"] = (world, player, _) => Tell(world, player),
        ["CS_PIAP_SPIN_WHEEL"] = Spin,
        ["CS_PIAP_ACCEPT_CHIP"] = Accept,
    };

    /// <summary>Until the month ends and everybody starts again.</summary>
    static int SecondsLeft(World world) => (int)(World.Midnight(world.Today.AddDays(1 - world.Today.Day).AddMonths(1)) - world.Now).TotalSeconds + 1;

    /// <summary>Nothing is paid yet, and the first tier comes next. A prize that waits keeps its own until it is taken.</summary>
    internal static void BeginMonth(World world, Player player)
    {
        var (wheel, month) = (player.Bonuses, world.Today.Year * 12 + world.Today.Month);
        if (wheel.WheelPeriod > 0 && wheel.WheelPeriod < month)
        {
            player.AccumulatePay = 0;
            wheel.WheelIsOver = wheel.WheelResult > 0;
            if (!wheel.WheelIsOver)
                (wheel.WheelTier, wheel.WheelSpins) = (1, 0);
            TellPaid(world, player);
            Tell(world, player);
        }
        wheel.WheelPeriod = month;
    }

    internal static void TellPaid(World world, Player player)
    {
        player.Send("SC_USER_UPDATE_ACC_PAY", ("AccumulatePay", player.AccumulatePay));
        player.Send("SC_USER_UPDATE_ACC_PAY_TIME", ("ProgessiveIAP_Time_Left", SecondsLeft(world)));
    }

    internal static void Tell(World world, Player player)
    {
        var wheel = player.Bonuses;
        player.Send("SC_SEND_WHEEL_DATA", ("state", wheel.WheelResult > 0 ? "pending" : "ready"),
            ("spin", wheel.WheelSpins), ("result", wheel.WheelResult), ("tier", wheel.WheelTier));
    }

    static void Spin(World world, Player player, Fields request)
    {
        var wheel = player.Bonuses;
        if (wheel.WheelTier > 6 || player.AccumulatePay < _payForTier[wheel.WheelTier])
        {
            Tell(world, player);
            return;
        }
        var price = (wheel.WheelSpins + 2) / 3;
        if (request.Long("gold") != price)
            world.Log($"Player {player.UserID} named {request.Long("gold")} gold for a spin that costs {price}");
        // The answer to his last spin was lost with the line: he gets that one's prize, and pays for none that he didn't want.
        if (request.Long("gold") < price)
        {
            Tell(world, player);
            return;
        }
        if (price > player.Gold)
        {
            player.Send("SC_DIALOG_CODE", ("code", 1));
            Tell(world, player);
            return;
        }
        wheel.WheelSpins++;
        wheel.WheelResult = world.Random.Next(1, 9);
        player.Send("SC_SEND_WHEEL_RESULT", ("result", wheel.WheelResult));
        if (price > 0)
            player.AddGold(-price);
    }

    static void Accept(World world, Player player, Fields request)
    {
        var wheel = player.Bonuses;
        if (wheel.WheelResult == 0)
            return;
        var chips = _chipsOfTier[wheel.WheelTier] * _multiplier[wheel.WheelResult];
        if (request.Long("chip") != chips)
            world.Log($"Player {player.UserID} claimed {request.Long("chip")} chips from the wheel and gets {chips}");
        (wheel.WheelTier, wheel.WheelSpins, wheel.WheelResult, wheel.WheelIsOver) = (wheel.WheelIsOver ? 1 : wheel.WheelTier + 1, 0, 0, false);
        player.AddChip(chips);
    }
}
