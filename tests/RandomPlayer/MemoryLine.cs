using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>The game's way to a server in the same program: the real messages on both sides, without a socket between them.</summary>
sealed class MemoryLine(Func<ConnectionContext, Task> serve) : Connection
{
    static readonly PipeOptions _options = new(readerScheduler: PipeScheduler.Inline, writerScheduler: PipeScheduler.Inline, pauseWriterThreshold: 0);

    readonly Pipe _up = new(_options), _down = new(_options);
    bool _connected;

    /// <summary>Whether attempts get through.</summary>
    public static bool Open { get; set; } = true;

    /// <summary>The one that was opened last.</summary>
    public static MemoryLine? Last { get; private set; }

    public override bool Connected => _connected;

    public override IEnumerable<Wait> Connect(string host, int port)
    {
        yield return Wait.Frame;
        if (!Open)
            yield break;
        (_connected, Last) = (true, this);
        QueueMade();
        _ = serve(new ServerEnd(this));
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
        _up.Writer.Complete();
        QueueLost();
    }

    protected override void Send(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        if (!_connected)
            return;
        var frame = _up.Writer.GetSpan(head.Length + body.Length);
        head.CopyTo(frame);
        body.CopyTo(frame[head.Length..]);
        _up.Writer.Advance(head.Length + body.Length);
        _ = _up.Writer.FlushAsync();
    }

    async Task Receive()
    {
        var cutter = new FrameCutter(QueuePacket);
        while (true)
        {
            var result = await _down.Reader.ReadAsync();
            foreach (var piece in result.Buffer)
                if (_connected)
                    cutter.Take(piece.Span);
            _down.Reader.AdvanceTo(result.Buffer.End);
            if (result.IsCompleted)
                break;
        }
        _down.Reader.Complete();
        Cut();
    }

    sealed class ServerEnd(MemoryLine line) : ConnectionContext, IDuplexPipe
    {
        public override string ConnectionId { get; set; } = "memory";
        public override IFeatureCollection Features { get; } = new FeatureCollection();
        public override IDictionary<object, object?> Items { get; set; } = new Dictionary<object, object?>();
        public override IDuplexPipe Transport { get => this; set => throw new NotSupportedException(); }
        public PipeReader Input => line._up.Reader;
        public PipeWriter Output => line._down.Writer;
        public override void Abort(ConnectionAbortedException reason) => line._down.Writer.Complete();
    }
}
