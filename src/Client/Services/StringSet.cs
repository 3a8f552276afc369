namespace Velmora.Client.Qel;

/// <summary>Texts without duplicates that are stored as one.</summary>
public sealed class StringSet
{
    readonly HashSet<string> set = [];

    public void Add(string key) => set.Add(key);
    public void Clear() => set.Clear();
    public string Save() => Serialize.Encode(set.ToArray(), compression: true);
}
