using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Calls that came too early. A receiver that isn't ready, or finds calls waiting under its key, adds its own behind them;
/// once ready, all run in the order in which they came.
/// </summary>
public static class Pending
{
    /// <summary>A call by the receiver's name for it, with the seat that it is about, if any.</summary>
    public sealed record Data(string func, int seat, Action<object> call);

    static readonly Dictionary<string, List<Data>> _Data = [];

    public static bool HasKey(string key) => _Data.ContainsKey(key);
    public static IReadOnlyList<Data> Get(string key) => _Data.TryGetValue(key, out var calls) ? calls : [];
    public static void Clear() => _Data.Clear();

    public static void Add<T>(string key, string func, Action<T> call, int seat = -1) where T : class
    {
        if (!_Data.TryGetValue(key, out var calls))
            _Data[key] = calls = [];
        calls.Add(new(func, seat, target => call((T)target)));
    }

    /// <summary>Forgets calls that have become wrong.</summary>
    public static void Remove(string key, Predicate<Data> wrong)
    {
        if (_Data.TryGetValue(key, out var calls) && calls.RemoveAll(wrong) > 0 && calls.Count == 0)
            _Data.Remove(key);
    }

    /// <summary>
    /// Runs what waits under a key, once. What is added meanwhile waits for the next time, and holds back what comes after it.
    /// </summary>
    public static void Call(string key, object? target)
    {
        if (target is null)
            Log.Error("Pending.Call() obj == null");
        if (!_Data.Remove(key, out var calls) || target is null)
            return;
        foreach (var one in calls)
        {
            try
            {
                one.call(target);
            }
            catch (Exception e)
            {
                Loop.Fault($"Pending.Exe() exception: {one.func}", e);
            }
        }
    }
}
