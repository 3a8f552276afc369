using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The hand that shows what to do: pull the first card into the first box, then the second one, and so on. Who goes his own way
/// knows how it works; at the end it points at the button.
/// </summary>
sealed class DailyHint(DailyController game) : Component, IUpdate
{
    const int Off = -1, OpenButton = 4;

    readonly Node _hand = new("Hand", Place.Centre(100, 128).WithPivot(0.36f, 0.96f)) { new Picture(LobbyArt.Get("daily/hand")) };
    DailyDropSlot[] _cards = [], _boxes = [];
    Node? _button;
    int _stage = Off;
    float _time;

    protected override void Attached()
    {
        Node.Touchable = false;
        _hand.Opacity = 0;
        Node.Add(_hand);
    }

    public void Begin(DailyDropSlot[] cards, DailyDropSlot[] boxes, Node button)
    {
        (_cards, _boxes, _button) = (cards, boxes, button);
        _stage = Array.Exists(boxes, static box => box.Card is not null) ? Off : 0;
    }

    public void End()
    {
        (_button, _stage, _hand.Opacity) = (null, Off, 0);
    }

    /// <summary>Which step is next, as long as the player follows.</summary>
    int Next()
    {
        var placed = _boxes.Count(static box => box.Card is not null);
        if (placed == _boxes.Length)
            return OpenButton;
        return _stage is Off or OpenButton || !Follows(placed) ? Off : placed;
    }

    bool Follows(int placed)
    {
        for (var i = 0; i < _boxes.Length; i++)
            if (_boxes[i].Card is not null != i < placed || _cards[i].Card is not null != i >= placed)
                return false;
        return true;
    }

    public void Update()
    {
        if (_button is null)
            return;
        if (Next() is var stage && stage != _stage)
            (_stage, _time) = (stage, 0);
        if (_stage == Off || !game.CanDrag || WindowLoop.Resting)
        {
            (_hand.Opacity, _time) = (0, 0);
            return;
        }
        _time += Clock.Delta;
        if (_stage == OpenButton)
            Tap();
        else
            Pull();
    }

    void Tap()
    {
        _hand.Opacity = MathF.Min(1, _time * 5);
        _hand.Rotation = 62;
        _hand.Position = _button!.Position + new Vector2(104 + 12 * MathF.Abs(MathF.Sin(_time * 4)), -6);
    }

    void Pull()
    {
        const float Rests = 0.4f, Moves = 1, Every = 2.2f;
        var t = _time % Every;
        var way = Eases.InOutCubic(Math.Clamp((t - Rests) / Moves, 0, 1));
        _hand.Rotation = 0;
        _hand.Position = Vector2.Lerp(_cards[_stage].Node.Position, _boxes[_stage].Node.Position, way);
        _hand.Opacity = Math.Clamp(MathF.Min(t * 6, (Every - 0.3f - t) * 5), 0, 1);
        _hand.Scale = new(t > Rests * 0.7f && t < Rests + Moves ? 0.92f : 1);
    }
}
