/*
 * Feeds plain numbers to the helpers that place, colour and word things at the table, and compares
 * the results exactly, so a changed constant or rounding there shows up here. No server packet or
 * open table is needed. The test of bet steps sets shared static state in Game and puts the former
 * values back at its end.
 */
using System.Numerics;
using Velmora.Client;

namespace Velmora.Tests;

/// <summary>Where things lie on a table, and what piles are made of.</summary>
public class ViewPlaces
{
    /// <summary>
    /// Chips run from small to large within a group: 99 is 2+2+5+20+20+50. In 1,234 the first four
    /// make 34 and the last two, 2 and 10, make the twelve hundreds. Zero and negative amounts give
    /// no chips.
    /// </summary>
    [Theory]
    [InlineData(1234, "2 2 10 20 2 10")]
    [InlineData(99, "2 2 5 20 20 50")]
    [InlineData(100, "1")]
    [InlineData(50, "50")]
    [InlineData(0, "")]
    [InlineData(-5, "")]
    public void Piles_are_made_of_few_chips(long amount, string chips) => Assert.Equal(chips, string.Join(' ', Helper.ChipsOf(amount)));

    /// <summary>
    /// The rows lie on both sides of 120% of the raise, or of the antes where the raise is 0: 119
    /// against 100 shakes by 5, 121 by 10, an equal bet not at all.
    /// </summary>
    [Theory]
    [InlineData(121, 100, 0, 10)]
    [InlineData(119, 100, 0, 5)]
    [InlineData(100, 100, 0, 0)]
    [InlineData(1_201, 0, 1_000, 10)]
    [InlineData(1_100, 0, 1_000, 5)]
    [InlineData(1_000, 0, 1_000, 0)]
    [InlineData(1_000, -1, 0, 0)]
    public void Big_bets_shake_the_table(long chip, long raise, long antes, float by) => Assert.Equal(by, Helper.ShakeOf(chip, raise, antes));

    [Theory]
    [InlineData(-200, -150, 126, 130, 65, 75)]
    [InlineData(0, 300, 1, 160, -65, 10)]
    [InlineData(260, -215, -39, 160, -65, 10)]
    [InlineData(480, 125, -124, -75, -65, -75)]
    [InlineData(-235, 212, 41, -125, 65, -25)]
    public void What_belongs_to_a_seat_lies_towards_the_middle(float x, float y, float chipX, float chipY, float signX, float signY) =>
        Assert.Equal((new Vector2(chipX, chipY), new Vector2(signX, signY)), (CardTableView.ChipPosAt(new(x, y)), new UIGamePlayerParent().DealerPosAt(new(x, y))));

    [Theory]
    [InlineData(8, -132)]
    [InlineData(5, -50)]
    [InlineData(4, 0)]
    [InlineData(3, 50)]
    [InlineData(1, 105)]
    public void The_light_finds_its_place(int place, float angle) => Assert.Equal(angle, UILightTurn.Towards(UIGamePlayerParent.Ring[place]));

    [Fact]
    public void A_turn_goes_from_yellow_to_violet()
    {
        Assert.Equal((251, 255, 42), Parts(1));
        // Parts turns a missing colour into (0, 0, 0), so it would fail the comparison instead of
        // throwing.
        Assert.Equal((255, 103, 28), Parts(0.55f));
        Assert.Equal((246, 0, 253), Parts(0.1001f));
        Assert.Null(TurnRing.ColourAt(0.1f));

        static (int, int, int) Parts(float fill) => TurnRing.ColourAt(fill) is { } c ? (c.Red, c.Green, c.Blue) : default;
    }

    [Fact]
    public void Emotes_point_to_whom_they_hit()
    {
        float From(float x, float y) => MathF.Round(Emotes.Angle(new(x, y), default));
        Assert.Equal((0, 180, -90, 90), (From(0, -100), From(0, 100), From(-100, 0), From(100, 0)));
        Assert.Equal([0, 1, 1, 2, 2, 3, 4, 5, 14, 15, 15], new[] { 15, 16, 18, 19, 20, 21, 24, 25, 34, 35, 40 }.Select(Helper.EmoVIPLevel));
    }

    [Fact]
    public void Bets_grow_in_the_steps_of_the_game()
    {
        var (game, steps) = (Game.CurrentGame, Game.ConstRoomCostCmd);
        (Game.CurrentGame, Game.ConstRoomCostCmd) = (Game.PlayGame.NINEK, [[100, 500, 1_000, 5_000, 10_000]]);
        // 500 stands at index 1, and two steps on is index 3, 5,000. Nine steps from 10,000 stay
        // at the last entry. 700 is not in the row, so its start is 0.
        Assert.Equal((1, 0, 5_000, 10_000, 700), (Helper.RoomTangStart(500), Helper.RoomTangStart(700), Helper.TangMapper(2, 500), Helper.TangMapper(9, 10_000), Helper.TangMapper(1, 700)));
        (Game.CurrentGame, Game.ConstRoomCostCmd) = (game, steps);
    }

    [Theory]
    [InlineData(0, 0, "0")]
    [InlineData(-100, 1_950, "+1,850")]
    [InlineData(-100, -25_000, "-25.10K")]
    public void A_result_has_its_sign(long saved, long bet, string text) => Assert.Equal(text, UILastMatchChild.MoneyOf(saved + bet));

    [Fact]
    public void A_hand_is_named_only_when_it_was_seen()
    {
        // The folded hand does have cards, and still HandText, which throws, must not be called
        // for it.
        CardTable.LastMatchInfo folded = new() { Status = GamePlayer.GamePlayerStatus.FOLD, Cards = new() { CardType = 14, Cards = [1, 2, 3] } }, cut = new();
        Assert.Equal(("หมอบ", "เล่นไม่จบรอบ"), (UILastMatchChild.ScoreOf(folded, HandText), UILastMatchChild.ScoreOf(cut, HandText)));

        static string HandText(Game.CardInfo hand) => throw new InvalidOperationException("nobody has seen it");
    }
}
