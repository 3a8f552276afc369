/*
 * A card the player can drag, turn over and touch, while the game decides what each gesture means.
 * Dragging only moves the picture: Slot keeps the place it came from until the game calls GoTo,
 * which updates card and slot together.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A card of the daily game: pulled into a box, and opened there by a touch.</summary>
public sealed class DailyDragItem(DailyController game, Sprite? face) : Touchable
{
    public const float Width = 100, Height = 140;
    const float Squeeze = 0.15f, Widen = 0.2f, Travel = 0.3f, InHand = 1.04f, Tilt = -8;

    static readonly Surface Shade = new() { Body = new SKColor(0, 0, 0, 30), Radius = 12, Shadow = 5 };

    readonly Picture _picture = new(face);
    /// <summary>
    /// Flip squeezes this inner node, so it can run while GoTo or a drag scales the outer one.
    /// </summary>
    readonly Node _face = new("Face");

    /// <summary>Where it lies, or came from while it is pulled.</summary>
    public DailyDropSlot Slot { get; private set; } = null!;

    protected override void Attached()
    {
        _face.Add(new Panel(Shade));
        _face.Add(_picture);
        Node.Add(_face);
    }

    public void GoTo(DailyDropSlot slot, float seconds = Travel)
    {
        // In a swap the old slot may already hold the other card; it is emptied only if it still
        // holds this one.
        if (Slot is not null && Slot.Card == this)
            Slot.Card = null;
        (Slot, slot.Card) = (slot, this);
        if (seconds <= 0)
        {
            (Node.Position, Node.Scale) = (slot.Node.Position, new(slot.CardSize));
            return;
        }
        Node.MoveTo(slot.Node.Position, seconds);
        Node.ScaleTo(slot.CardSize, seconds);
        Node.RotateTo(0, seconds);
    }

    /// <summary>Turns over.</summary>
    public void Flip(Sprite? face, float after = 0, bool sound = true, Action? then = null)
    {
        // The picture changes at the narrowest point, 5% of the width. Without a delay the turn
        // takes 0.15 + 0.2 seconds, and only then does the follow-up run.
        _face.ScaleTo(new Vector2(0.05f, 1), Squeeze).With(Eases.InQuad).After(after).Then(() =>
        {
            if (sound)
                Game.GetSoundManager().playAudioClip(SoundManager.SoundType.BOARD_OPEN);
            _picture.Sprite = face;
            var widens = _face.ScaleTo(1, Widen).With(Eases.OutBack);
            if (then is not null)
                widens.Then(then);
        });
    }

    // ---- the hand

    public override bool WantsDrag => game.CanDrag;

    protected override void DragStart(Pointer pointer)
    {
        game.SetDrag(this);
        // A GoTo still under way would pull against the pointer.
        Node.StopMotion();
        Node.ToFront();
        Node.ScaleTo(InHand, 0.15f);
        Node.RotateTo(Tilt, 0.15f);
    }

    protected override void Drag(Pointer pointer)
    {
        Node.ScreenPosition = pointer.Position;
        game.DragOver(pointer.Position);
    }

    protected override void DragEnd(Pointer pointer) => game.Drop();
    protected override void Click(Pointer pointer) => game.ShowReward(this);
}
