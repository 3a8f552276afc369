using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the server's item numbers stand for. Names and descriptions are Thai: whoever shows them translates.</summary>
public static class ItemsDB
{
    const int DefaultItem = 1000, LastGift = 3000;

    public static readonly IReadOnlyList<ItemEntry> db = Read();
    static readonly Dictionary<int, ItemEntry> _Data = db.ToDictionary(static item => item.ID);

    public static bool IsExist(int id) => _Data.ContainsKey(id);

    /// <summary>Something in any case: an unknown gift is the default item, anything else unknown the placeholder 0.</summary>
    public static ItemEntry GetItem(int id) => _Data.GetValueOrDefault(id) ?? _Data[id is >= DefaultItem and <= LastGift ? DefaultItem : 0];

    /// <summary>Something to wear.</summary>
    public static bool IsGift(int id) => GetItem(id).Type == 2;

    public static string GetName(int id) => _Data.GetValueOrDefault(id)?.Name ?? "มีสินค้าใหม่เข้าในร้าน";

    public static Sprite? GetIcon(int id) => _Data.GetValueOrDefault(id) is not { } item ? Resources.Sprite("UI/Item/Other/item_default")
        : item.Icon is "" or "-" ? null
        : Resources.Sprite($"UI/Item/{(item.Type == 2 ? "Equipment" : "Other")}/{item.Icon}");

    static List<ItemEntry> Read()
    {
        using var text = new StreamReader(typeof(ItemsDB).Assembly.GetManifestResourceStream("items.txt")!);
        var items = new List<ItemEntry>();
        while (text.ReadLine() is { } line)
        {
            if (line.StartsWith('#'))
                continue;
            var cells = line.Split(" | ");
            var kind = cells[1].Split(' ');
            items.Add(new()
            {
                ID = int.Parse(cells[0]), Type = int.Parse(kind[0]), SubType = int.Parse(kind[1]), Slot = int.Parse(kind[2]),
                Icon = cells[2], Name = cells[3], Desc = cells[^1],
            });
        }
        return items;
    }
}
