/*
 * Measures what the client's message writer and reader cost beside bare primitives, as one figure,
 * wire.ratio. Run first lets Check confirm that both sides agree byte for byte on the ten kinds,
 * then times Own and Bare in turn and yields the median ratio. Both sides take their messages from
 * the generic Write, through an IFields struct of their own: Own works on Writer and Reader, Bare
 * on Body with the cursor _at. Reading back must follow the field order in Write exactly. Buffers,
 * cursor and results are static, so it must run on one thread.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text;
using Velmora.Client;

namespace Velmora.Bench;

/// <summary>
/// Writing and reading the ten commonest messages with the client's writer and readers, against moving the same fields in and
/// out of the same records with nothing but the framework's own primitives: no checks, no growing, no missing fields.
/// </summary>
static class WireBench
{
    /// <summary>
    /// Pairs is odd so that the sorted ratios have a true middle. With 20 warming pairs that makes
    /// 121 pairs of 2 × 500 × 10 messages, 1.21 million.
    /// </summary>
    const int Kinds = 10, Rounds = 500, Pairs = 101;    // with both sides and the warming up, a million messages

    /// <summary>
    /// Doesn't grow, so a message has to fit. The largest, the full table, takes 709 bytes. Old
    /// bytes stay behind _at and are not part of the message.
    /// </summary>
    static readonly byte[] Body = new byte[4096];
    static readonly PacketWriter Writer = new();
    static readonly PacketReader Reader = new();

    /// <summary>What was read last, so that nothing is left out as useless.</summary>
    static object? _read;
    /// <summary>
    /// Takes the numbers that go into no record, so that reading them has a lasting effect too.
    /// </summary>
    static long _number;

    /// <summary>
    /// An iterator: nothing is checked or timed before the caller starts to enumerate.
    /// </summary>
    public static IEnumerable<(string, double)> Run()
    {
        for (var i = 0; i < Kinds; i++)
            Check(i);
        var ratios = new List<double>();
        // The twenty pairs below zero run in full but are dropped, so that JIT compilation doesn't
        // weigh on the figure.
        for (var i = -20; i < Pairs; i++)
        {
            // The sides take turns within a pair, so a machine that slows down for a while burdens
            // both halves of a ratio alike.
            var own = Time(Own);
            var bare = Time(Bare);
            if (i >= 0)
                ratios.Add(own / bare);
        }
        ratios.Sort();
        // Index 50 of 0 to 100. The median isn't moved by a few disturbed pairs; 1.0 would mean
        // that the client is as fast as the bare side.
        yield return ("wire.ratio", ratios[Pairs / 2]);
    }

    /// <summary>
    /// One timing covers 500 rounds of 10 kinds, 5000 messages. Both sides are called through the
    /// same kind of delegate, so that cost falls on both.
    /// </summary>
    static double Time(Action<int> move)
    {
        var start = Stopwatch.GetTimestamp();
        for (var round = 0; round < Rounds; round++)
            for (var kind = 0; kind < Kinds; kind++)
                move(kind);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Both sides must have written the same bytes and read them all, or the comparison says nothing.</summary>
    static void Check(int kind)
    {
        Own(kind);
        var left = Reader.Left;
        var written = Writer.Written.ToArray();
        Bare(kind);
        // Bare rewinds before it reads, so _at is now the number of bytes it read. As
        // SequenceEqual compares lengths too, a bare read that stops early or runs on is caught
        // like a differing byte.
        if (left != 0 || Reader.RanShort || !written.AsSpan().SequenceEqual(Body.AsSpan(0, _at)))
            throw new InvalidOperationException($"Message {kind} of the wire's figure is not the same on both sides");
    }

    // ---- the client's side

    static void Own(int kind)
    {
        Writer.Clear();
        Write(kind, new OwnFields(Writer));
        Reader.Init(Writer.GetBuffer(), Writer.GetLength());
        var r = Reader;
        switch (kind)
        {
            case 0:
                _read = Packet.ReadDataUser(r);
                break;
            case 1:
                _read = Packet.ReadDataLobby(r);
                break;
            case 2:
                _read = Packet.ReadDataRoom(r);
                break;
            case 3:
                _read = Packet.ReadDataGameTurn(r);
                break;
            case 4:
                _read = Packet.ReadDataSit(r).Player;
                break;
            case 5:
                _read = Packet.ReadDataCards(r);
                break;
            case 8:
                // Read field by field, in the order of case 8 in Write. The numbers go to _number,
                // the strings to _read.
                _number += r.ReadUInt32();
                _read = r.ReadString();
                _number += r.ReadUInt8();
                _read = r.ReadString();
                _number += r.ReadUInt8();
                break;
            default:
                // Kinds 6, 7 and 9 come here: an index and a long, nine bytes on the bare side.
                _number += r.ReadIndex() + r.ReadUInt64();
                break;
        }
    }

    // ---- the bare side

    static int _at;

    static void Bare(int kind)
    {
        // The cursor serves twice: from zero for writing, then from zero again for reading the
        // same bytes.
        _at = 0;
        Write(kind, new BareFields());
        _at = 0;
        switch (kind)
        {
            case 0:
                _read = User();
                break;
            case 1:
                _read = Lobby();
                break;
            case 2:
                _read = Room();
                break;
            case 3:
                // Initializers run in the order they are written, so the order of the members is
                // the order on the wire. Seats count from 1 there: 5 becomes 4, and 0 would become
                // -1.
                _read = new Table.DataGameTurn { Seat = U8() - 1, CurWait_t = U8(), Wait_t = U8() };
                break;
            case 4:
                // The seat goes into no record here, but its byte must be passed before the player
                // begins.
                _number += U8();
                var player = Player();
                player.ListEquip = Equipment();
                player.LineUrl = S();
                player.Vip = (sbyte)U8();
                _read = player;
                break;
            case 5:
                var cards = new List<int>(3);
                // The count comes first, then cards from 1 up, then the type: 3, 1, 14, 52, 6
                // gives cards 0, 13, 51 and type 5.
                for (var n = U8(); n > 0; n--)
                    cards.Add(U8() - 1);
                _read = new Game.CardInfo { Cards = cards, CardType = U8() - 1 };
                break;
            case 8:
                _number += U32();
                _read = S();
                _number += U8();
                _read = S();
                _number += U8();
                break;
            default:
                _number += U8() - 1 + U64();
                break;
        }
    }

    /// <summary>
    /// Reordering the members of the initializer would read wrong fields, since each call moves
    /// _at. EXP to ScoreFlush are the ten numbers that Write makes in a loop.
    /// </summary>
    static User.UserEntry User()
    {
        var u = new User.UserEntry
        {
            LoginType = S(), UserID = U32(), UserName = S(), FirstName = S(), MiddleName = S(), LastName = S(), Chip = U64(), Gold = U32(),
            Level = U8(), EXP = U32(), EXPMax = U32(), Rank = U32(), Honor = U32(), GameWin = U32(), ScoreTong = U32(), ScoreStraightFlush = U32(),
            ScoreXian = U32(), ScoreStraight = U32(), ScoreFlush = U32(), HighChip = U64(), HighWinChip = U64(), PlayCount = U32(),
        };
        var items = U8();
        u.Inv = new(items);
        for (; items > 0; items--)
        {
            u.Inv.Add(new() { ItemID = U16(), Quantity = U32() });
            // The third field of an item has no place in the record; without this read the next
            // item would begin four bytes early.
            _number += U32();
        }
        u.Equ = Equipment();
        (u.FriendMax, u.FriendCount, u.TrophySilver, u.TrophyGold) = (U16(), U16(), U32(), U32());
        (u.VIPLevel, u.VIPExp, u.FirstNameChange, u.AccumulatePay) = (U8(), U32(), U8(), U32());
        return u;
    }

    /// <summary>
    /// A count byte, then three bytes for each piece; slot 1 on the wire becomes 0.
    /// </summary>
    static List<User.EquipmentData> Equipment()
    {
        var count = U8();
        var list = new List<User.EquipmentData>(count);
        for (; count > 0; count--)
            list.Add(new() { ItemID = U16(), Slot = U8() - 1 });
        return list;
    }

    /// <summary>
    /// A count byte, then eight bytes for each pair; six pairs take 49 bytes.
    /// </summary>
    static List<(int, int)> Pairs32()
    {
        var count = U8();
        var list = new List<(int, int)>(count);
        for (; count > 0; count--)
            list.Add((U32(), U32()));
        return list;
    }

    static Packet.LobbyEntry Lobby()
    {
        // A tuple is evaluated from left to right, so this reads in wire order. The tours go
        // through a local because their list is split into two members.
        var (cards3, cards2, ccu, cards3_5, cards2_5, game, tours) = (Pairs32(), Pairs32(), U32(), Pairs32(), Pairs32(), U8() - 1, Pairs32());
        return new()
        {
            Cards3 = cards3, Cards2 = cards2, CCU = ccu, Cards3_5 = cards3_5, Cards2_5 = cards2_5, PlayGame = (Game.PlayGame)game, Tour1 = tours[0].Item2, Tour2 = tours[1].Item2,
            Hilo = Pairs32(), Pokdeng = Pairs32(), TaoPuPla = Pairs32(), ChangeGame = U8() == 1, Kang = Pairs32(), CCUChicken = U32(), CCUBoxing = U32(),
        };
    }

    /// <summary>
    /// Ends before the equipment, which the callers read themselves. Status 2 becomes 1 and
    /// LastEffect 0 becomes -1, while BotIdx is taken as it is.
    /// </summary>
    static GamePlayer.GamePlayerData Player() => new()
    {
        LoginType = S(), UserID = U32(), UserName = S(), FirstName = S(), LastName = S(), Chip = U64(),
        Status = (GamePlayer.GamePlayerStatus)(U8() - 1), LastEffect = U8() - 1, BotIdx = U8(),
    };

    static Packet.RoomEntry Room()
    {
        var (cost, min, max, seats, hand, seated) = (U32(), U64(), U64(), U8(), U8(), U8());
        var players = new Dictionary<int, GamePlayer.GamePlayerData>();
        for (var i = 0; i < seated; i++)
        {
            var seat = U8() - 1;
            var player = Player();
            player.ListEquip = Equipment();
            // Throws if a seat comes twice.
            players.Add(seat, player);
        }
        var (game, index) = (U8() - 1, U8() - 1);
        for (var i = 0; i < seated; i++)
            players[U8() - 1].Vip = (sbyte)U8();
        return new() { Cost = cost, CostMin = min, CostMax = max, PlayerMax = seats, StartHand = hand, Players = players, PlayGame = (Game.PlayGame)game, RoomIndex = index };
    }

    static int U8() => Body[_at++];
    /// <summary>
    /// Moves the cursor and reads from where it stood: with _at at 10 it becomes 12 and the slice
    /// starts at 10. U32 and U64 do the same with 4 and 8.
    /// </summary>
    static int U16() => BinaryPrimitives.ReadUInt16LittleEndian(Body.AsSpan((_at += 2) - 2));
    static int U32() => BinaryPrimitives.ReadInt32LittleEndian(Body.AsSpan((_at += 4) - 4));
    static long U64() => BinaryPrimitives.ReadInt64LittleEndian(Body.AsSpan((_at += 8) - 8));

    static string S()
    {
        var rest = Body.AsSpan(_at);
        // Strings end with a zero byte. An empty one gives length 0 and moves the cursor by one;
        // with no zero ahead the length is -1 and the slice throws.
        var length = rest.IndexOf((byte)0);
        _at += length + 1;
        return Encoding.UTF8.GetString(rest[..length]);
    }

    // ---- the messages, written once for both sides

    interface IFields
    {
        void U8(int value);
        void U16(int value);
        void U32(int value);
        void U64(long value);
        void S(string value);
    }

    /// <summary>
    /// Being structs, both implementations get a Write compiled for their own type, so neither pays
    /// for boxing or interface calls.
    /// </summary>
    readonly struct OwnFields(PacketWriter writer) : IFields
    {
        public void U8(int value) => writer.WriteUInt8(value);
        public void U16(int value) => writer.WriteUInt16(value);
        public void U32(int value) => writer.WriteUInt32(value);
        public void U64(long value) => writer.WriteUInt64(value);
        public void S(string value) => writer.WriteString(value);
    }

    readonly struct BareFields : IFields
    {
        public void U8(int value) => Body[_at++] = (byte)value;
        public void U16(int value) => BinaryPrimitives.WriteUInt16LittleEndian(Body.AsSpan((_at += 2) - 2), (ushort)value);
        public void U32(int value) => BinaryPrimitives.WriteInt32LittleEndian(Body.AsSpan((_at += 4) - 4), value);
        public void U64(long value) => BinaryPrimitives.WriteInt64LittleEndian(Body.AsSpan((_at += 8) - 8), value);

        public void S(string value)
        {
            // GetBytes returns bytes, not characters: the five Thai letters of a first name take
            // 15, and 16 with the closing zero.
            _at += Encoding.UTF8.GetBytes(value, Body.AsSpan(_at));
            Body[_at++] = 0;
        }
    }

    /// <summary>The sign-in's record, the lobby, a full table, a turn, a player who sits down, a hand, chips, a bet, a line of talk, a move.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Write<T>(int kind, T w) where T : struct, IFields
    {
        switch (kind)
        {
            case 0:
                w.S("g2");
                w.U32(1001);
                // Four strings in a row, the empty one being the middle name.
                foreach (var name in new ReadOnlySpan<string>(["player@example.com", "สมชาย", "", "ใจดี"]))
                    w.S(name);
                w.U64(1_000_000);
                w.U32(50);
                w.U8(5);
                for (var i = 0; i < 10; i++)
                    w.U32(i * 100);
                w.U64(2_000_000);
                w.U64(500_000);
                w.U32(77);
                w.U8(4);
                for (var i = 0; i < 4; i++)
                {
                    w.U16(1000 + i);
                    w.U32(3);
                    w.U32(0);
                }
                Equipment(w, 2);
                w.U16(50);
                w.U16(12);
                w.U32(1);
                w.U32(2);
                w.U8(3);
                w.U32(900);
                w.U8(0);
                w.U32(0);
                break;
            case 1:
                Rooms(w, 6);
                Rooms(w, 6);
                w.U32(4321);
                Rooms(w, 6);
                Rooms(w, 6);
                w.U8(1);
                // Two entries, as Lobby takes exactly the first two as tours.
                Rooms(w, 2);
                Rooms(w, 6);
                Rooms(w, 6);
                Rooms(w, 6);
                w.U8(1);
                Rooms(w, 6);
                w.U32(8);
                w.U32(9);
                break;
            case 2:
                w.U32(100);
                w.U64(1000);
                w.U64(10_000);
                w.U8(9);
                w.U8(3);
                w.U8(9);
                for (var i = 0; i < 9; i++)
                {
                    w.U8(i + 1);
                    Player(w);
                    Equipment(w, 2);
                }
                w.U8(1);
                w.U8(3);
                // Must name the same seats as the loop above, since the reader looks the players
                // up by them.
                for (var i = 0; i < 9; i++)
                {
                    w.U8(i + 1);
                    w.U8(4);
                }
                break;
            case 3:
                w.U8(5);
                w.U8(0);
                w.U8(12);
                break;
            case 4:
                w.U8(5);
                Player(w);
                Equipment(w, 2);
                w.S("https://profile.example.com/0hA1B2C3D4E5F6");
                w.U8(4);
                break;
            case 5:
                w.U8(3);
                w.U8(1);
                w.U8(14);
                w.U8(52);
                w.U8(6);
                break;
            case 8:
                w.U32(1001);
                w.S("สมชาย");
                w.U8(1);
                w.S("เล่นดีมากครับ");
                w.U8(0);
                break;
            default:
                w.U8(5);
                w.U64(7700);
                break;
        }
    }

    /// <summary>
    /// Pairs (1, 3), (2, 6) and so on, read back by Pairs32 on the bare side.
    /// </summary>
    static void Rooms<T>(T w, int count) where T : struct, IFields
    {
        w.U8(count);
        for (var i = 1; i <= count; i++)
        {
            w.U32(i);
            w.U32(i * 3);
        }
    }

    /// <summary>
    /// Shared by the full table and the player who sits down, so a field added here must be read in
    /// both, on both sides.
    /// </summary>
    static void Player<T>(T w) where T : struct, IFields
    {
        w.S("g2");
        w.U32(1001);
        w.S("player@example.com");
        w.S("สมชาย");
        w.S("ใจดี");
        w.U64(5000);
        w.U8(2);
        w.U8(0);
        w.U8(0);
    }

    static void Equipment<T>(T w, int count) where T : struct, IFields
    {
        w.U8(count);
        for (var i = 1; i <= count; i++)
        {
            w.U16(1000 + i);
            w.U8(i);
        }
    }
}
