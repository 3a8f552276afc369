using System.Diagnostics;
using System.Runtime.CompilerServices;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Trials and tests reach nobody, and leave the player's own settings alone.</summary>
public static class Offline
{
    [ModuleInitializer]
    internal static void Begin()
    {
        if (Environment.GetEnvironmentVariable("VELMORA_HOME") is null)
            Environment.SetEnvironmentVariable("VELMORA_HOME", Path.Combine(Path.GetTempPath(), "velmora-trials"));
        WebRequest.Send = Nobody;
        Device.IsOnline = static () => true;
        ActivityCollector.Setup("trials", Game.BundleVersion, "trials");
        ExceptionCollector.Setup(20, Game.BundleVersion, "", "trials");
    }

    public static Task<HttpResponseMessage> Nobody(HttpRequestMessage message, CancellationToken end) =>
        Task.FromException<HttpResponseMessage>(new HttpRequestException("offline"));

    /// <summary>Lets frames pass until something is done that goes on beside the game, on other threads. False: it took too long.</summary>
    public static bool Until(Func<bool> done)
    {
        for (var start = Stopwatch.GetTimestamp(); !done(); Thread.Yield())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > 60)
                return false;
            Loop.Frame();
        }
        return true;
    }
}
