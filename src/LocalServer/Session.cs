/*
 * Serves one client's connection from its first byte to its last. Run starts the sending loop
 * Write, then lets Read cut the incoming bytes into frames, each of which Receive handles under
 * the world's turn and gate, either as the login or through world.Answer. Answers come back
 * through Send, which packs them and leaves them in a queue that only Write empties. Reader and
 * writer share the count of queued bytes, which slows or ends a client that does not read, and the
 * flag that the writer has stopped. A session speaks for its player only as long as the player's
 * Link is its own Send.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Diagnostics;
using System.IO.Pipelines;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Velmora.LocalServer;

/// <summary>
/// One connected client. Frames are read and answered one after another; what is sent waits in a queue, so that nobody at a
/// table waits for a slow line.
/// </summary>
sealed class Session(int number, ConnectionContext connection, World world, FrameLog frames)
{
    /// <summary>
    /// Two little-endian 16-bit numbers: the length of the body, without this head, and then the
    /// message id.
    /// </summary>
    const int HeadSize = 4;
    /// <summary>With so much waiting to be sent, nothing more is read: whoever asks has to take his answers.</summary>
    const int FullQueue = 250_000;
    /// <summary>What others say reaches everybody without being asked for.</summary>
    const int LongestQueue = 4_000_000;
    /// <summary>Friends hear only of who stays away for so many seconds: what he has invited them to would be over.</summary>
    const double Away = 5;
    static readonly TimeSpan _seatIsKept = TimeSpan.FromSeconds(15);

    /// <summary>
    /// Unbounded, so that a sender holding the gate never waits; the limits are kept through
    /// _waiting instead. SingleReader holds only while Write alone reads from it.
    /// </summary>
    readonly Channel<byte[]> _out = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    readonly TimeSpan _patience = TimeSpan.FromSeconds(world.Settings.Patience);
    Player? _player;
    /// <summary>
    /// Bytes in the queue, not frames. Senders raise it and Write lowers it at the same time, hence
    /// Interlocked.
    /// </summary>
    int _waiting;
    /// <summary>
    /// Set when Write has ended. Without it Read and Taken would go on for a client that can no
    /// longer be answered.
    /// </summary>
    volatile bool _closed;

    public async Task Run()
    {
        var writing = Write();
        // Fires once. If nobody has signed in by then, the cancelled read makes Read return, and
        // the connection ends the ordinary way.
        using var patience = new Timer(_ =>
        {
            if (_player == null)
                connection.Transport.Input.CancelPendingRead();
        }, null, _patience, Timeout.InfiniteTimeSpan);
        try
        {
            if (!world.Faults.CloseOnAccept)
                await Read();
        }
        catch (MessageFault fault)
        {
            world.Log($"Connection {number} is closed. {fault.Message}");
        }
        catch (Exception gone) when (gone is IOException or OperationCanceledException or ConnectionAbortedException)
        {
        }
        finally
        {
            // The gate is needed because Gone changes the player, whom other sessions may be
            // using.
            lock (world.Gate)
                Gone();
            // Lets Write end once the queue is empty; without it the await below would never
            // finish.
            _out.Writer.TryComplete();
        }
        await writing;
    }

    async Task Read()
    {
        while (true)
        {
            var result = await connection.Transport.Input.ReadAsync();
            // Cancelled by the login timer, by Close or by the end of Write; each of them means
            // that reading is over.
            if (result.IsCanceled)
                return;
            var buffer = result.Buffer;
            while (!_closed && CutFrame(ref buffer, out var id, out var body))
            {
                // The turn is given back in finally, because Receive throws on a bad message and
                // others would wait for it in vain.
                await world.Turn.WaitAsync();
                try
                {
                    // A body in one piece is not copied, so it may be used only until AdvanceTo
                    // gives the buffer back.
                    Receive(id, body.IsSingleSegment ? body.FirstSpan : body.ToArray());
                }
                finally
                {
                    world.Turn.Release();
                }
                if (_waiting > FullQueue)
                    await Taken();
            }
            // Whole frames are consumed, and the rest is marked as looked at. The next read
            // therefore waits for new bytes instead of returning the same half frame at once.
            connection.Transport.Input.AdvanceTo(buffer.Start, buffer.End);
            if (result.IsCompleted)
                return;
        }
    }

    async Task Taken()
    {
        // Looks every 20 ms whether the queue has shrunk. An abort does not leave the loop by
        // itself; that happens when Write fails and sets _closed.
        for (var since = Stopwatch.GetTimestamp(); _waiting > FullQueue && !_closed; await Task.Delay(20))
            if (Stopwatch.GetElapsedTime(since) > _patience)
                connection.Abort(new ConnectionAbortedException("The client does not take its answers"));
    }

    /// <summary>
    /// Takes one whole frame off the front, or returns false and leaves the buffer as it was. With
    /// the head 05 00 02 00 the body has 5 bytes and the id is 2: 8 bytes are too few, 9 are
    /// enough.
    /// </summary>
    static bool CutFrame(ref ReadOnlySequence<byte> buffer, out int id, out ReadOnlySequence<byte> body)
    {
        (id, body) = (0, default);
        if (buffer.Length < HeadSize)
            return false;
        Span<byte> head = stackalloc byte[HeadSize];
        // The head may be spread over two segments, so it is copied before it is read.
        buffer.Slice(0, HeadSize).CopyTo(head);
        var length = BinaryPrimitives.ReadUInt16LittleEndian(head);
        if (buffer.Length < HeadSize + length)
            return false;
        id = BinaryPrimitives.ReadUInt16LittleEndian(head[2..]);
        body = buffer.Slice(HeadSize, length);
        buffer = buffer.Slice(HeadSize + length);
        return true;
    }

    /// <summary>
    /// A MessageFault thrown before the lock ends the connection. Whatever fails inside the lock is
    /// only logged, and the client may go on, unless it was the login.
    /// </summary>
    void Receive(int id, ReadOnlySpan<byte> body)
    {
        var message = Messages.FromClient(id) ?? throw new MessageFault($"Message {id}", "is unknown");
        frames.Add(number, true, message.Name, body);
        var request = Packer.Unpack(message, body);
        // Both sides must agree: the login comes exactly while there is no player, everything else
        // only afterwards.
        if (_player == null != (message.Name == "CS_LOGIN"))
            throw new MessageFault(message.Name, _player == null ? "came before the login" : "came twice");
        lock (world.Gate)
            try
            {
                if (world.Faults.Unanswered.Contains(message.Name))
                    return;
                // Delegates are equal when target and method are, so Link == Send fails once a
                // newer session has taken the player over; what the old one still asks is dropped.
                if (_player == null)
                    Login(request);
                else if (_player.Link == Send)
                    world.Answer(_player, message.Name, request);
            }
            catch (Exception fault)
            {
                world.Log($"{message.Name} of connection {number} failed: {fault}");
                if (message.Name == "CS_LOGIN")
                    Close();
            }
    }

    void Login(Fields login)
    {
        if (world.Faults.NewVersion is { } version)
            Refuse("SC_FORCE_UPDATE", ("message", version.Text), ("link", version.Link));
        else if (world.Faults.RefuseLogin is { } text)
            Refuse("SC_DIALOG_ERROR", ("message", text));
        else if (SignIn.Open(world, login, out var refusal) is { } player)
            Accept(player, login);
        else
            Refuse("SC_DIALOG_ERROR", ("message", refusal));
    }

    void Refuse(string message, params ReadOnlySpan<(string, object?)> values)
    {
        // Must come before Close, after which the queue takes nothing more.
        Send(message, new Fields(values));
        Close();
    }

    void Accept(Player player, Fields login)
    {
        // a second window must know why it stops, or the two would push each other out for ever; a dead line does not mind
        world.Keeper.Must();
        player.Send("SC_DIALOG_ERROR", ("message", "มีการเข้าสู่ระบบด้วยบัญชีนี้จากเครื่องอื่นค่ะ"));
        player.Hangup?.Invoke();
        // Stops the countdown that Gone began, so that the player keeps his seat.
        player.Leaving?.Cancel();
        _player = player;
        player.Link = Send;
        player.Hangup = Close;
        player.CameAt = world.Now;
        SignIn.Welcome(world, player, reconnect: login.Int("status") == 1);
    }

    /// <summary>A lost line is no leave: the seat is kept for a moment, for the client that comes back.</summary>
    void Gone()
    {
        // Nothing to do without a login, or when another session has the player: his seat and
        // status are its business now.
        if (_player is not { } player || player.Link != Send)
            return;
        player.Link = null;
        player.Hangup = null;
        // Tells this absence from a later one. Gone at 0 s, back at 2 and gone again at 4: the
        // call at 5 finds another CameAt and keeps quiet, the one at 9 tells the friends.
        var came = player.CameAt;
        world.Clock.After(Away, () =>
        {
            if (player.Link == null && player.CameAt == came)
                Friends.TellStatus(world, player, online: false);
        });
        if (player.Room is { HoldsOn: false } room)
            player.Leaving = room.Clock.After(_seatIsKept.TotalSeconds, () => room.Leave(player));
    }

    /// <summary>What was sent before still goes out.</summary>
    void Close()
    {
        // The connection is not cut here: Read returns, and Run waits until Write has emptied the
        // queue.
        _out.Writer.TryComplete();
        connection.Transport.Input.CancelPendingRead();
    }

    void Send(string name, Fields values)
    {
        if (_player != null)
            world.Keeper.Must(_player);
        byte[] frame;
        try
        {
            frame = Packer.Pack(Messages.Named(name), values);
        }
        catch (Exception fault)
        {
            // the client misses one message, not all behind it
            world.Log($"{name} to connection {number} failed: {fault}");
            return;
        }
        frames.Add(number, false, name, frame.AsSpan(HeadSize));
        SendRaw(frame);
        if (name == world.Faults.DropAfter)
            Close();
    }

    public void SendRaw(byte[] frame)
    {
        // Counted before it is queued, or Write could subtract the frame first and bring the count
        // below zero.
        if (Interlocked.Add(ref _waiting, frame.Length) > LongestQueue)
            connection.Abort(new ConnectionAbortedException("The client does not read"));
        else
            _out.Writer.TryWrite(frame);
    }

    async Task Write()
    {
        var output = connection.Transport.Output;
        try
        {
            while (await _out.Reader.WaitToReadAsync())
            {
                // The pause lets several frames gather, which then go out with one flush.
                if (world.Faults.JoinFor > TimeSpan.Zero)
                    await Task.Delay(world.Faults.JoinFor);
                while (_out.Reader.TryRead(out var frame))
                {
                    Interlocked.Add(ref _waiting, -frame.Length);
                    if (world.Faults.Silent)
                        continue;
                    await world.Keeper.Done();
                    if (world.Faults.CutEvery > 0)
                        await WriteInPieces(output, frame, world.Faults.CutEvery);
                    else
                        output.Write(frame);
                }
                if ((await output.FlushAsync()).IsCompleted)
                    break;
            }
        }
        catch (Exception gone) when (gone is IOException or OperationCanceledException or ConnectionAbortedException or InvalidOperationException)
        {
        }
        // The reader may be waiting for a client that sends nothing more; this wakes it so that
        // Run can finish.
        _closed = true;
        connection.Transport.Input.CancelPendingRead();
    }

    /// <summary>
    /// Makes the client put frames together from parts: 10 bytes cut by 4 travel as 4, 4 and 2,
    /// each with its own flush.
    /// </summary>
    static async Task WriteInPieces(PipeWriter output, byte[] frame, int length)
    {
        foreach (var piece in frame.Chunk(length))
        {
            output.Write(piece);
            await output.FlushAsync();
            // long enough for the piece to travel alone
            await Task.Delay(1);
        }
    }
}
