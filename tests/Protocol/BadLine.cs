using System.Net;
using System.Net.Sockets;

namespace Velmora.Tests;

/// <summary>
/// A stretch of line before the server that holds messages back for a while, each a little differently, and can be cut. Its time is moved
/// by the test.
/// </summary>
sealed class BadLine : IDisposable
{
    const int Gold = 33;

    readonly record struct Message(NetworkStream To, byte[] Frame, double Due);

    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly Lock _gate = new();
    readonly Random _jitter = new(3);
    readonly Queue<Message>[] _held = [new(), new()];
    readonly int _server;
    TcpClient[] _ends = [];
    TaskCompletionSource _whole = new();
    double _time;

    public BadLine(int server)
    {
        _server = server;
        _listener.Start();
        Mend();
        _ = Answer();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <summary>Seconds that every message takes at least, and at most twice. 0: it goes through at once.</summary>
    public double Delay { get; set; }

    /// <summary>What comes gets lost, and neither end notices.</summary>
    public bool IsDead { get; set; }

    /// <summary>The last balance of gold that has come in here from the server, and that has gone out to the client.</summary>
    public long CameIn { get; private set; }
    public long WentOut { get; private set; }

    public void Pass(double seconds)
    {
        lock (_gate)
        {
            _time += seconds;
            Release();
        }
    }

    /// <summary>Whoever connects from now on gets no farther than here.</summary>
    public void Cut()
    {
        lock (_gate)
        {
            _whole = new(TaskCreationOptions.RunContinuationsAsynchronously);
            foreach (var end in _ends)
                end.Close();
            foreach (var held in _held)
                held.Clear();
        }
    }

    public void Mend() => _whole.TrySetResult();

    public void Dispose()
    {
        _listener.Dispose();
        Cut();
    }

    async Task Answer()
    {
        try
        {
            while (true)
            {
                var client = await _listener.AcceptTcpClientAsync();
                await _whole.Task;
                var server = new TcpClient { NoDelay = true };
                await server.ConnectAsync(IPAddress.Loopback, _server);
                client.NoDelay = true;
                _ends = [client, server];
                _ = Carry(client, server, _held[0]);
                _ = Carry(server, client, _held[1]);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
        }
    }

    async Task Carry(TcpClient from, TcpClient to, Queue<Message> held)
    {
        try
        {
            var (source, target) = (from.GetStream(), to.GetStream());
            var head = new byte[4];
            while (true)
            {
                await source.ReadExactlyAsync(head);
                var frame = new byte[4 + (head[0] | head[1] << 8)];
                head.CopyTo(frame, 0);
                await source.ReadExactlyAsync(frame.AsMemory(4));
                if (IsDead)
                    continue;
                lock (_gate)
                {
                    if (IsGold(frame))
                        CameIn = BitConverter.ToUInt32(frame, 4);
                    held.Enqueue(new(target, frame, _time + Delay * (1 + _jitter.NextDouble())));
                    Release();
                }
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or InvalidOperationException)
        {
            from.Close();
            to.Close();
        }
    }

    /// <summary>One that is late holds up those behind it.</summary>
    void Release()
    {
        foreach (var held in _held)
            while (held.TryPeek(out var first) && first.Due <= _time)
            {
                held.Dequeue();
                try
                {
                    first.To.Write(first.Frame);
                }
                catch (Exception e) when (e is IOException or ObjectDisposedException)
                {
                }
                if (IsGold(first.Frame))
                    WentOut = BitConverter.ToUInt32(first.Frame, 4);
            }
    }

    static bool IsGold(byte[] frame) => (frame[2] | frame[3] << 8) == Gold;
}
