/*
 * Pins down the wire format from single fields up to a real socket. PacketWriter and PacketReader
 * are checked against hex strings, FrameCutter against a stream cut at all positions, and
 * PacketConnection against a TcpListener on the loopback address. A frame is a length and an id of
 * two bytes each, lowest byte first, followed by the body. The connection does its work in two
 * places, the routine moved by Loop.Frame and ProcessEvents, so the socket tests keep calling
 * both.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class WireTests
{
    static string Bytes(Action<PacketWriter> write)
    {
        var writer = new PacketWriter();
        write(writer);
        return Convert.ToHexString(writer.Written);
    }

    static PacketReader Reader(string hex) => new(Convert.FromHexString(hex));

    [Fact]
    public void Fields_are_written_with_the_lowest_byte_first_and_texts_end_in_0()
    {
        Assert.Equal("3412", Bytes(w => w.WriteUInt16(0x1234)));
        Assert.Equal("FEFFFFFF", Bytes(w => w.WriteInt32(-2)));
        Assert.Equal("FFFF", Bytes(w => { w.WriteInt8(-1); w.WriteUInt8(255); }));
        Assert.Equal("F0FFFFFFFFFFFFFF", Bytes(w => w.WriteInt64(-16)));
        Assert.Equal("00", Bytes(w => w.WriteString("")));
        Assert.Equal("E0B88100", Bytes(w => w.WriteString("ก")));
        // Zeros inside a text are dropped, since the first one would end it for the reader:
        // "a\0b\0" goes out as 61 62 and a single 00, and the 7 behind it stays readable.
        Assert.Equal("61620007", Bytes(w => { w.WriteString("a\0b\0"); w.WriteUInt8(7); }));
    }

    [Fact]
    public void Signs_follow_the_kind_of_field()
    {
        Assert.Equal((-2, 65534), (Reader("FEFF").ReadInt16(), Reader("FEFF").ReadUInt16()));
        Assert.Equal((-128, 128), (Reader("80").ReadInt8(), Reader("80").ReadUInt8()));
        // The unsigned 32-bit read hands back a signed number, so four FF bytes come out as -1. An
        // index is sent one higher than it is meant, which makes 0 stand for none, and a 2 does
        // not count as true.
        Assert.Equal(-1, Reader("FFFFFFFF").ReadUInt32());
        Assert.Equal(-1, Reader("00").ReadIndex());
        Assert.False(Reader("02").ReadBool());
    }

    [Fact]
    public void A_field_that_is_cut_off_reads_as_nothing_and_stays_unread()
    {
        var r = Reader("010203");
        // Three bytes are too few for the first read, which gives 0 and leaves the cursor where it
        // was. The next reads therefore still find 01 and then 02 03, which is 0x0302. A text
        // without its closing 0 reads as the word "null".
        Assert.Equal((0, 1, 0x0302), (r.ReadUInt32(), r.ReadUInt8(), r.ReadUInt16()));
        Assert.True(r.RanShort);
        Assert.Equal("null", Reader("4142").ReadString());
    }

    [Fact]
    public void A_message_that_ends_too_early_leaves_one_line_that_of_its_first_missing_field()
    {
        (string Body, Action<PacketReader> Read, string Line)[] cases =
        [
            ("010203", r => r.ReadUInt32(), "ReadUnsignedInt [_Cursor + l > _Length] Read Over 1 bytes"),
            ("01", r => r.ReadInt16(), "ReadInt [_Cursor + l > _Length] Read Over 1 bytes"),
            ("", r => r.ReadUInt64(), "ReadUnsignedLong [_Cursor + l > _Length] Read Over 8 bytes"),
            ("0102", r => r.ReadInt64(), "ReadLong [_Cursor + l > _Length] Read Over 6 bytes"),
            ("4142", r => r.ReadString(), "ReadString null-terminate character not found"),
        ];
        var lines = new List<string>();
        void Hear(LogLevel level, string line) => lines.Add(line);
        Log.Written += Hear;
        foreach (var (body, read, _) in cases)
        {
            var r = Reader(body);
            read(r);
            // These reads fail too or leave a rest behind, but must add no line, as the reader has
            // already reported its first gap.
            r.ReadString();
            r.ReadInt64();
            r.VerifyReadEnd();
        }
        // The event is static, so the handler is removed before the assertion; a failing
        // comparison would otherwise leave it attached for later tests.
        Log.Written -= Hear;
        Assert.Equal(cases.Select(c => c.Line), lines);
    }

    [Fact]
    public void A_list_ends_with_its_last_whole_entry_whatever_its_count_says()
    {
        // The count claims 2,147,483,647 entries. Two whole ones follow, then a single byte that
        // is half an entry and is dropped. A negative count gives an empty list.
        var r = Reader("FFFFFF7F" + "0100" + "0200" + "03");
        Assert.Equal([1, 2], r.ReadList(r.ReadInt32(), r => r.ReadUInt16()));
        Assert.Empty(Reader("").ReadList(int.MaxValue, r => r.ReadString()));
        Assert.Empty(Reader("0000").ReadList(-5, r => r.ReadUInt8()));
    }

    [Fact]
    public void Frames_come_out_whole_however_the_stream_is_cut()
    {
        // Three frames in 15 bytes: id 1 without a body, id 18 with AABB, id 65535 with 07. The
        // loops try all 136 ways to cut them into three pieces, empty pieces included, so headers
        // and bodies get split as well.
        var stream = Convert.FromHexString("0000010002001200AABB0100FFFF07");
        for (var first = 0; first <= stream.Length; first++)
            for (var second = first; second <= stream.Length; second++)
            {
                var frames = new List<string>();
                var cutter = new FrameCutter((id, body) => frames.Add($"{id}:{Convert.ToHexString(body)}"));
                cutter.Take(stream.AsSpan(0, first));
                cutter.Take(stream.AsSpan(first, second - first));
                cutter.Take(stream.AsSpan(second));
                Assert.Equal(["1:", "18:AABB", "65535:07"], frames);
            }
    }

    [Fact]
    public async Task The_connection_carries_messages_both_ways_until_the_server_hangs_up()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var connection = new PacketConnection();
        var events = new List<string>();
        connection.ConnectionMade += () => events.Add("made");
        connection.ConnectionLost += () => events.Add("lost");
        connection.PacketReceived += (id, body) => events.Add($"{id}:{Encoding.ASCII.GetString(body)}");
        var task = Routine.Start(connection.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port));
        using (var peer = await server.AcceptTcpClientAsync())
        {
            await Until(() => task.Done);
            Assert.True(connection.Connected);
            // The length field holds at most 65,535. Because the peer's first four bytes must be
            // those of message 1, anything sent of this one would show up there.
            connection.BeginSend(82).WriteString(new string('x', 70_000));
            connection.EndSend();    // too long for a frame: nothing may go out
            connection.BeginSend(1);
            connection.EndSend();
            var heard = new byte[4];
            await peer.GetStream().ReadExactlyAsync(heard);
            Assert.Equal([0, 0, 1, 0], heard);
            // Two frames in one write, 5 with "ab" and 6 with "c". Leaving the block then closes
            // the peer, and both messages must be reported before the loss.
            await peer.GetStream().WriteAsync(Convert.FromHexString("0200050061620100060063"));
        }
        await Until(() => events.Contains("lost"));
        Assert.Equal(["made", "5:ab", "6:c", "lost"], events);
        Assert.False(connection.Connected);

        // Moves the routine and the event queue by hand, since no game loop runs here. After
        // 60,000 rounds of at least a millisecond each it gives up, and the assertion fails.
        async Task Until(Func<bool> done)
        {
            for (var i = 0; i < 60_000 && !done(); i++)
            {
                Loop.Frame(0.001);
                connection.ProcessEvents();
                await Task.Delay(1);
            }
            Assert.True(done());
        }
    }

    [Fact]
    public async Task A_sender_waits_while_nobody_takes_what_he_has_sent()
    {
        const int Frames = 4000, Length = 30_000;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var connection = new PacketConnection();
        var heard = 0;
        connection.PacketReceived += (_, _) => heard++;
        Routine.Start(connection.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port));
        using var peer = await server.AcceptTcpClientAsync();
        var sending = Task.Run(async () =>
        {
            var frame = new byte[4 + Length];
            // Fills in the two length bytes; the id stays 0.
            BitConverter.TryWriteBytes(frame, (ushort)Length);
            for (var i = 0; i < Frames; i++)
                await peer.GetStream().WriteAsync(frame);
        });
        // For one second no events are processed. The 4,000 frames come to about 120 MB, more than
        // the buffers on the way may take, so the sender must still be waiting.
        await Task.WhenAny(sending, Task.Delay(1000));
        Assert.False(sending.IsCompleted);
        for (var i = 0; i < 60_000 && heard < Frames; i++)
        {
            Loop.Frame(0.001);
            connection.ProcessEvents();
            await Task.Delay(1);
        }
        // Once events are processed again, the waiting frames have to arrive without a loss.
        Assert.Equal(Frames, heard);
        connection.Disconnect();
    }
}
