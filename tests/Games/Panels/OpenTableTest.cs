using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>A NineK table as the player sees it, with nine players or fewer, and the test as its server. The own seat is 2.</summary>
public abstract class OpenTableTest : ClientTest
{
    protected const int Own = 2, Other = 5;

    static readonly LocalBundles Bundles = new();

    protected OpenTableTest()
    {
        Game._BundleLoader = Bundles;
        SignIn();
    }

    protected SceneGameNineK Open(params int[] seats)
    {
        var table = TableTrials.Enter(seats.Length > 0 ? seats : TableTrials.Everybody);
        Sent();
        Scene.Find<UINotifyMsg>()?.Node.RemoveNow();
        return table;
    }

    /// <summary>A running game with these bets: the highest one, the own one, what the player has, and what a bet may reach.</summary>
    protected SceneGameNineK Play(long raise = 0, long bet = 0, long chip = 5_000, long max = 1_000)
    {
        var table = Open();
        for (var seat = 0; seat < 9; seat++)
            table.UpdateTablePlayerStatus(seat, GamePlayer.GamePlayerStatus.PLAY);
        table.Model!._GameStart = true;
        table.Model.TableMaxK = max;
        table.UpdateTablePlayerChip(Own, chip);
        if (raise > 0)
            table.TableUpdatePlayerKChip(Other, raise);
        if (bet > 0)
            table.TableUpdatePlayerKChip(Own, bet);
        return table;
    }

    protected static string PlayOf(int cmd, long chip = 0) => $"82:{cmd:X2}{Convert.ToHexString(BitConverter.GetBytes(chip))}";

    protected static string? ToastText => Scene.Find<UINotifyMsg>()?.Node.GetBelow<Label>()?.Text;
}
