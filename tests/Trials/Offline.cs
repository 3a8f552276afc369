using System.Runtime.CompilerServices;
using Velmora.Client;
using Velmora.Client.Qel;

namespace Velmora.Trials;

/// <summary>Trials and tests reach nobody: what they would send ends here.</summary>
public static class Offline
{
    [ModuleInitializer]
    internal static void Begin()
    {
        WebRequest.Send = Nobody;
        ActivityCollector.Setup("trials", Game.BundleVersion, "trials");
        ExceptionCollector.Setup(20, Game.BundleVersion, "", "trials");
    }

    public static Task<HttpResponseMessage> Nobody(HttpRequestMessage message, CancellationToken end) =>
        Task.FromException<HttpResponseMessage>(new HttpRequestException("offline"));
}
