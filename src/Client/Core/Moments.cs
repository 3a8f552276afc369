using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Moments in the preferences. One that nobody can read counts as absent.</summary>
public static class Moments
{
    public static void Keep(string key, DateTime moment) => Preferences.Set(key, moment.ToBinary().ToString(CultureInfo.InvariantCulture));

    public static DateTime? Of(string key)
    {
        if (!long.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var stored))
            return null;
        try
        {
            return DateTime.FromBinary(stored);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    /// <summary>For something that has happened: it can't lie ahead.</summary>
    public static DateTime? Past(string key) => Of(key) is { } moment && moment <= Clock.Local ? moment : null;
}
