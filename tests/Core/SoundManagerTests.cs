/*
 * Checks that the music grows quieter while a voice speaks and comes back afterwards, without
 * audible steps. The voice is started through SoundManager, and the music's volume is noted after
 * each of 120 frames. A silent CountingDevice takes the place of the loudspeaker.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public sealed class SoundManagerTests : ScreenTest
{
    [Fact]
    public void Music_makes_room_for_a_voice_without_a_jump_and_follows_the_settings_meanwhile()
    {
        using var device = new CountingDevice();
        var music = new AudioSource();
        // Has to stand in the scene before Init, which looks after this music's volume.
        Scene.Add(new Node("SoundManager") { music });
        var sounds = new SoundManager();
        sounds.Init();
        Assert.Equal(0.6f, music.Volume);

        Assert.NotNull(sounds.playTalkClip(SoundManager.PlayerTalkType.TALK_P_MALE_RAISE_1, 1, 0));
        var heard = new List<float> { music.Volume };
        for (var frame = 0; frame < 120; frame++)
        {
            Loop.Frame();
            heard.Add(music.Volume);
        }
        // About 4 dB down: 0.6 falls to roughly 0.38. With at most 0.04 a frame that takes six
        // frames or more.
        Assert.InRange(20 * MathF.Log10(heard.Min() / 0.6f), -4.1f, -3.9f);
        Assert.All(heard.Zip(heard.Skip(1)), static two => Assert.InRange(Math.Abs(two.First - two.Second), 0, 0.04f));
        Assert.Equal(0.6f, music.Volume);

        sounds.playDealerTalkClip(SoundManager.DealerTalkType.TALK_D_HELLO_1, false, 1, 0);
        Loop.Pass(0.3);
        sounds.MusicVolume(0);
        Assert.Equal(0, music.Volume);
        Loop.Pass(0.1);
        // Muted while a voice was speaking, the music must not be raised again when its room is
        // given back.
        Assert.Equal(0, music.Volume);
    }
}
