using System.Text.RegularExpressions;
using YamlDotNet.Core;
using YamlDotNet.Core.Events;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Velmora.LocalServer;

/// <summary>Reads the files that people edit. A slip in one is an IOException that says where it is.</summary>
static class Yaml
{
    static readonly IDeserializer _reader = new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance)
        .WithNodeDeserializer(new NoSlips(), place => place.OnTop()).Build();

    public static T Read<T>(string text, string file) where T : new()
    {
        try
        {
            return _reader.Deserialize<T?>(text) ?? new T();
        }
        catch (YamlException fault)
        {
            throw new IOException($"{file}, line {fault.Start.Line}: {(fault.InnerException ?? fault).Message}", fault);
        }
    }

    /// <summary>The last line with this key, or with one of several: "ports|web_port".</summary>
    public static int LineOf(string key, string text) => Array.FindLastIndex(text.Split('\n'), line => Regex.IsMatch(line, $@"^[^#]*\b({key})\W*:")) + 1;

    /// <summary>Of a file that the client reads, too.</summary>
    public static T ReadPart<T>(string name)
    {
        using var text = new StreamReader(typeof(Yaml).Assembly.GetManifestResourceStream(name)!);
        return new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).IgnoreUnmatchedProperties().Build().Deserialize<T>(text);
    }

    /// <summary>What stands in the file replaces those parts of the whole, each part as one.</summary>
    public static T ReadOver<T>(T whole, string text, string file) where T : new()
    {
        var given = Read<Dictionary<string, object>>(text, file);
        var changed = Read<T>(text, file);
        foreach (var property in typeof(T).GetProperties().Where(property => given.ContainsKey(UnderscoredNamingConvention.Instance.Apply(property.Name))))
            property.SetValue(whole, property.GetValue(changed));
        return whole;
    }

    /// <summary>What has only its key written would be null, or 0. And nothing that is counted here can be below 0.</summary>
    sealed class NoSlips : INodeDeserializer
    {
        public bool Deserialize(IParser parser, Type expected, Func<IParser, Type, object?> nested, out object? value, ObjectDeserializer root)
        {
            value = null;
            if (!parser.Accept<Scalar>(out var scalar) || expected == typeof(object) || Nullable.GetUnderlyingType(expected) != null)
                return false;
            var isSingle = expected.IsValueType || expected == typeof(string);
            if (!isSingle || scalar is { Style: ScalarStyle.Plain, Value: "" })
                throw new YamlException(scalar.Start, scalar.End, "more belongs here");
            if (Type.GetTypeCode(expected) is TypeCode.Int32 or TypeCode.Int64 or TypeCode.Decimal && scalar.Value.StartsWith('-'))
                throw new YamlException(scalar.Start, scalar.End, "this can't be below 0");
            return false;
        }
    }
}
