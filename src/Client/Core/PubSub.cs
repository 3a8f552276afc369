using Velmora.Engine;

namespace Velmora.Client.Qel;

public delegate void Subscriber<in T>(T v);

/// <summary>Tells its one subscriber; a new one takes the old one's place.</summary>
public class BasePubSub<T>
{
    public Subscriber<T>? subscriber { get; set; }

    public void Publish(T v) => subscriber?.Invoke(v);
}

/// <summary>A value that tells when it changes.</summary>
public sealed class PubSubValue<T>(T val = default!) : BasePubSub<T>
{
    public T val { get; private set; } = val;

    public void SetValue(T v)
    {
        if (EqualityComparer<T>.Default.Equals(v, val))
            return;
        val = v;
        Publish(v);
    }
}

/// <summary>Tells any number of subscribers when its button is pressed.</summary>
public sealed class PubSubButton(Button button)
{
    public void Subscribe(Subscriber<Button> subscriber) => button.Clicked += () => subscriber(button);
}

public static class NativeButtonExtension
{
    /// <summary>For a node that is a button.</summary>
    public static PubSubButton ToPubSubButton(this Node source) => new(source.Get<Button>()!);
}
