using System.Net.Security;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>A fault that one of the services reports with words of its own.</summary>
public sealed class QelException(string message = "") : Exception(message);

public static class CertificatePolicy
{
    /// <summary>The standard check of a server's certificate, on every machine: chain, name and dates.</summary>
    public static RemoteCertificateValidationCallback newCertificateHandler() => static (_, _, _, errors) => errors == SslPolicyErrors.None;
}

/// <summary>
/// Fetches what is worth waiting for. A failure is reported after ten seconds, so that whoever asks again in the callback
/// does so at a bearable pace.
/// </summary>
public static class WebLoader
{
    /// <summary>One after the other, or at once beside all others.</summary>
    public enum Flag { QUEUE, IMMEDIATELY }

    const float Pause = 10;

    /// <summary>Seconds of silence after which a request counts as failed, so that the next one can do better.</summary>
    const double Patience = 30;

    static readonly Queue<IEnumerable<Wait>> _CoPending = [];
    static bool _Works;

    /// <summary>Most that a picture or a page may have; other people choose what lies behind the addresses.</summary>
    const int MostBytes = 16 << 20;

    public static void LoadURLDynamic(string url, Action<WebRequest>? on_complete, Action<WebRequest>? on_failed, Flag flag)
    {
        switch (flag)
        {
            case Flag.IMMEDIATELY:
                Routine.Start(LoadURL(url, on_complete, on_failed));
                break;
            case Flag.QUEUE:
                _CoPending.Enqueue(LoadURL(url, on_complete, on_failed));
                if (!_Works)
                    Routine.Start(WorkOff());
                break;
        }
    }

    /// <summary>Asks again after every failure until it succeeds.</summary>
    public static void LoadURLDynamic(string url, Action<WebRequest>? on_complete, Flag flag) =>
        LoadURLDynamic(url, on_complete, _ => LoadURLDynamic(url, on_complete, flag), flag);

    static IEnumerable<Wait> WorkOff()
    {
        _Works = true;
        try
        {
            while (_CoPending.TryDequeue(out var next))
                yield return Routine.Start(next);
        }
        finally
        {
            _Works = false;
        }
    }

    static IEnumerable<Wait> LoadURL(string url, Action<WebRequest>? on_complete, Action<WebRequest>? on_failed)
    {
        var request = WebRequest.Get(url, MostBytes, Patience);
        yield return request;
        if (request.Ok)
        {
            on_complete?.Invoke(request);
        }
        else if (on_failed is not null)
        {
            yield return Wait.Seconds(Pause);
            on_failed(request);
        }
    }
}
