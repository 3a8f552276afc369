using YamlDotNet.Core;
using YamlDotNet.Serialization;

namespace Velmora.Client.Qel;

/// <summary>Reads YAML as maps, lists and texts, without any types of its own.</summary>
public static class YamlDataLoader
{
    static readonly IDeserializer _Deserializer = new DeserializerBuilder().Build();

    public static object? Get(string data) => _Deserializer.Deserialize<object>(data);

    /// <summary>None also for a text that is no YAML.</summary>
    public static object? TryGet(string data)
    {
        try
        {
            return Get(data);
        }
        catch (YamlException)
        {
            return null;
        }
    }
}
