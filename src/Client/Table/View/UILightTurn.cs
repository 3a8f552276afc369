using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The light from the middle of the table on the seat whose turn it is.</summary>
public sealed class UILightTurn : Component
{
    /// <summary>By place of the ring, with the own seat at the bottom.</summary>
    static readonly float[] Angles = [132, 105, 75, 50, 0, -50, -75, -105, -132];

    /// <summary>Degrees from straight down, against the clock, and how much wider the light is.</summary>
    public static (float Angle, float Width) Towards(int seat, int player_seat)
    {
        var place = player_seat < 0 ? seat : seat - player_seat + TableView.OwnPlace;
        place = (place % Angles.Length + Angles.Length) % Angles.Length;
        return (Angles[place], place == TableView.OwnPlace ? 2 : 1);
    }

    protected override void Attached() => Node.Active = false;

    public void LightTurn(int seat, int player_seat)
    {
        if (Table._GameEnded)
        {
            HideLight();
            return;
        }
        var (angle, width) = Towards(seat, player_seat);
        // The own seat is the nearest.
        var size = new Vector2(width, width > 1 ? 0.5f : 1);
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
