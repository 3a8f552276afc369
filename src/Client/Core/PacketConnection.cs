/*
 * Carries framed messages over one TCP socket without blocking the frame loop. Connect polls while
 * Open waits for the socket; once the state is CONNECTED, Receive cuts incoming bytes into packets
 * for the queue, and Send appends frames to a buffer that SendAll drains. Atomic exchanges on
 * _State settle races between a late connect, a timeout and a loss, while _SendLock guards the
 * buffer that Send and SendAll share.
 */
using System.Net.Sockets;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The game server over TCP.</summary>
public sealed class PacketConnection : Connection
{
    enum State { DISCONNECTED, CONNECTING, CONNECTED, DISCONNECTING }

    const float PollTime = 0.1f, LongestConnect = 5;

    readonly Lock _SendLock = new();
    byte[] _SendBuff = new byte[4096], _Sending = new byte[4096];
    int _SendSize;
    bool _SendRuns;

    Socket? _Socket;
    volatile State _State;

    public override bool Connected => _State == State.CONNECTED;

    /// <summary>
    /// An iterator: even the exception comes with the first step, not with the call. Close leaves
    /// _Socket set, so once a socket was made, this object can't connect again.
    /// </summary>
    public override IEnumerable<Wait> Connect(string host, int port)
    {
        if (_State != State.DISCONNECTED || _Socket is not null)
            throw new InvalidOperationException("Invalid State");
        _State = State.CONNECTING;
        using var limit = new CancellationTokenSource();
        var pending = Open(host, port, limit.Token);
        var waited = false;
        try
        {
            for (var time = 0f; !pending.IsCompleted && time < LongestConnect; time += PollTime)
                yield return Wait.Seconds(PollTime);
            waited = true;
        }
        finally
        {
            // What comes too late, or is not wanted any more, must not stay open as a second session.
            limit.Cancel();
            // If Open reached CONNECTED first, the exchange fails and the line is kept; if Open
            // failed, it has closed already. An iterator disposed during a wait closes even a line
            // that was just made, as its caller has stopped waiting.
            if (!waited || Interlocked.CompareExchange(ref _State, State.DISCONNECTED, State.CONNECTING) == State.CONNECTING)
                Close();
        }
        if (Connected)
            ProcessEvents();
    }

    /// <summary>Nothing happens when the line was lost in the same moment.</summary>
    public override void Disconnect() => Lose();

    protected override void Send(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        if (!Connected)
            return;
        lock (_SendLock)
        {
            var size = _SendSize + head.Length + body.Length;
            if (size > _SendBuff.Length)
                Array.Resize(ref _SendBuff, Math.Max(size, _SendBuff.Length * 2));
            head.CopyTo(_SendBuff.AsSpan(_SendSize));
            body.CopyTo(_SendBuff.AsSpan(_SendSize + head.Length));
            _SendSize = size;
            // The running SendAll finds these bytes in its next round. It clears _SendRuns under
            // the same lock in which it sees the buffer empty, so no frame is left behind between
            // the two.
            if (_SendRuns)
                return;
            _SendRuns = true;
        }
        _ = SendAll(_Socket!);
    }

    // ---- pool threads: they touch nothing but the queue, the send buffer and the state

    async Task Open(string host, int port, CancellationToken limit)
    {
        try
        {
            _Socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            // Looks the name up as well, and tries its addresses in turn.
            await _Socket.ConnectAsync(host, port, limit).ConfigureAwait(false);
            // Comes before CONNECTED and Receive, so that it is queued ahead of any packet or
            // loss.
            QueueMade();
            if (Interlocked.CompareExchange(ref _State, State.CONNECTED, State.CONNECTING) == State.CONNECTING)
                _ = Receive(_Socket);
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException or ObjectDisposedException or ArgumentException)
        {
            Close();
        }
    }

    async Task Receive(Socket socket)
    {
        var cutter = new FrameCutter(QueuePacket);
        var buffer = new byte[4096];
        try
        {
            while (await socket.ReceiveAsync(buffer).ConfigureAwait(false) is > 0 and var count)
            {
                cutter.Take(buffer.AsSpan(0, count));
                // Until the queue catches up nothing more is read, and TCP slows the server down.
                // Testing Connected ends the pause after a loss.
                while (IsBehind && Connected)
                    await Task.Delay(10).ConfigureAwait(false);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
        }
        Lose();
    }

    /// <summary>Frames that were added while a send was under way go out together in the next.</summary>
    async Task SendAll(Socket socket)
    {
        try
        {
            while (true)
            {
                int size;
                lock (_SendLock)
                {
                    if (_SendSize == 0)
                    {
                        _SendRuns = false;
                        return;
                    }
                    (_SendBuff, _Sending) = (_Sending, _SendBuff);
                    (size, _SendSize) = (_SendSize, 0);
                }
                // One call may take just a part: if 3000 of 5000 bytes went out, the next offers
                // the last 2000. _Sending needs no lock, since _SendRuns allows one SendAll at a
                // time.
                for (var sent = 0; sent < size;)
                    sent += await socket.SendAsync(_Sending.AsMemory(sent, size - sent)).ConfigureAwait(false);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            Lose();
        }
    }

    void Lose()
    {
        // Disconnect, Receive and SendAll can all arrive here; the first exchange wins, so
        // QueueLost runs once for a connection.
        if (Interlocked.CompareExchange(ref _State, State.DISCONNECTING, State.CONNECTED) != State.CONNECTED)
            return;
        QueueLost();
        Close();
    }

    void Close()
    {
        var socket = _Socket;
        try
        {
            // What was sent last must still arrive: close without cutting it off.
            if (socket?.Connected == true)
                socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
        }
        socket?.Dispose();
        _State = State.DISCONNECTED;
    }
}
