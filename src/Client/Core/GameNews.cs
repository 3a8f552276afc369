using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Which news pages the player has opened already. The marks are kept between runs.</summary>
public sealed class GameNews
{
    /// <summary>The news pages have finished loading.</summary>
    public bool NewsReady;

    /// <summary>At least one page was never opened.</summary>
    public bool Unread;

    public List<string> Keys = [];

    public void Setup(IEnumerable<string> keys)
    {
        Keys = [.. keys];
        DoUpdate();
    }

    public void DoUpdate() => Unread = Keys.Exists(static key => !IsRead(key));

    public void DoRead(string key)
    {
        MarkRead(key);
        DoUpdate();
    }

    public static bool IsRead(string page) => Preferences.Has(ForeignKey.Safe(page));

    /// <summary>The mark takes no place that something else has.</summary>
    public static void MarkRead(string page)
    {
        if (!IsRead(page))
            Preferences.Set(ForeignKey.Safe(page), 1);
    }
}
