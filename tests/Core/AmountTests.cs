/*
 * Checks that an Amount hidden while counting from 1000 to 2000 shows 2000 after it comes back.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class AmountTests : ScreenTest
{
    [Fact]
    public void A_balance_that_is_hidden_while_it_counts_is_right_when_it_comes_back()
    {
        var balance = new Amount(Look.Text(20), static amount => $"{amount}");
        var window = Scene.Add(new Node("Window") { balance });
        balance.Show(1000);
        balance.Show(2000);
        Loop.Pass(0.1);
        window.Active = false;
        Loop.Pass(1);
        window.Active = true;
        // Asks for the number it was already heading for, which must not leave a half-counted text
        // standing.
        balance.Show(2000);
        Loop.Pass(1);
        Assert.Equal("2000", balance.Text.Text);
    }
}
