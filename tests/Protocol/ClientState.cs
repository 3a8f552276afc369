using System.Collections;
using System.Reflection;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>
/// Everything that the client knows and its screens were told, as values with the names that lead to them: what the types of
/// the game keep for the run, what is stored, what is written on the screen, and the recorded calls.
/// </summary>
static class ClientState
{
    static readonly FieldInfo[] Kept = typeof(Game).Assembly.GetTypes()
        .Where(t => t.Namespace == "Velmora.Client" && !t.IsGenericTypeDefinition && !t.Name.Contains('<') && !t.IsEnum)
        .SelectMany(t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(f => !f.IsLiteral && IsData(f.FieldType)).ToArray();

    /// <summary>What is being walked through, since some things lead back to themselves.</summary>
    static readonly HashSet<object> Inside = new(ReferenceEqualityComparer.Instance);

    public static List<(string Path, object Value)> Collect()
    {
        var found = new List<(string, object)>();
        foreach (var field in Kept)
            Walk(field.GetValue(null), Plain(field.Name), found);
        foreach (var call in ScreenRecorder.Calls)
            foreach (var (name, value) in call.Arguments)
                Walk(value, call.Name.StartsWith("set_") ? call.Name[4..] : $"{call.Name}.{name}", found);
        foreach (var (name, value) in (Dictionary<string, object>)typeof(Preferences).GetField("_values", BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!)
            found.Add((name, value));
        foreach (var label in Scene.FindAll<Label>())
            found.Add(("on the screen", label.Text));
        return found;
    }

    /// <summary>What each type keeps for the run, as one text.</summary>
    public static Dictionary<string, string> Fields() => Kept.ToDictionary(static f => $"{f.DeclaringType!.FullName!["Velmora.Client.".Length..]}.{Plain(f.Name)}", static f =>
    {
        var found = new List<(string Path, object Value)>();
        Walk(f.GetValue(null), "", found);
        return string.Join(' ', found.Select(static one => one.Value));
    });

    static void Walk(object? value, string path, List<(string, object)> found)
    {
        switch (value)
        {
            case null:
                break;
            case string or bool:
                found.Add((path, value));
                break;
            case DateTime date:
                // Told as seconds from now.
                found.Add((path, date.Year < 2000 ? 0 : Math.Round((date - Clock.Local).TotalSeconds)));
                break;
            case Enum:
                found.Add((path, Convert.ToInt64(value)));
                break;
            case IConvertible:
                found.Add((path, value));
                break;
            // Messages of the test are about the second arena and the boxing ring that is shown: what lands in another one is not found.
            case ChickenArenaData[] or BoxingFieldData[]:
                var looked = value is ChickenArenaData[] ? 1 : 0;
                Walk(((Array)value).Length > looked ? ((Array)value).GetValue(looked) : null, path, found);
                break;
            case IDictionary map:
                foreach (DictionaryEntry entry in map)
                {
                    Walk(entry.Key, path + ".key", found);
                    Walk(entry.Value, entry.Value is string or IConvertible ? path + ".value" : path, found);
                }
                break;
            case IEnumerable list:
                foreach (var entry in list)
                    Walk(entry, path, found);
                break;
            default:
                if (!IsData(value.GetType()) || Inside.Contains(value))
                    break;
                Inside.Add(value);
                foreach (var field in value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
                    if (IsData(field.FieldType))
                        Walk(field.GetValue(value), $"{path}.{Plain(field.Name)}", found);
                Inside.Remove(value);
                break;
        }
    }

    static bool IsData(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(DateTime)
        || (type.IsArray ? IsData(type.GetElementType()!)
            : type.IsGenericType ? type.Namespace!.StartsWith("System") && !typeof(Delegate).IsAssignableFrom(type) && type.GetGenericArguments().All(IsData)
            : type.Namespace == "Velmora.Client" && !typeof(Delegate).IsAssignableFrom(type) && !typeof(Component).IsAssignableFrom(type) && !type.IsInterface);

    /// <summary>The property's name, for the field behind it.</summary>
    static string Plain(string field) => field.StartsWith('<') ? field[1..field.IndexOf('>')] : field;
}
