using System.Collections;
using System.Reflection;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>
/// Damaged and made-up messages: the client must neither fail nor take more memory than their bytes are worth.
/// VELMORA_FUZZ sets how many there are, for a long run by hand.
/// </summary>
public class FuzzTests : ClientTest
{
    readonly Random _random = new(20_261_225);

    [Fact]
    public void Nonsense_does_no_harm()
    {
        var count = int.TryParse(Environment.GetEnvironmentVariable("VELMORA_FUZZ"), out var many) ? many : 15_000;
        SignIn();
        var remote = GameNetwork.GetRemote()!;
        remote.DoDialogCode(Const.DAILOG_CODE_GC_GP_FORCE_BIND);    // the first long text reads all Thai words
        var ids = ((IDictionary)typeof(Packet).GetField("_Mapper", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null)!).Keys.Cast<int>().ToArray();
        for (var i = 0; i < count; i++)
        {
            if (i % 500 == 0)
                OpenEverything();
            Game.CurrentGame = (Game.PlayGame)_random.Next(7);
            var (id, body) = _random.Next(3) == 0 ? Damaged() : (ids[_random.Next(ids.Length)], Body());
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                remote.Packet.PacketReceived(id, body);
            }
            catch (Exception e)
            {
                Assert.Fail($"{id} {Convert.ToHexString(body)}: {e}");
            }
            var taken = GC.GetAllocatedBytesForCurrentThread() - before;
            // Each new line in the log may take a stack with it, which is the larger part.
            Assert.True(taken < 8_000_000 + 500L * body.Length, $"{id} with {body.Length} bytes takes {taken}: {Convert.ToHexString(body)}");
            ScreenRecorder.Calls.Clear();
            Game.CallbackEnterLobby = Game.CallbackTourTrophy = Tournament.ResultAction = null;
        }
    }

    (int, byte[]) Damaged()
    {
        var (id, sample) = ClientFrames.Samples[_random.Next(ClientFrames.Samples.Length)];
        var body = sample[..(sample.Length - _random.Next(2) * _random.Next(sample.Length + 1))];
        for (var i = _random.Next(4); i > 0 && body.Length > 0; i--)
            body[_random.Next(body.Length)] = (byte)_random.Next(256);
        return (id, body);
    }

    /// <summary>Mostly small numbers, as real messages have them, with texts and huge counts between.</summary>
    byte[] Body()
    {
        var body = new byte[_random.Next(20) switch { 0 => 0, 1 => _random.Next(4000), _ => _random.Next(120) }];
        for (var i = 0; i < body.Length; i++)
            body[i] = (byte)(_random.Next(6) switch { 0 => 0, 1 => _random.Next('a', 'z'), 2 => _random.Next(256), 3 => 255, _ => _random.Next(8) });
        return body;
    }

    static void OpenEverything()
    {
        Scene.Clear();
        Pending.Clear();
        Game.Forget();
        Game.NewUser(new());
        var screen = Open(ScreenRecorder.New());
        Game.SetSceneGame((ITableScene)screen);
        Game.SetChickenGame((IChickenScreen)screen);
        Game.SetBoxingGame((IBoxingScreen)screen);
        ChickenGameData.GetInstance().NewArenaData(3);
        BoxingGameController.InitFieldData(3);
    }
}
