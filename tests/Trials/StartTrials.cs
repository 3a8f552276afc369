/*
 * Shows the start-up screen at fixed points of loading by replacing the network and handing it the
 * progress directly.
 */
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The start-up screen on its way to the login screen.</summary>
static class StartTrials
{
    public static readonly Trial[] All =
    [
        new("start/begin", () => Start(null)),
        new("start/half way", () => Start(new() { LoadedFile = 5, TotalFile = 14, Progress = 0.6f })),
        new("start/one file", () => Start(new() { LoadedFile = 0, TotalFile = 1, Progress = 0.35f })),
        new("start/complete", () => Start(new() { LoadedFile = 14, TotalFile = 14, Progress = 1 })),
        new("start/offline", () => { Start(null, online: false, answers: false); }),
        new("start/failing", () => { Start(null, answers: false); }),
    ];

    /// <summary>
    /// With answers the request is a task that never completes, so the screen keeps waiting;
    /// without, Offline.Nobody takes the request. Both replacements are in place before the screen
    /// is added. With null no progress is reported at all.
    /// </summary>
    static void Start(ProgressData? progress, bool online = true, bool answers = true)
    {
        Device.IsOnline = () => online;
        WebRequest.Send = answers ? static (_, _) => new TaskCompletionSource<HttpResponseMessage>().Task : Offline.Nobody;
        var screen = Scene.Add(SceneInit.Template());
        if (progress is not null)
            screen.Get<SceneInit>()!.ProgressLoad(progress);
    }
}
