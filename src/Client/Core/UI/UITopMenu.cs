using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The chip and gold counters of the top bar; their plus signs lead to the shop.</summary>
public sealed class UITopMenu : Component
{
    const long LongestInFull = 100_000_000;

    readonly Label _UserChip, _UserGold;

    public UITopMenu(Label chip, Label gold) => (_UserChip, _UserGold) = (chip, gold);

    protected override void Shown()
    {
        UpdateUserChip();
        UpdateUserGold();
        Remote.OnUpdateUserChip += UpdateUserChip;
        Remote.OnUpdateUserGold += UpdateUserGold;
    }

    protected override void Hidden()
    {
        Remote.OnUpdateUserChip -= UpdateUserChip;
        Remote.OnUpdateUserGold -= UpdateUserGold;
    }

    public void UpdateUserChip() => _UserChip.Text = Text(Game.Me.Chip);
    public void UpdateUserGold() => _UserGold.Text = Text(Game.Me.Gold);

    static string Text(long amount) => amount < LongestInFull ? $"{amount:n0}" : Helper.ChipText(amount);

    public void ShopChip()
    {
        Shop.Open?.Invoke(0);
        Qel.FirebaseAT.LogEvent(Helper.CurrentGameToString() + "ChooseRoom_BuyChip");
    }

    public void ShopGold()
    {
        Shop.Open?.Invoke(1);
        Qel.FirebaseAT.LogEvent("shop_open");
    }
}
