using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>
/// Two friends at one table, one of them holds the bank. Whatever they give each other, and however little the king has: what one of them
/// wins from the other is theirs already, and the house is no source of chips.
/// </summary>
public class KingRounds : TableRounds<TableRoom>
{
    const long Bet = 1_000_000;

    static DiceRoom Board(PlayGame game, string script = "") =>
        new(101, _contents.Table(game, 0), _contents, new Random(7), game == PlayGame.HILO ? DiceRules.Hilo : DiceRules.TaoPuPla) { KeepsKing = false, Script = new Script(script, game) };

    static Player Friend(TableRoom room, int place, long stack, long balance = 0)
    {
        var player = new Player { UserID = 100 + place, Chip = stack + balance, Link = static (message, values) => Packer.Pack(Messages.Named(message), values) };
        room.Enter(player, autoSit: false);
        room.Take(place, player, stack);
        return player;
    }

    static long Chips(params Player[] players) => players.Sum(static player => player.Chip + player.ChipAtTable + player.ChipInGame);

    /// <summary>After every roll there is, the king has won or lost the same share of the bank's result, and both together have lost.</summary>
    [Theory]
    [InlineData(PlayGame.HILO, 9, 5)]
    [InlineData(PlayGame.HILO, 2, 6)]
    [InlineData(PlayGame.HILO, 0, 1)]
    [InlineData(PlayGame.TAOPUPLA, 6, 5)]
    [InlineData(PlayGame.TAOPUPLA, 0, 3)]
    public void AKingHoldsWhatHeCouldPayAtTheWorstRoll(PlayGame game, int field, int factor)
    {
        var won = 0L;
        foreach (var dice in from a in Enumerable.Range(1, 6) from b in Enumerable.Range(1, 6) from c in Enumerable.Range(1, 6) select $"{a} {b} {c}")
        {
            var room = Board(game, $"{game}\ndice {dice}".ToLowerInvariant());
            var king = Friend(room, 0, Bet * factor / 4);
            var challenger = Friend(room, 1, 10 * Bet);
            room.Clock.Advance(5);
            room.Play(challenger, "CS_PLAYER_PLAY", new Fields(("cmd", (long)field), ("chip", Bet)));
            room.Clock.Advance(16);
            var lost = 10 * Bet - Chips(challenger);
            Assert.Equal((lost / 4, lost - lost / 4), (Chips(king) - Bet * factor / 4, room.House));
            won -= room.House;
        }
        Assert.True(won < 0);
    }

    /// <summary>The king gives away what he has won, so that there is little to lose for him.</summary>
    [Theory]
    [InlineData(PlayGame.HILO, 9)]
    [InlineData(PlayGame.TAOPUPLA, 6)]
    public void ManyRoundsOfDiceBringTwoFriendsNothing(PlayGame game, int field)
    {
        var room = Board(game);
        var random = new Random(5);
        var king = Friend(room, 2, 100_000, balance: 100_000 * Bet);
        var challenger = Friend(room, 1, 100 * Bet, balance: 2_000 * Bet);
        var began = Chips(king, challenger);
        for (var second = 0; second < 60_000; second++)
        {
            room.Clock.Advance(1);
            for (var gifts = 0; gifts < 50 && king.ChipAtTable > 100_000; gifts++)
                room.Give(king, 4, 1);
            room.Give(challenger, random.Next(5), 0);
            if (room.SeatOf(king) == null)
                room.Sit(king, -1, 100_000, topUp: true);
            room.Play(king, "CS_PLAYER_KING_REGISTER", []);
            if (second % 10 == 0)
                room.Play(challenger, "CS_PLAYER_PLAY", new Fields(("cmd", (long)field), ("chip", Bet)));
            Assert.Equal(began, Chips(king, challenger) + room.House);
        }
        Assert.InRange(room.Games, 1_500, 2_500);
        Assert.True(room.House > 0);
    }

    /// <summary>
    /// Each deal is played twice, with the hands exchanged, so that luck is none. The king knows all cards: he tries to lose, and his friend goes
    /// when he has lost.
    /// </summary>
    [Theory]
    [InlineData(500, 1_000, 1_000)]
    [InlineData(500, 50_000, 5_000)]
    [InlineData(7_000, 3_000, 2_000)]
    [InlineData(50_000, 1_000, 1_000)]
    [InlineData(50_000, 50_000, 5_000)]
    public void PokdengBringsTwoFriendsNothing(long kings, long challengers, long bet)
    {
        var random = new Random(3);
        for (var deal = 0; deal < 150; deal++)
        {
            var cards = Enumerable.Range(0, 52).OrderBy(_ => random.Next()).Take(6).ToArray();
            Assert.InRange(Won(cards[..3], cards[3..]) + Won(cards[3..], cards[..3]), long.MinValue, 0);
        }

        long Won(int[] own, int[] banks)
        {
            var room = new Pokdeng(101, _contents.Table(PlayGame.POKDENG, 1), _contents, new Random(7)) { KeepsKing = false, Script = new Script($"pokdeng\n4 {Names(own)}\n9 {Names(banks)}", PlayGame.POKDENG) };
            var king = Friend(room, 9, kings, balance: 100_000);
            var challenger = Friend(room, 4, challengers, balance: 100_000);
            var began = Chips(king, challenger);
            while (room.Games < 2 && room.House == 0)
            {
                room.Clock.Advance(0.25);
                room.Give(king, 4, 4);
                Play(room, challenger, 0, bet);
                if (room.Turn?.Player == challenger)
                    Play(room, challenger, PokdengHand.Draws(own[..2]) ? 1 : 2);
                else if (room.Turn?.Player == king)
                    Play(room, king, PokdengHand.Draws(banks[..2]) ? 2 : 1);
                else if (room.SeatOf(challenger) is PokdengSeat { Cards.Length: > 0 } seat && Final(own, banks).SequenceEqual(seat.Cards)
                    && room.SeatOf(king) is PokdengSeat bank && Final(banks, own).SequenceEqual(bank.Cards) && PokdengHand.Type(seat.Cards) < PokdengHand.Type(bank.Cards))
                    room.Stand(challenger);
            }
            Assert.Equal(began, Chips(king, challenger) + room.House);
            return -room.House;
        }

        static int[] Final(int[] cards, int[] others) => PokdengHand.IsPok(cards[..2]) || PokdengHand.IsPok(others[..2]) || !PokdengHand.Draws(cards[..2]) ? cards[..2] : cards;
        static string Names(int[] cards) => string.Join(' ', cards.Select(static card => new[] { "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K" }[card / 4] + "cdhs"[card % 4]));
        static void Play(TableRoom room, Player player, int command, long chips = 0) => room.Play(player, "CS_PLAYER_PLAY", new Fields(("cmd", (long)command), ("chip", chips)));
    }
}
