using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The light from the middle of the table on the seat whose turn it is.</summary>
public sealed class UILightTurn : Component
{
    /// <summary>Degrees from straight down, against the clock.</summary>
    public static float Towards(Vector2 seat) => MathF.Round(MathF.Atan2(seat.X, -seat.Y) * 180 / MathF.PI);

    protected override void Attached() => Node.Active = false;

    /// <param name="seat">Its place on the table.</param>
    /// <param name="near">The seat in front of the player is the nearest, and its light the widest.</param>
    public void LightTurn(Vector2 seat, bool near)
    {
        var angle = Towards(seat);
        var size = near ? new Vector2(2, 0.5f) : Vector2.One;
        if (!Node.Active)
        {
            Node.Active = true;
            (Node.Rotation, Node.Scale, Node.Opacity) = (angle, size, 0);
            Node.FadeTo(1, 0.4f);
            return;
        }
        // The short way round.
        var now = Node.Rotation;
        angle += MathF.Round((now - angle) / 360) * 360;
        Node.RotateTo(angle, 0.6f);
        Node.ScaleTo(size, 0.6f);
    }

    public void HideLight() => Node.Active = false;
}
