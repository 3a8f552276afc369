namespace Velmora.Engine;

/// <summary>
/// A clip of a content bundle. It plays from its file, piece by piece, which is read for each time; short ones are unpacked meanwhile and
/// kept for the next one, those that were played last.
/// </summary>
public sealed class AudioClip
{
    /// <summary>In seconds: one, and all together.</summary>
    const double LongestKept = 3, MostKept = 20;

    static readonly List<AudioClip> Kept = [];

    readonly Func<byte[]> _file;
    Task<Pcm>? _unpacking;

    public AudioClip(string name, Func<byte[]> file)
    {
        (Name, _file) = (name, file);
        var clip = new ClipFile(file());
        (Seconds, Loop) = (clip.Seconds, clip.Loop);
    }

    public string Name { get; }
    public double Seconds { get; }

    /// <summary>Made to begin again at its end without a seam.</summary>
    public bool Loop { get; }

    /// <summary>Ready to play.</summary>
    internal ClipFile Open()
    {
        var clip = new ClipFile(_file());
        clip.Rewind();
        return clip;
    }

    /// <summary>All of it, when that is there. Unpacking takes longer than a frame, so it happens on another thread.</summary>
    internal Pcm? Unpacked
    {
        get
        {
            if (Seconds > LongestKept)
                return null;
            Kept.Remove(this);
            Kept.Add(this);
            while (Kept.Sum(static clip => clip.Seconds) > MostKept)
            {
                Kept[0]._unpacking = null;
                Kept.RemoveAt(0);
            }
            _unpacking ??= Task.Run(() =>
            {
                var (samples, clip) = ClipFile.Decode(_file());
                return new Pcm(samples, clip.Channels);
            });
            return _unpacking.IsCompletedSuccessfully ? _unpacking.Result : null;
        }
    }
}
