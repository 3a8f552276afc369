using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The parts that chickens are put together from, each list in the order in which messages number it.</summary>
public sealed class ChickenComponentList
{
    static ChickenComponentList? _Instance;

    readonly Dictionary<string, string[]> _parts = BundleList.Read("chicken_component");

    public static ChickenComponentList GetInstance() => _Instance ??= new();

    /// <summary>A cock from the breast up.</summary>
    public static Bust Bust => new(Motions.Cocks, "ready",
        ["wing_left", "wing_right", "tail", "body_down", "thigh_left", "shank_left", "foot_left", "thigh_right", "shank_right", "foot_right", "band"], 88, 256, 0.74f);

    /// <summary>The first one for a number beyond the list.</summary>
    string? Part(string list, int index) =>
        _parts.GetValueOrDefault(list) is not { Length: > 0 } names ? null : names[(uint)index < (uint)names.Length ? index : 0];

    /// <summary>Gives a figure the looks that the server has chosen; before they came, the first ones.</summary>
    public void Dress(Figure figure, ChickenComponent looks)
    {
        Wear("head", Part("heads", looks.Head));
        Wear("body_up", Part("body_ups", looks.Body));
        Wear("body_down", Part("body_downs", looks.BodyDown));
        Wear("wing_left", Part("wings", looks.Wing));
        Wear("wing_right", Part("wings", looks.Wing));
        Wear("tail", Part("tails", looks.Tail));
        var pair = Exists("leg_lefts", looks.LegLeft) && Exists("leg_rights", looks.LegRight);
        WearLeg("left", Part("leg_lefts", pair ? looks.LegLeft : 0));
        WearLeg("right", Part("leg_rights", pair ? looks.LegRight : 0));
        var size = looks.Scale > 0 ? looks.Scale / 1000 : 1;
        figure.Node.Scale = new(figure.Node.Scale.X < 0 ? -size : size, size);

        void Wear(string part, string? picture) => figure.Wear(part, picture ?? "");

        // The list names the thigh; shank and foot lie beside it.
        void WearLeg(string side, string? thigh)
        {
            var breed = thigh?.Split('/')[0];
            foreach (var piece in new[] { "thigh", "shank", "foot" })
                Wear($"{piece}_{side}", $"{breed}/{piece}_{side}");
        }
    }

    /// <summary>The same bird in a round picture, as much of it as that has room for.</summary>
    public void Portray(FighterFace face, ChickenComponent looks)
    {
        face.Figure.Wear("head", Part("heads", looks.Head) ?? "");
        face.Figure.Wear("body_up", Part("body_ups", looks.Body) ?? "");
        face.Take();
    }

    bool Exists(string list, int index) => _parts.GetValueOrDefault(list) is { } names && (uint)index < (uint)names.Length;
}

/// <summary>The list with which a content bundle numbers its assets.</summary>
static class BundleList
{
    /// <summary>Lists by name. Where a name stands twice, the last one counts; a bare list has no name.</summary>
    public static Dictionary<string, string[]> Read(string bundle)
    {
        var lists = new Dictionary<string, string[]>();
        if (Game._BundleLoader?.Load<string>(bundle, "list") is not { } text)
            return lists;
        using var json = JsonDocument.Parse(text);
        foreach (var entry in json.RootElement.EnumerateArray())
            if (entry.ValueKind == JsonValueKind.Object)
                foreach (var list in entry.EnumerateObject())
                    lists[list.Name] = [.. list.Value.EnumerateArray().Select(static name => name.GetString()!)];
        if (lists.Count == 0)
            lists[""] = [.. json.RootElement.EnumerateArray().Select(static name => name.GetString()!)];
        return lists;
    }
}
