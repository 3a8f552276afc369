using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Shows pictures one after another on the <see cref="Picture"/> beside it, and then takes its node away.</summary>
/// <param name="starts">When each picture comes, in seconds from the beginning.</param>
/// <param name="end">When the node goes; never: it repeats from there.</param>
public sealed class Flipbook(Sprite?[] frames, float[] starts, float end, bool repeats = false) : Component, IUpdate
{
    double _began;

    public Flipbook(Sprite?[] frames, float each, float delay = 0, bool repeats = false)
        : this(frames, [.. frames.Select((_, i) => delay + i * each)], delay + frames.Length * each, repeats) { }

    protected override void Shown()
    {
        _began = Clock.Time;
        Update();
    }

    public void Update()
    {
        var time = (float)(Clock.Time - _began);
        if (time >= end)
        {
            if (!repeats)
            {
                Node.Remove();
                return;
            }
            time %= end;
        }
        Sprite? now = null;
        for (var i = 0; i < frames.Length && time >= starts[i]; i++)
            now = frames[i];
        if (Get<Picture>() is { } picture)
            picture.Sprite = now;
    }
}
