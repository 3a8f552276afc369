using System.Numerics;

namespace Velmora.Engine;

/// <summary>Where all parts of a figure are at one moment, from the point on the ground below it: x to the right, y up, turns against the clock.</summary>
public sealed class Pose(Skeleton skeleton)
{
    /// <summary>A part's place and how it is turned.</summary>
    public readonly record struct Joint(Vector2 At, float Turn);

    readonly Joint[] _joints = new Joint[skeleton.Parts.Length];

    public Joint this[string part] => _joints[skeleton.Named(part)[0]];
    internal Joint this[int part] => _joints[part];

    public void Set(Movement movement, float time)
    {
        var parts = skeleton.Parts;
        for (var i = 0; i < parts.Length; i++)
            _joints[i] = Find(movement, i, time);
        foreach (var leg in skeleton.Legs)
            Reach(leg);
        // bands and socks move with the legs, wherever these had to go
        for (var i = 0; i < parts.Length; i++)
            if (parts[i].On >= 0 && IsLeg(parts[i].On))
                _joints[i] = Hang(movement, i, _joints[parts[i].On], time);
    }

    /// <summary>A part on another one that is there already.</summary>
    Joint Hang(Movement movement, int part, Joint on, float time)
    {
        var at = skeleton.Parts[part].At + new Vector2(movement.Get(part, Property.X, time), movement.Get(part, Property.Y, time));
        var (sin, cos) = MathF.SinCos(on.Turn * MathF.PI / 180);
        return new(on.At + new Vector2(at.X * cos - at.Y * sin, at.X * sin + at.Y * cos), on.Turn + movement.Get(part, Property.Turn, time));
    }

    Joint Find(Movement movement, int part, float time)
    {
        var (above, late) = (skeleton.Parts[part].On, skeleton.Parts[part].Late);
        var on = above < 0 ? default : Find(movement, above, time);
        var joint = Hang(movement, part, on, time);
        if (late is not { } loose)
            return joint;
        var before = Find(movement, above, Math.Max(0, time - loose.After));
        return joint with { Turn = joint.Turn + loose.Swing * (before.Turn - on.Turn) + loose.Fall * (on.At.Y - before.At.Y) };
    }

    /// <summary>Bends a leg so that it ends at its foot, which stays where it stands; a foot out of reach stays on its leg.</summary>
    void Reach(in Skeleton.Leg leg)
    {
        var (hip, foot) = (_joints[leg.Upper].At, _joints[leg.Foot]);
        var (a, b) = (leg.UpperLength, leg.LowerLength);
        var way = foot.At - hip;
        var far = way.Length();
        var d = Math.Clamp(far, Math.Abs(a - b) + 1, a + b - 0.5f);
        var turn = MathF.Atan2(way.X, -way.Y) + MathF.Acos((a * a + d * d - b * b) / (2 * a * d)) * leg.Bend;
        var knee = hip + a * new Vector2(MathF.Sin(turn), -MathF.Cos(turn));
        var end = far > 0 ? hip + way * (d / far) : hip - new Vector2(0, d);
        _joints[leg.Upper] = new(hip, turn * 180 / MathF.PI);
        _joints[leg.Lower] = new(knee, MathF.Atan2(end.X - knee.X, knee.Y - end.Y) * 180 / MathF.PI);
        _joints[leg.Foot] = foot with { At = end };
    }

    bool IsLeg(int part)
    {
        foreach (var leg in skeleton.Legs)
            if (part == leg.Upper || part == leg.Lower || part == leg.Foot)
                return true;
        return false;
    }
}
