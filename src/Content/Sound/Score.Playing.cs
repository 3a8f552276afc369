/*
 * Turns the notes gathered by the score's constructor into a finished stereo sound. Render goes
 * through the tracks, has Strokes split each note into blows, Make sound them and Shape filter
 * them, and Lay adds the result to the dry mix and to a mono send. When all tracks are laid, the
 * send goes through Room.Echo, the echo joins the mix, and filters colour the whole. Tempo, swing,
 * home note and seed must be set before, as all of it reads them.
 */
namespace Velmora.Content;

/// <summary>The playing: every note struck or blown, set in its place, and the room around them.</summary>
partial class Score
{
    /// <summary>The strokes of a percussion track: letter, instrument, Hz, gain, ring.</summary>
    static readonly Dictionary<char, (string Instrument, double Hz, double Gain, double Ring)> _strokes = new()
    {
        ['c'] = ("ching", 2700, 1, 1), ['x'] = ("chap", 2700, 1, 1), ['r'] = ("krap", 1150, 1, 1),
        ['T'] = ("thon", 96, 1.2, 1), ['t'] = ("ting", 310, 0.7, 1), ['p'] = ("slap", 240, 0.7, 1),
        ['R'] = ("ramana", 150, 1, 1), ['o'] = ("taphon", 66, 1.2, 1),
        ['K'] = ("klongkhaek", 165, 1, 1.3), ['k'] = ("klongkhaek", 265, 0.7, 1), ['a'] = ("klongkhaek", 225, 0.6, 0.4),
        ['G'] = ("gong", 98, 1, 1), ['g'] = ("gong", 196, 0.7, 0.5),
        ['B'] = ("kick", 52, 1.2, 1), ['s'] = ("brush", 1, 1, 1), ['h'] = ("shaker", 1, 0.7, 1),
        ['M'] = ("tom", 82, 1.2, 1), ['m'] = ("tom", 123, 1, 0.9), ['Z'] = ("cymbal", 1800, 0.45, 1),
    };

    /// <summary>All that makes one blow differ from another. Length in 1/50 s, 0 when it rings freely; force in tenths.</summary>
    record struct Blow(double Pitch, char Stroke, int Force, int Length, int Hand);

    /// <summary>
    /// Swing bends time inside a beat but leaves whole beats in place: with 0.6, beat 1.25 becomes
    /// 1.3 and 1.5 becomes 1.6, which at tempo 90 is 1.07 s. The tiny addition keeps a beat that
    /// rounding left just below a whole number from being taken for the end of the beat before.
    /// </summary>
    double Seconds(double beats)
    {
        var whole = Math.Floor(beats + 1e-6);
        var rest = beats - whole;
        rest = rest < 0.5 ? rest * 2 * _swing : _swing + (rest - 0.5) * 2 * (1 - _swing);
        return (whole + rest) * 60 / _tempo;
    }

    Sound Render(string? only)
    {
        var length = (int)((_written * 60 / _tempo + _tail) * Sound.Rate);
        var mix = new Sound(2, length, _loop);
        var send = new Sound(1, length, _loop);
        for (var t = 0; t < _tracks.Count; t++)
        {
            var track = _tracks[t];
            if (only != null && track.Name != only)
                continue;
            if (track.Notes.Count == 0)
                throw new FormatException($"track {track.Name} plays nothing");
            // Seeded by the track's place in the list, with skipped tracks counted, so a track
            // played alone gets the same chance as in the full mix.
            var chance = new Chance(_seed + (uint)t * 7919);
            // Here the instrument gets the whole track in one call. The notes already carry their
            // times from the start, so the result is laid at 0.
            if (Blown.All.TryGetValue(track.Instrument, out var blown) && blown.Apart == 0)
            {
                var line = track.Notes.Select(n => new Note(Seconds(n.At), Seconds(n.At + n.Length) - Seconds(n.At), Hz(n.Pitch), n.Force)).ToArray();
                Lay(track, Shape(track, blown.Play(line, _seed + (uint)t)), 0, 1, track.Pan);
                continue;
            }
            // many notes come again and again: each is made once for every small difference
            var made = new Dictionary<Blow, float[]>();
            double[] pans = track.Width == 0 ? [track.Pan] : [track.Pan - track.Width, track.Pan + track.Width];
            // Only where a note's length shapes the sound does it enter the key; elsewhere it is
            // 0, so that long and short notes share one sound.
            var lasting = blown != null || Struck.All.TryGetValue(track.Instrument, out var struck) && struck.Damped;
            foreach (var note in track.Notes)
                foreach (var (at, pitch, force) in Strokes(track, note))
                {
                    var human = Math.Clamp(force + chance.Next() * 0.06, 0.1, 1);
                    for (var side = 0; side < pans.Length; side++)
                    {
                        // Rounding to tenths of force and fiftieths of a second is what lets blows
                        // meet in the dictionary. Hand is 0 or 1 for the first side and 2 or 3 for
                        // the second, so the two sides don't share a sound, and a repeated note
                        // has two variants on each.
                        var blow = new Blow(pitch, note.Stroke, (int)Math.Round(human * 10),
                            lasting ? (int)Math.Round((Seconds(note.At + note.Length) - Seconds(note.At)) * 50) : 0, side * 2 + (int)chance.Between(0, 1.99));
                        if (!made.TryGetValue(blow, out var sound))
                            made[blow] = sound = Shape(track, Make(track, blow));
                        // The kept array is laid again and again, so nothing may write to it after
                        // Shape. Two sides at 0.71 each have about the power of one at 1.
                        Lay(track, sound, at + chance.Next() * track.Loose, pans.Length == 1 ? 1 : 0.71, pans[side]);
                    }
                }
        }
        var echo = Room.Echo(send.Channels[0], _room, _bright, _loop);
        for (var c = 0; c < 2; c++)
            for (var i = 0; i < length; i++)
                mix.Channels[c][i] += 1.7f * echo.Channels[c][i];
        // struck bars and strings crowd the middle: make room there, add warmth below and air above
        mix.Run(0.2, [Filter.Bell(100, 0.6, 2.5), Filter.Bell(900, 0.7, -2.5), Filter.Bell(7000, 0.45, 5), .. _tones.Select(t => Filter.Bell(t.Hz, 0.7, t.Decibels))]);
        return mix;

        void Lay(Track track, float[] sound, double at, double gain, double pan)
        {
            gain *= track.Gain;
            mix.Add(sound, at, gain, pan);
            send.Add(sound, at, gain * track.Room);
            if (track.Echo == 0)
                return;
            // At tempo 90 the repeats come 0.5 s and 1 s after the sound, first left, then right;
            // an echo of 0.3 gives them 0.3 and 0.09 of its gain.
            var beat = 60 / _tempo;
            mix.Add(sound, at + 0.75 * beat, gain * track.Echo, -0.6);
            mix.Add(sound, at + 1.5 * beat, gain * track.Echo * track.Echo, 0.6);
            send.Add(sound, at + 0.75 * beat, gain * track.Echo * track.Room);
        }
    }

    /// <summary>The blows that a note is made of: one, two an octave apart, or a roll of alternating hands that swells.</summary>
    IEnumerable<(double At, double Pitch, double Force)> Strokes(Track track, Played note)
    {
        var at = Seconds(note.At);
        if (!note.Roll)
        {
            yield return (at, note.Pitch, note.Force);
            if (track.Octaves)
                yield return (at + 0.004, note.Pitch - 12, note.Force * 0.8);
            yield break;
        }
        var length = Seconds(note.At + note.Length) - at;
        // About 13.5 blows a second, and at least two: 2 s give 27. The first is struck at 0.85 of
        // the note's force, the rest swell from about 0.42 to 0.64 in the middle and back.
        var count = Math.Max(2, (int)Math.Round(length * 13.5));
        for (var i = 0; i < count; i++)
            yield return (at + i * length / count, track.Octaves && i % 2 == 1 ? note.Pitch - 12 : note.Pitch,
                note.Force * (i == 0 ? 0.85 : 0.42 + 0.22 * Math.Sin(Math.PI * i / count)));
    }

    float[] Make(Track track, Blow blow)
    {
        // The seed comes from the blow itself and not from the running chance, so a blow sounds
        // the same whenever it is made.
        var seed = _seed + (uint)(blow.Pitch * 31 + blow.Stroke * 977 + blow.Force * 7919 + blow.Hand * 104729);
        var (force, seconds) = (blow.Force / 10.0, blow.Length / 50.0);
        if (Blown.All.TryGetValue(track.Instrument, out var blown))
            return blown.Play([new(0, seconds, Hz(blow.Pitch), force)], seed);
        if (track.Instrument == "drums")
        {
            var (instrument, hz, gain, ring) = _strokes.TryGetValue(blow.Stroke, out var s) ? s : throw new FormatException($"no stroke {blow.Stroke}");
            var hit = Struck.All[instrument].Strike(Tuned(hz), force, seed, ring * track.Ring);
            for (var i = 0; i < hit.Length; i++)
                hit[i] *= (float)gain;
            return hit;
        }
        var struck = Struck.All[track.Instrument];
        var sound = struck.Strike(Hz(blow.Pitch), force, seed, track.Ring);
        if (!struck.Damped)
            return sound;
        // the hand comes down on the string
        var (end, fade) = ((int)(seconds * Sound.Rate), Sound.Rate / 16);
        // The range copies, so the cut has its own array. A length of 25 is 0.5 s: the sound stays
        // whole for 24000 samples, then falls to nothing along a cosine over 3000 more. One that
        // has died away before is left as it is.
        var cut = sound[..Math.Min(sound.Length, end + fade)];
        for (var i = end; i < cut.Length; i++)
            cut[i] *= (float)(0.5 + 0.5 * Math.Cos(Math.PI * (i - end) / fade));
        return cut;
    }

    /// <summary>Drums and gongs are tuned to the piece: to its home note or the fifth above, whichever is nearer.</summary>
    double Tuned(double hz)
    {
        // Off gives the shortest way to a note in whichever octave, -6 to 6 semitones. With home
        // at 60, 66 Hz is pitch 36.16; home lies 0.16 below and the fifth 5.16 below, so it
        // becomes 36, or 65.4 Hz.
        var pitch = 69 + 12 * Math.Log2(hz / 440);
        double Off(double note) => Math.IEEERemainder(note - pitch, 12);
        return Hz(pitch + new[] { Off(_home), Off(_home + 7) }.MinBy(Math.Abs));
    }

    /// <summary>
    /// Filters in place and gives back the same array; a limit of 0 leaves its filter out.
    /// </summary>
    static float[] Shape(Track track, float[] sound)
    {
        if (track.Low > 0)
        {
            var filter = Filter.High(track.Low);
            for (var i = 0; i < sound.Length; i++)
                sound[i] = (float)filter.Next(sound[i]);
        }
        if (track.High > 0)
        {
            var filter = Filter.Low(track.High, 0.6);
            for (var i = 0; i < sound.Length; i++)
                sound[i] = (float)filter.Next(sound[i]);
        }
        return sound;
    }
}
