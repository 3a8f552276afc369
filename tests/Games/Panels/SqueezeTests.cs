/*
 * Tries the panel on which a player uncovers his own cards one by one. Deal puts cards into a
 * running game and opens the panel; the tests then pull or tap covers, and read the count of
 * hidden cards and the flags in the table's player data. Those flags outlive a new showing of the
 * cards, and the panel goes away once no card is covered.
 */
using System.Numerics;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class SqueezeTests : OpenTableTest
{
    /// <summary>
    /// The tutorial is switched off before the panel is asked for, and the flags start with nothing
    /// opened. The 0.6 seconds let the panel come in before a test touches it.
    /// </summary>
    UICardSlider Deal(params int[] cards)
    {
        Storage.GetInstance().LoonCardTutorial = false;
        var table = Play();
        table.GamePlayerData!.Cards = new() { Cards = [.. cards], CardType = 5 };
        table.GamePlayerData.CardShowBackup = new bool[3];
        Assert.True(table.ShowLoonCardUI((UIGamePlayerChildNineK)Scene.Find<UIGamePlayerParent>()!.Seat(Own)!));
        Loop.Pass(0.6);
        return Scene.Find<UICardSlider>()!;
    }

    static Node Card(int number) => Scene.Find($"CanvasLoonCard/Mat/Card{number}")!;

    /// <summary>
    /// The first 12 pixels only start the drag, and the distance counts from there. Measured from
    /// the press, a pull of -98 would be just 86 and leave the cover on.
    /// </summary>
    static void Pull(int card, float x, float y)
    {
        var from = Card(card).ScreenPosition;
        Input.PointerDown(from.X, from.Y);
        Input.PointerMove(from.X + 12, from.Y);
        Input.PointerMove(from.X + 12 + x, from.Y + y);
        Input.PointerUp(from.X + 12 + x, from.Y + y);
        Loop.Frame();
    }

    /// <summary>
    /// Card 1 has the flag at index 0.
    /// </summary>
    bool[] Opened => Game.GetSceneGame<SceneGameNineK>()!.GamePlayerData!.CardShowBackup;

    [Fact]
    public void A_cover_comes_off_when_it_was_pulled_half_a_card_away_or_tapped()
    {
        var panel = Deal(3, 24, 40);
        // One direction is enough: more than 97 sideways or more than 137 up.
        Assert.Equal([false, true, false, true], new[] { new Vector2(97, 0), new(98, 0), new(0, -137), new(0, -138) }.Select(UICardSlider.IsOff));
        Pull(1, -97, 20);
        Assert.Equal((3, false), (panel.HideCount, Opened[0]));
        Loop.Pass(0.4);
        Pull(1, -98, 20);
        Assert.Equal((2, true), (panel.HideCount, Opened[0]));
        Click(Card(1));
        // A card that is already open isn't counted twice.
        Assert.Equal(2, panel.HideCount);
        Click(Card(3));
        Click(Card(2));
        Assert.Equal([true, true, true], Opened);
        Loop.Pass(1);
        Assert.Null(Scene.Find<UICardSlider>());
    }

    [Fact]
    public void The_panel_goes_with_who_stands_up()
    {
        Deal(3, 24, 40);
        Game.GetSceneGame<SceneGameNineK>()!.RecvStand(Own);
        Loop.Frame();
        Assert.Null(Scene.Find<UICardSlider>());
    }

    [Fact]
    public void The_own_turn_goes_on_over_the_squeezed_cards_and_hints_wait()
    {
        var panel = Deal(3, 24, 40);
        Game.GetSceneGame<SceneGameNineK>()!.TableChangeTurn(new() { Seat = Own, Wait_t = 12 });
        Preferences.Set("tutorial", 1);
        UITutorial.Open()!.ShowGame02();
        Loop.Pass(0.5);
        Assert.Null(Scene.Find("CanvasTutorial/Step2"));
        // The fold must get through although the squeezed cards are still shown, and it leaves
        // them open. The hint comes only when they are closed.
        Click("Fold");
        Assert.Equal((PlayOf(1), true), (Sent(), panel.Node.Shown));

        Popups.Here!.Close(panel.Node);
        Loop.Pass(0.5);
        Assert.NotNull(Scene.Find("CanvasTutorial/Step2"));
        Click("Fold");
        Assert.Equal(PlayOf(1), Sent());
    }

    [Fact]
    public void Two_cards_leave_the_third_place_shut()
    {
        var panel = Deal(3, 24);
        Assert.Equal(2, panel.HideCount);
        // There is no third card, so the tap does nothing and its flag stays false. The panel
        // closes after the two real ones.
        Click(Card(3));
        Click(Card(1));
        Click(Card(2));
        Loop.Pass(1);
        Assert.Equal([true, true, false], Opened);
        Assert.Null(Scene.Find<UICardSlider>());
    }

    [Fact]
    public void The_back_key_opens_all_cards_and_opened_ones_stay_open()
    {
        var panel = Deal(3, 24, 40);
        Click(Card(2));
        var table = Game.GetSceneGame<SceneGameNineK>()!;
        panel.ShowCard(table.GamePlayerData!.Cards!, (UIGamePlayerChildNineK)Scene.Find<UIGamePlayerParent>()!.Seat(Own)!);
        // Showing the cards again keeps card 2 open, so two covers are left and not three.
        Assert.Equal(2, panel.HideCount);
        Input.KeyDown(Key.Escape);
        Loop.Frame();
        Assert.Equal([true, true, true], Opened);
        Assert.Null(Scene.Find<UICardSlider>());
    }
}
