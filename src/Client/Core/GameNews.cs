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

    /// <summary>Begins to load the pages of a feed.</summary>
    public static Action<string>? Fetch { get; set; }

    public void Setup(IEnumerable<string> keys)
    {
        Keys = [.. keys];
        DoUpdate();
    }

    public void DoUpdate() => Unread = Keys.Exists(key => !Preferences.Has(Mark(key)));

    public void DoRead(string key)
    {
        Preferences.Set(Mark(key), 1);
        DoUpdate();
    }

    static string Mark(string page) => ForeignKey.Safe(page);
}
