namespace Velmora.Client;

/// <summary>An item as the catalogue describes it.</summary>
public sealed record ItemEntry
{
    public int ID;
    public string Name = "", Desc = "", Icon = "";

    /// <summary>1 things to use and packs, 2 equipment and gifts, 3 emotions and tickets, 4 receipts.</summary>
    public int Type;
    public int SubType;

    /// <summary>Where equipment is worn; 1 is the lucky item.</summary>
    public int Slot;
}
