namespace Velmora.Client;

// What handlers ask of screens that may or may not be open: found by these interfaces, never by their classes.

/// <summary>A card with the own picture, name, level, chips and gold.</summary>
public interface IUserCard
{
    void UserProfile();
    void UpdateImage();
}

/// <summary>The own statistics in the profile.</summary>
public interface IUserStatistics
{
    void UpdateUserInfo();
}

/// <summary>The own items in the profile.</summary>
public interface IInventoryView
{
    void UserInventory();
}

public interface IHotDealWindow
{
    void UpdateDeal();
    void UpdateDeal(int remainPurchase, List<int> purchasedIndex);
}
