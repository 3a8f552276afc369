using System.Net;
using System.Text;
using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A request over the web. It runs beside the game; a stepwise task waits for it with <c>yield return request;</c> and then
/// reads what came of it, on the main thread.
/// </summary>
public sealed class WebRequest
{
    const int Most = 256 << 20;

    static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        MaxAutomaticRedirections = 5,
        ConnectTimeout = TimeSpan.FromSeconds(15),
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        SslOptions = new() { RemoteCertificateValidationCallback = Qel.CertificatePolicy.newCertificateHandler() },
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>How requests travel. Tests answer them here.</summary>
    public static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> Send { get; set; } = Online;

    static Task<HttpResponseMessage> Online(HttpRequestMessage message, CancellationToken end) =>
        Task.Run(() => Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, end), end);

    /// <summary>Requests wait for this: a server inside this program takes a moment to start.</summary>
    public static Task Ready { get; set; } = Task.CompletedTask;

    readonly CancellationTokenSource _end = new();
    readonly int _most;
    readonly double _patience;
    volatile bool _done;

    public string Url { get; }

    /// <summary>Ended, well or not. What follows is only settled then.</summary>
    public bool Done => _done;

    /// <summary>A complete answer with a status of success.</summary>
    public bool Ok => _done && Error is null;

    /// <summary>The answer's HTTP status; 0 when there was none.</summary>
    public int Status { get; private set; }

    /// <summary>Why it did not succeed.</summary>
    public string? Error { get; private set; }

    /// <summary>The answer's body, also of one that reports a failure.</summary>
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The body as JSON; of the kind "Undefined" when it is none.</summary>
    public JsonElement Json
    {
        get
        {
            try
            {
                using var json = JsonDocument.Parse(Text);
                return json.RootElement.Clone();
            }
            catch (JsonException)
            {
                return default;
            }
        }
    }

    /// <summary>Part of the body that has arrived, 0 to 1, as far as its length is known.</summary>
    public float Progress { get; private set; }

    /// <summary>The last whole line so far of a body whose length isn't known.</summary>
    public string LastLine { get; private set; } = "";

    WebRequest(string url, int most, double patience) => (Url, _most, _patience) = (url, most, patience);

    /// <param name="patience">Gives up when nothing arrives for so many seconds; 0 waits for ever.</param>
    public static WebRequest Get(string url, int most = Most, double patience = 0) => Start(new(url, most, patience), HttpMethod.Get, null);

    public static WebRequest PostJson(string url, byte[] json) =>
        Start(new(url, Most, 0), HttpMethod.Post, new ByteArrayContent(json) { Headers = { ContentType = new("application/json") } });

    public static WebRequest PostForm(string url, params (string Name, string Value)[] fields) =>
        Start(new(url, Most, 0), HttpMethod.Post, new FormUrlEncodedContent(fields.Select(f => KeyValuePair.Create(f.Name, f.Value))));

    /// <summary>Nobody wants the answer any more.</summary>
    public void Cancel() => _end.Cancel();

    public static implicit operator Wait(WebRequest request) => Wait.Until(() => request._done);

    static WebRequest Start(WebRequest request, HttpMethod method, HttpContent? body)
    {
        _ = request.Run(method, body);
        return request;
    }

    async Task Run(HttpMethod method, HttpContent? body)
    {
        try
        {
            // In the clear only to this machine: everywhere else somebody could read along, or answer instead.
            if (!Uri.TryCreate(Url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps && !(address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
                throw new HttpRequestException("Only https addresses are asked");
            await Ready.ConfigureAwait(false);
            using var message = new HttpRequestMessage(method, address) { Content = body };
            Rest();
            using var answer = await Send(message, _end.Token).ConfigureAwait(false);
            await Read(answer.Content).ConfigureAwait(false);
            Status = (int)answer.StatusCode;
            if (!answer.IsSuccessStatusCode)
                Error = $"HTTP {Status} {answer.ReasonPhrase}";
        }
        catch (OperationCanceledException)
        {
            Error = "The answer does not come";
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            Error = e.InnerException is { } inner ? $"{e.Message} ({inner.Message})" : e.Message;
        }
        catch (Exception e)
        {
            Error = e.ToString();
        }
        finally
        {
            _done = true;
            WindowLoop.Wake();
        }
    }

    async Task Read(HttpContent content)
    {
        var length = content.Headers.ContentLength;
        if (length > _most)
            throw new HttpRequestException($"The answer has {length} bytes");
        using var stream = await content.ReadAsStreamAsync(_end.Token).ConfigureAwait(false);
        using var body = new MemoryStream((int)(length ?? 0));
        var piece = new byte[64 << 10];
        while (await stream.ReadAsync(piece, _end.Token).ConfigureAwait(false) is > 0 and var count)
        {
            Rest();
            body.Write(piece, 0, count);
            if (body.Length > _most)
                throw new HttpRequestException($"The answer has more than {_most} bytes");
            if (length > 0)
                Progress = (float)body.Length / (long)length;
            else if (piece.AsSpan(0, count).TrimEnd((byte)'\n') is var lines && lines.Length < count)
                LastLine = Encoding.UTF8.GetString(lines[(lines.LastIndexOf((byte)'\n') + 1)..]);
        }
        Bytes = body.ToArray();
        Progress = 1;
    }

    /// <summary>Something arrived: the patience begins anew.</summary>
    void Rest()
    {
        if (_patience > 0)
            _end.CancelAfter(TimeSpan.FromSeconds(_patience));
    }
}
