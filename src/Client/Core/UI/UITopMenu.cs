/*
 * Shows the chips and gold of Game.Me in two Amount components. It reads them when the bar is
 * shown and when an update method is called, so whoever changes the values has to call that
 * method.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The chip and gold counters of the top bar; their plus signs lead to the shop.</summary>
public sealed class UITopMenu : Component
{
    readonly Amount _UserChip = new(Look.Counter, Game.UpdateUserChip), _UserGold = new(Look.Counter, Game.UpdateUserChip);

    protected override void Shown()
    {
        UpdateUserChip();
        UpdateUserGold();
    }

    protected override void Hidden()
    {
        _UserChip.Forget();
        _UserGold.Forget();
    }

    public void UpdateUserChip() => _UserChip.Show(Game.Me.Chip);
    public void UpdateUserGold() => _UserGold.Show(Game.Me.Gold);

    /// <summary>
    /// Each call puts the same _UserChip into a new node, so one menu has one chip counter to
    /// place.
    /// </summary>
    public Node ChipCounter(Place place) => Counter("Chip", place, Resources.Sprite("UI/chips/chip5"), _UserChip, UIShop.OpenChips);
    public Node GoldCounter(Place place) => Counter("Gold", place, Resources.Sprite("UI/effect/win_coin1"), _UserGold, UIShop.OpenGold);

    /// <summary>
    /// The amount's inset of 46 clears the icon (6 + 36 = 42) and the button (7 + 32 = 39). Whether
    /// the plus works is settled once, when the counter is built.
    /// </summary>
    static Node Counter(string name, Place place, Sprite? icon, Amount amount, Action more) => new(name, place)
    {
        new Panel(Look.Pill),
        new Node("Icon", Place.Left(36, 36, 6)) { new Picture(icon) },
        new Node("Amount", Place.Inset(46, 0, 46, 0)) { amount },
        new Node("More", Place.Right(32, 32, 7)) { new RoundButton(Resources.Icon("plus"), Look.Green, more, 4, rim: 0) { Enabled = UIShop.Exists } },
    };
}
