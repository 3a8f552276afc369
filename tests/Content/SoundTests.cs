/*
 * Measures the built clips for presence, loudness, loop seams, length and pitch, and checks that
 * the builder makes only what changed. BuiltSounds reads and decodes the clips once, and xUnit
 * hands that one instance to the tests of SoundTests as a class fixture, so they must leave the
 * samples as they are. SoundBuilderTests does without it and builds three tiny recipes in a
 * temporary folder.
 */
using Velmora.Client;
using Velmora.Content;
using Velmora.Engine;
using AssetKind = Velmora.Engine.AssetKind;

namespace Velmora.Tests;

/// <summary>Every clip out of the bundles that were built beside the tests, as a player hears it.</summary>
public sealed class BuiltSounds
{
    public sealed record Clip(string Bundle, string Name, short[] Samples, ClipFile File)
    {
        public override string ToString() => $"{Bundle}/{Name}";
        /// <summary>
        /// Worked out once when the clip is made, inside the parallel decoding, and then shared by
        /// the tests.
        /// </summary>
        public float[][] Channels { get; } = Split(Samples, File.Channels);
    }

    /// <summary>
    /// The bytes are read bundle by bundle and put into an array before the using closes the file;
    /// a lazy query would read from a closed one. Only the decoding runs in parallel. That does not
    /// keep the order, so tests must find clips by name and not by position.
    /// </summary>
    public Clip[] Clips { get; } = [.. SoundBuilder.Bundles.SelectMany(static bundle =>
    {
        using var file = new BundleFile(Path.Combine(AppContext.BaseDirectory, "bundles", "android", bundle));
        return file.Names(AssetKind.Sound).Select(name => (Bundle: bundle, Name: name, Bytes: file.Read(AssetKind.Sound, name)!)).ToArray();
    }).AsParallel().Select(static clip =>
    {
        var (samples, file) = ClipFile.Decode(clip.Bytes);
        return new Clip(clip.Bundle, clip.Name, samples, file);
    })];

    /// <summary>
    /// Samples of the channels lie interleaved: with two channels, sample 3 of channel 1 is at 3 *
    /// 2 + 1 = 7. Dividing by 32768 brings them into the range from -1 to just below 1.
    /// </summary>
    static float[][] Split(short[] samples, int count)
    {
        var channels = new float[count][];
        for (var c = 0; c < count; c++)
        {
            channels[c] = new float[samples.Length / count];
            for (var i = 0; i < channels[c].Length; i++)
                channels[c][i] = samples[i * count + c] / 32768f;
        }
        return channels;
    }
}

public class SoundTests(BuiltSounds sounds) : IClassFixture<BuiltSounds>
{
    [Fact]
    public void Every_clip_that_the_game_plays_is_there()
    {
        // Finds quoted names directly after playAudioClip( or getSound(, and those further along a
        // line with "clip.Name is", where several may follow one another. The closing quote must
        // come right after the word, so text with other characters in it is passed over.
        var named = Repository.Names("""(?<=\b(?:playAudioClip|getSound)\(|clip\.Name is .*)"(\w+)(?=")""").Select(static name => ("sound", name));
        // Except leaves the wanted pairs of bundle and name that have no clip, and a failure lists
        // them.
        Assert.Empty(SoundManager.Sounds.Concat(SoundManager.PlayerTalks).Concat(SoundManager.DealerTalks).Concat(named).Except(sounds.Clips.Select(c => (c.Bundle, c.Name))));
    }

    [Fact]
    public void Clips_are_as_loud_as_others_of_their_kind()
    {
        var measured = sounds.Clips.AsParallel().Select(c =>
        {
            var (group, window, _) = Mastering.GroupOf(c.Name);
            var channels = c.Channels;
            // The peak is the greatest sample of any channel in decibels below full scale: 1.0
            // gives 0 dB, and the limit of -1 dB is about 0.89.
            return (Clip: c, Group: group, Peak: 20 * Math.Log10(channels.Max(s => s.Max(Math.Abs))), Loud: Mastering.Loudness(channels, window));
        }).ToArray();
        Assert.Empty(measured.Where(m => m.Peak > -1).Select(m => $"{m.Clip} peaks at {m.Peak:0.0} dB"));
        // Within a group the loudest and the quietest clip may lie 2 dB apart. The message names
        // both, since either may be the one to change.
        Assert.Empty(measured.GroupBy(m => m.Group).Where(g => g.Max(m => m.Loud) - g.Min(m => m.Loud) > 2)
            .Select(g => $"{g.Key}: {g.MinBy(m => m.Loud).Clip} {g.Min(m => m.Loud):0.0} dB, {g.MaxBy(m => m.Loud).Clip} {g.Max(m => m.Loud):0.0} dB"));
    }

    [Fact]
    public void Loops_close_without_a_jump()
    {
        string[] loops = ["bgm_lobby", "bgm_room", "bgm_title", "bgm_bonus", "bgm_room_league", "bgm_battle_music_1", "chip_stack", "card_swipe",
            "dice_shaking_edited", "crowd_ambient", "show_lotto_roll", "sfx_cheer_0_crowd_ambience", "sfx_cheer_9_crowd_ambience"];
        // The list must match exactly, so a new looping clip has to be added here, and one that
        // loses its loop flag is noticed.
        Assert.Equal(loops.Order(), sounds.Clips.Where(c => c.File.Loop).Select(c => c.Name).Order());
        foreach (var clip in sounds.Clips.Where(c => c.File.Loop))
            foreach (var channel in clip.Channels)
            {
                // how far each sample is from where the two before it were heading: at the seam as anywhere near it
                float At(int i) => channel[(i + channel.Length) % channel.Length];
                // Zero on a straight line: 1, 2, 3 gives 3 - 4 + 1 = 0, while 1, 2, 5 gives 2. At
                // wraps around, so index -1 is the last sample of the clip.
                float Kink(int i) => Math.Abs(At(i) - 2 * At(i - 1) + At(i - 2));
                // Looks at 2400 samples on either side of the seam and leaves out -1 to 3, so that
                // a click at the seam cannot raise the measure it is held against.
                var near = Enumerable.Range(-2400, 4800).Where(i => i is < -1 or > 3).Max(Kink);
                // Kink(0) and Kink(1) are the ones that mix samples from both ends. The fixed
                // 0.0005, some 16 steps of a 16-bit sample, keeps near silence from failing over
                // rounding.
                Assert.True(Math.Max(Kink(0), Kink(1)) <= near * 1.2f + 0.0005f, $"{clip}: {Math.Max(Kink(0), Kink(1))} at the seam, {near} around it");
            }
    }

    /// <summary>
    /// The names are prefixes, and a clip must fit each row that it matches: a "cmd-check" clip is
    /// also held to the wider "cmd-" range, and "bgm_room_league" to that of "bgm_room". Lengths
    /// are in seconds.
    /// </summary>
    [Theory]
    [InlineData("btn_", 0.03, 0.35)]
    [InlineData("ui_transition", 0.2, 0.6)]
    [InlineData("card_gable", 0.03, 0.2)] // one card every 0.1 s
    [InlineData("card_shuffle", 0.7, 1)] // the deal goes on after a second
    [InlineData("card_open", 0.05, 0.4)]
    [InlineData("chip_step_", 0.02, 0.5)]
    [InlineData("chip_move", 1.3, 1.6)] // a count-up
    [InlineData("seat_won", 1.5, 3)] // the winner's rays
    [InlineData("sfx_bellring", 1.5, 3)] // the bell's animation
    [InlineData("sfx_openning_boxing", 7, 8)] // the introduction
    [InlineData("emote_", 0.2, 1.6)]
    [InlineData("arena_flap", 0.1, 0.28)] // wings beat again after that
    [InlineData("arena_crow", 1.3, 1.9)]
    [InlineData("cheer_", 1.5, 2.5)] // the next blow may come after two seconds
    [InlineData("show_wheel_tick", 0.01, 0.05)] // thirty pegs a second
    [InlineData("bgm_title_jingle", 3, 7)]
    [InlineData("bgm_bonus_reward", 2, 5)]
    [InlineData("bgm_lobby", 60, 150)]
    [InlineData("bgm_room", 60, 260)]
    [InlineData("bgm_battle", 60, 150)]
    [InlineData("cmd-", 0.4, 2.8)]
    [InlineData("cmd-check", 0.4, 0.75)] // said hundreds of times an hour
    public void Lengths_fit_what_happens_on_the_screen(string name, double shortest, double longest) =>
        Assert.All(sounds.Clips.Where(c => c.Name.StartsWith(name)), c => Assert.InRange(c.File.Seconds, shortest, longest));

    [Fact]
    public void Voices_can_be_told_apart()
    {
        var voices = sounds.Clips.Where(c => c.Bundle.StartsWith("voice_")).AsParallel().ToDictionary(c => c, c => Pitches(c.Samples));
        // Cutting two characters makes "cmd-call-1" and "cmd-call-2" the same line of one bundle.
        // Comparing the last character takes each pair once and no clip with itself.
        foreach (var line in voices.GroupBy(v => (v.Key.Bundle, v.Key.Name[..^2])))
            foreach (var (a, b) in line.SelectMany(a => line.Where(b => a.Key.Name[^1] < b.Key.Name[^1]).Select(b => (a, b))))
            {
                // both curves over the same stretch, in semitones
                var apart = Enumerable.Range(0, 20).Average(i => Math.Abs(a.Value[i * a.Value.Length / 20] - b.Value[i * b.Value.Length / 20]));
                Assert.True(apart > 1, $"{a.Key} and {b.Key} are only {apart:0.0} semitones apart");
            }
        // Averages the clips' own averages, so a long clip weighs no more than a short one. The
        // dealer has to lie between the male and the female voice.
        double Middle(string bundle) => voices.Where(v => v.Key.Bundle == bundle).Average(v => v.Value.Average());
        Assert.True(Middle("voice_dealer") - Middle("voice_male") > 4);
        Assert.True(Middle("voice_female") - Middle("voice_dealer") > 3);
    }

    /// <summary>The pitch every 25 ms where there is one, in semitones: the delay at which the sound is most like itself.</summary>
    static double[] Pitches(short[] samples)
    {
        // Every fourth step of 48,000 samples a second leaves 12,000. Delays of 24 to 189 then
        // stand for 500 down to about 63 Hz, and a window of 400 for 33 ms.
        const int rate = 12000, window = 400, shortest = 24, longest = 190;
        // Averages four neighbours instead of picking one of them, which dampens high tones that
        // would otherwise fold down into the range searched. Up to three samples at the end are
        // dropped.
        var sound = Enumerable.Range(0, samples.Length / 4).Select(i => (samples[4 * i] + samples[4 * i + 1] + samples[4 * i + 2] + samples[4 * i + 3]) / 4f).ToArray();
        var pitches = new List<double>();
        var like = new double[longest];
        // The bound keeps i + delay inside the sound. A clip with no more than 590 reduced samples
        // therefore gives no pitch at all.
        for (var at = 0; at + window + longest < sound.Length; at += rate / 40)
        {
            for (var delay = shortest; delay < longest; delay++)
            {
                // The two sums of squares start at 1, so silence cannot lead to a division by
                // zero.
                float both = 0, one = 1, other = 1;
                for (var i = at; i < at + window; i++)
                {
                    both += sound[i] * sound[i + delay];
                    one += sound[i] * sound[i];
                    other += sound[i + delay] * sound[i + delay];
                }
                // Dividing by the strength of both stretches makes the result independent of
                // loudness, with 1 for an exact repeat. A window whose root mean square is below
                // about 300 counts as silent and gets 0.
                like[delay] = one < 300f * 300 * window ? 0 : both / Math.Sqrt((double)one * other);
            }
            // a sound is also like itself after two turns: the first good delay counts
            var best = like.Max();
            // At 200 Hz the sound repeats after 60 samples and again after 120 and 180; going
            // upwards and stopping at the first peak within 7% of the best gives 60. A best of 0.6
            // or less means no clear pitch, and the window adds nothing. The bounds leave a
            // neighbour on both sides of d.
            for (var d = shortest + 1; best > 0.6 && d < longest - 1; d++)
                if (like[d] > best * 0.93 && like[d] >= like[d - 1] && like[d] >= like[d + 1])
                {
                    // Semitones above 1 Hz. Only differences are used, and 12 of them are an
                    // octave.
                    pitches.Add(12 * Math.Log2((double)rate / d));
                    break;
                }
        }
        return [.. pitches];
    }

    [Fact]
    public void Music_can_be_read_piece_by_piece_and_never_ends()
    {
        // One of the looping clips. Read carries on where the last call stopped, so the pieces
        // must be taken in order.
        var clip = sounds.Clips.First(c => c.Name == "chip_stack");
        // Two full rounds and 100 samples more, so the reading has to pass the seam twice. Each
        // call must fill the whole span, also where the clip starts over.
        var piece = new short[clip.Samples.Length * 2 + 100];
        for (var at = 0; at < piece.Length; at += 777)
            Assert.Equal(Math.Min(777, piece.Length - at), clip.File.Read(piece.AsSpan(at, Math.Min(777, piece.Length - at))));
        Assert.Equal([.. clip.Samples, .. clip.Samples, .. clip.Samples[..100]], piece);
    }
}

public class SoundBuilderTests
{
    [Fact]
    public void Only_what_changed_is_made_again()
    {
        var folder = Directory.CreateTempSubdirectory("sounds").FullName;
        try
        {
            var recipes = Directory.CreateDirectory(Path.Combine(folder, "voice_male")).FullName;
            foreach (var name in new[] { "cmd-call-1", "cmd-call-2", "cmd-raise-3" })
                File.WriteAllText(Path.Combine(recipes, name + ".txt"), "speaker male\nsay a:mid");
            // Gives the path of the made file for each recipe name.
            Dictionary<string, string> Build() => SoundBuilder.Build(folder, Path.Combine(folder, "made"), ["voice_male"]).ToDictionary(f => f.Key.Name, f => f.Value);

            var first = Build();
            // Marks the files with an old time. One that is made again gets the present time and
            // stands out.
            foreach (var file in first.Values)
                File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
            File.WriteAllText(Path.Combine(recipes, "cmd-call-2.txt"), "speaker male\nsay a:high");
            var second = Build();
            Assert.Equal(["cmd-call-2"], second.Where(f => File.GetLastWriteTimeUtc(f.Value) != DateTime.UnixEpoch).Select(f => f.Key));
            Assert.True(File.Exists(first["cmd-call-2"]));    // another clone may still want it

            // The same name and recipe must give the same bytes outside the folder build too;
            // reusing made files rests on that.
            var again = SoundBuilder.Make("cmd-call-1", "speaker male\nsay a:mid");
            Assert.Equal(File.ReadAllBytes(first["cmd-call-1"]), again);
            // A clip that lacks its last 40 bytes must be refused, not decoded as a shorter one.
            Assert.Throws<InvalidDataException>(() => ClipFile.Decode(again[..^40]));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
