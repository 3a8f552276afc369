/*
 * Lets a developer trigger table effects by key. Q pays five sample winners through ChipReward, Z
 * plays an emotion, and C, V, B, N and M show the hand effects of types 10 to 14, where
 * ScoreEffect has one.
 */
using Velmora.Engine;

namespace Velmora.Client;

// What a developer can see at once, without playing for it.
public sealed partial class UIGamePlayerParent : ITableTricks
{
    public void Play(Key key)
    {
        if (key == Key.Q)
            ChipReward([new() { Seat = 1, Chip = 888 }, new() { Seat = 2, Chip = 9_999 }, new() { Seat = 4, Chip = 8_888 }, new() { Seat = 3, Chip = 999_999 }, new() { Seat = 6, Chip = 88_888 }]);
        else if (key == Key.Z)
            PlayEmotion(0, 4, 0);
        else if (Array.IndexOf([Key.C, Key.V, Key.B, Key.N, Key.M], key) is >= 0 and var effect
            && UIGamePlayerChildNineK.ScoreEffect(new() { CardType = 10 + effect, Cards = [1, 2, 3] }) is { } shown)
        {
            Above.Add(shown);
            shown.Remove(3);
        }
    }
}
