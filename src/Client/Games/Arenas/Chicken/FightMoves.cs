using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the numbers of a move choose: the attack of either side, and the effect of its blow.</summary>
public static class FightMoves
{
    static Timeline[]? _left, _right;
    static string[]? _effects;

    static Timeline[] Left => _left ??= Attacks("left");
    static Timeline[] Right => _right ??= Attacks("right");
    static string[] Effects => _effects ??= BundleList.Read("chicken_effect").GetValueOrDefault("", []);

    static Timeline[] Attacks(string side) =>
        [.. BundleList.Read("chicken_timeline").GetValueOrDefault(side, []).Select(static name => Motions.Cocks.Timelines[name])];

    /// <summary>The first attack of that side for a number beyond the list.</summary>
    public static Timeline? GetAttackerTimeline(this MoveData move)
    {
        var attacks = move.Attacker == (int)ChickenGameData.Move.BLUE_ATTACK ? Left : Right;
        return attacks.Length == 0 ? null : attacks[(uint)move.Index < (uint)attacks.Length ? move.Index : 0];
    }

    /// <summary>None for a move that nobody cheers, and for an effect that there isn't.</summary>
    public static string? GetEffect(this MoveData move) =>
        move is { CheerType: >= 0, CheerValue: >= 0 } && (uint)move.EffectIndex < (uint)Effects.Length ? Effects[move.EffectIndex] : null;
}
