namespace Velmora.Engine;

/// <summary>A clip of a content bundle. Short ones are unpacked once and kept, long ones piece by piece while they play.</summary>
public sealed class AudioClip
{
    const double LongestKept = 8;

    readonly byte[] _file;
    Pcm? _kept;

    public AudioClip(string name, byte[] file)
    {
        (Name, _file) = (name, file);
        var clip = new ClipFile(file);
        (Seconds, Loop) = (clip.Seconds, clip.Loop);
    }

    public string Name { get; }
    public double Seconds { get; }

    /// <summary>Made to begin again at its end without a seam.</summary>
    public bool Loop { get; }

    internal bool Streams => Seconds > LongestKept;

    internal ClipFile Open() => new(_file);

    internal Pcm Unpacked
    {
        get
        {
            if (_kept is null)
            {
                var (samples, clip) = ClipFile.Decode(_file);
                _kept = new(samples, clip.Channels);
            }
            return _kept;
        }
    }
}
