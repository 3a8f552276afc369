/*
 * Checks the texts and card choices the client's Helper gives for a hand, with cards numbered from
 * 0 to 51. Most tests pass a fixed hand to a static Helper method; one types the cards of the help
 * tips by the server's rules and asks the scene to find the same tip again. The tests share no
 * state.
 */
using Velmora.Client;
using Velmora.LocalServer;

namespace Velmora.Tests;

public class CardTextTests
{
    [Theory]
    [InlineData(9, "Kข้าวหลามตัด", 0, 49, 30)]
    [InlineData(11, "3ดอกจิก", 1, 4, 8)]
    [InlineData(11, "Aดอกจิก", 44, 48, 0)]
    [InlineData(14, "3โพแดง", 8, 9, 10)]
    [InlineData(14, "Aโพดำ", 0, 1, 3)]
    [InlineData(13, ":โพแดง|Aโพแดง", 46, 50, 2)]
    public void The_deciding_card_has_a_name(int kind, string expected, params int[] cards)
    {
        // A bar in the expected text parts suit and card, so ":โพแดง|Aโพแดง" fills both lines;
        // without it the first line is expected to be empty.
        var (suit, card) = expected.Split('|') is [var s, var c] ? (s, c) : ("", expected);
        Assert.Equal($"{suit}\n{card}คุม", Helper.CardKickerMapper(kind, cards));
    }

    [Theory]
    [InlineData(14, "ป๊อก8 2 เด้ง", 2, 6)]
    [InlineData(4, "4 แต้ม 2 เด้ง", 24, 25)]
    [InlineData(5, "5 แต้ม ", 0, 5, 8)]
    [InlineData(13, "ตอง 5 เด้ง ", 0, 1, 2)]
    public void Pokdeng_names_the_bonus(int kind, string expected, params int[] cards) =>
        Assert.Equal(expected, Helper.CardScoreMapperPokdeng(new() { CardType = kind, Cards = [.. cards] }));

    [Fact]
    public void Kang_picks_the_group_that_is_worth_most()
    {
        // A card divided by four gives its rank, with the ace as 0: 16 is a five, 48 a king, and
        // one more is the next suit.
        const int five = 16, king = 48;
        // The results are positions in the hand, not cards.
        Assert.Equal([2, 3], Helper.SelectCardKang([five, five + 1, king, king + 1], -1));
        Assert.Equal([1, 2], Helper.SelectCardKang([king, five, five + 1], -1));
        Assert.Equal([2, 3], Helper.SelectCardKang([five, five + 1, king, king + 1], 2));
        Assert.Empty(Helper.SelectCardKang([five], 1));
        Assert.Empty(Helper.SelectCardKang([], -1));
        // Ace 1, king 10 and five 5 make 16.
        Assert.Equal("16 แต้ม", Helper.CardScoreMapperKang([0, king, five]));
    }

    [Fact]
    public void Help_shows_cards_that_make_the_hand()
    {
        SceneGameNineK ninek = new();
        SceneGamePokdeng pokdeng = new();
        Assert.All(ninek.Tips, (tip, row) => Assert.Equal(row, ninek.TipFor(new() { CardType = NineKHand.Type(tip.Cards) })));
        Assert.All(pokdeng.Tips, (tip, row) => Assert.Equal(row, pokdeng.TipFor(new() { CardType = PokdengHand.Type(tip.Cards) })));
        Assert.True(KangHand.IsSpecial(new SceneGameKang().Tips[^1].Cards));
    }

    [Fact]
    public void Cards_and_bots_that_do_not_exist_have_no_name()
    {
        Assert.Equal(("Aจิก", "10ดำ", ""), (Helper.CardMapper(0), Helper.CardMapper(39), Helper.CardMapper(52)));
        Assert.Equal(("ใบตอง", "-"), (BotDB.GetBot(1).Name, BotDB.GetBot(9).Name));
        Assert.Null(BotDB.GetIcon(9, true));
    }
}
