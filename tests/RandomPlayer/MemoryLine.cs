using System.Buffers;
using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The game's way to a server in the same program: the real messages on both sides, without a socket between them.</summary>
/// <param name="sent">Takes what the game sends, and hands it to the server with <see cref="Carry"/>; an empty frame is the line's end.</param>
sealed class MemoryLine(Func<ConnectionContext, Task> serve, Action<MemoryLine, byte[]> sent) : Connection
{
    readonly ServerEnd _server = new();
    bool _connected;

    /// <summary>Whether attempts get through.</summary>
    public static bool Open { get; set; } = true;

    /// <summary>Nothing gets through in either direction, and nobody is told. When it is over, everything comes at once.</summary>
    public static bool Still
    {
        get => _still is not null;
        set
        {
            _still?.SetResult();
            _still = value ? new() : null;
        }
    }

    static TaskCompletionSource? _still;

    /// <summary>What has come this far waits for it.</summary>
    public static Task Through => _still?.Task ?? Task.CompletedTask;

    /// <summary>The one that was opened last.</summary>
    public static MemoryLine? Last { get; private set; }

    public override bool Connected => _connected;

    public override IEnumerable<Wait> Connect(string host, int port)
    {
        yield return Wait.Frame;
        if (!Open || Still)
            yield break;
        (_connected, Last) = (true, this);
        QueueMade();
        _ = serve(_server);
        _ = Receive();
        ProcessEvents();
    }

    public override void Disconnect() => Cut();

    /// <summary>Both ends are told. What was sent before still arrives.</summary>
    public void Cut()
    {
        if (!_connected)
            return;
        _connected = false;
        sent(this, []);
        QueueLost();
    }

    public void Carry(byte[] frame)
    {
        if (frame.Length > 0)
            _server.Take(frame);
        else
            _server.Up.Writer.Complete();
    }

    protected override void Send(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        if (_connected)
            sent(this, [.. head, .. body]);
    }

    async Task Receive()
    {
        var cutter = new FrameCutter(QueuePacket);
        await _server.Tell(piece =>
        {
            if (_connected)
                cutter.Take(piece);
        });
        Cut();
    }
}

/// <summary>What a server knows of such a line.</summary>
sealed class ServerEnd : ConnectionContext, IDuplexPipe
{
    static readonly PipeOptions _options = new(readerScheduler: PipeScheduler.Inline, writerScheduler: PipeScheduler.Inline, pauseWriterThreshold: 0);

    readonly Pipe _down = new(_options);

    public Pipe Up { get; } = new(_options);

    public override string ConnectionId { get; set; } = "memory";
    public override IFeatureCollection Features { get; } = new FeatureCollection();
    public override IDictionary<object, object?> Items { get; set; } = new Dictionary<object, object?>();
    public override IDuplexPipe Transport { get => this; set => throw new NotSupportedException(); }
    public PipeReader Input => Up.Reader;
    public PipeWriter Output => _down.Writer;
    public override void Abort(ConnectionAbortedException reason) => _down.Writer.Complete();

    public void Take(ReadOnlySpan<byte> frame)
    {
        Up.Writer.Write(frame);
        _ = Up.Writer.FlushAsync();
    }

    /// <summary>Until the server hangs up.</summary>
    public async Task Tell(Action<ReadOnlySpan<byte>> heard)
    {
        while (true)
        {
            var result = await _down.Reader.ReadAsync();
            await MemoryLine.Through;
            foreach (var piece in result.Buffer)
                heard(piece.Span);
            _down.Reader.AdvanceTo(result.Buffer.End);
            if (result.IsCompleted)
                break;
        }
        _down.Reader.Complete();
    }
}
