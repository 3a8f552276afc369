using System.Globalization;

namespace Velmora.Tests.Tour;

/// <summary>A new day: calendar, cards and greeting on the way into the lobby; then a spin that was paid for, and a ticket that wins.</summary>
public sealed class MorningTests
{
    const string Calendar = "UILoginBonus", Cards = "CanvasGameShow", Wheel = "CanvasProgressiveIap", Lotto = "CanvasLottoStock";
    const long Begins = 5_000_000, FirstDay = 500_000, SecondDay = 1_000_000;

    [Fact]
    public void A_new_day_leads_through_all_shows_and_pays_at_each()
    {
        using var player = new Player("morning");
        player.SignIn();
        player.Press($"{Calendar} > Receive", "calendar");
        // On a busy machine it may have come and gone between two looks; so may the wheel's prize.
        player.Until("today's present is shown", () => player.Sees($"{Calendar} > Reward") || !player.Sees(Calendar));
        player.Look();
        player.Photograph("present");
        Has(player, Begins + FirstDay);

        // One card by hand, the others by chance.
        player.Until("the cards can be pulled", () => player.CanPress($"{Cards} > Random"));
        player.Pull($"{Cards} > box", $"{Cards} > 1");
        player.Look();
        player.Photograph("cards");
        player.Press($"{Cards} > Random");
        player.Look();
        player.Photograph("opening");
        player.Until("the offers come", () => player.CanPress($"{Cards} > Home"));
        var home = Begins + FirstDay + Number(player.Text($"{Cards} > Total"));
        player.Press($"{Cards} > Home", "offers");
        Has(player, home);
        player.ArriveInLobby("lobby");
        Assert.Equal(home, player.Chips());

        home = Draw(player, Spin(player, home));
        player.Close();

        // The same day again: only the greeting is in the way.
        player.SignIn();
        player.Until("the lobby stands", () => player.Scene == "Lobby" && player.Sees("HUD > settings"));
        player.Look();
        Assert.False(player.Sees(Calendar) || player.Sees(Cards));
        player.ArriveInLobby("again");
        Assert.Equal(home, player.Chips());

        // And the next morning, without a new program.
        player.Tell("tomorrow");
        player.Press($"{Calendar} > Receive", "second-day");
        Has(player, home + SecondDay);
        player.Close();
    }

    static void Has(Player player, long chips) => player.Until($"there are {chips:n0} chips", () => player.Balance() == chips);

    static long Number(string text) => long.Parse(text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    /// <summary>Money paid in the shop brings a free spin.</summary>
    static long Spin(Player player, long home)
    {
        player.PressInLobby("Foot > shop");
        player.Press("CanvasShop > Page1");
        player.Press("CanvasShop > 2 > Button");
        player.Press("Purchase > OK");
        player.Until("a free spin waits", () => player.Sees("WheelDot > Notify"));
        player.Press("CanvasShop > Close", "spin-waits");
        player.PressInLobby("BtnProgressiveIap");
        player.Press($"{Wheel} > Spin", "wheel");
        player.Look();
        player.Photograph("turning");
        player.Until("the wheel has stopped", () => player.CanPress($"{Wheel} > Accept"));
        player.Look();
        player.Photograph("won");
        var won = Number(player.Text($"{Wheel} > Waiting"));
        player.Press($"{Wheel} > Accept");
        player.Until("the prize is shown", () => player.Sees($"{Wheel} > PopupSection > Chips") || player.Balance() == home + won);
        player.Photograph("accepted");
        Assert.Contains(won, new long[] { 2_000_000, 4_000_000, 6_000_000, 8_000_000, 10_000_000 });
        Has(player, home + won);
        player.Press($"{Wheel} > Close");
        return home + won;
    }

    /// <summary>The ticket's number is drawn.</summary>
    static long Draw(Player player, long home)
    {
        player.Until("the lobby lies open", () => player.CanPress("BtnProgressiveIap"));
        player.Scroll("BtnProgressiveIap", until: "BtnLotto");
        player.Press("BtnLotto");
        player.Press($"{Lotto} > Window > Random", "lotto");
        player.Look();
        player.Press($"{Lotto} > Buy1");
        player.Press($"{Lotto} > Confirm > OK", "ticket");
        Has(player, home - 1_000_000);
        // The disk knows of the ticket before the window does.
        var number = "";
        player.Until("the ticket lies there", () => (number = player.Text($"{Lotto} > Numbers")) != "");
        player.Look();
        player.Photograph("bought");
        player.Tell($"draw {int.Parse(number)}");
        player.Press($"{Lotto} > Numbers > {number}", "drawn");
        player.Press($"{Lotto} > Record > Recieve", "claim");
        Has(player, home + 59_000_000);
        player.Look();
        player.Photograph("received");
        player.Press($"{Lotto} > Close");
        return home + 59_000_000;
    }
}
