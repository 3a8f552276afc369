/*
 * Shows the dice of a round in two ways: small under a glass on a tray, and large on a plate over
 * the board. In UIDome, Tumble sets the flag that lets Update throw the dice about, and Open or
 * Close clears it. Open lifts the glass and hides the dice, while Close puts it back over a given
 * roll. UIOpenDice keeps nothing: each Show builds a plate that plays its motions and removes
 * itself.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The tray with three dice under a glass. While bets are placed they tumble and show nothing yet.</summary>
/// <param name="dice">How the pictures of this game's dice begin.</param>
public sealed class UIDome(string dice) : Component, IUpdate
{
    /// <summary>How far the glass rises until it is gone.</summary>
    const float Rise = 60, RiseTime = 0.3f;
    const float Hop = 11;

    /// <summary>
    /// Middle and width of each die; the upper one is smaller, as if it lay further back.
    /// </summary>
    static readonly (float X, float Y, float Width)[] Places = [(2, 62, 58), (-40, 24, 68), (42, 22, 68)];

    readonly Node _dome = new("Dome", Place.Centre(208, 156).WithPivot(0.5f, 22 / 156f)) { new Picture(Resources.Sprite("UI/dice/dome")) };
    readonly Node[] _dice = [.. Places.Select(static (p, i) => new Node("Die" + i, Place.Centre(p.Width, p.Width * 92 / 88, p.X, p.Y)) { new Picture() })];
    /// <summary>
    /// The hop each die was in when Update last looked, so that a new one can be noticed.
    /// </summary>
    readonly int[] _hops = new int[Places.Length];
    double _since;
    bool _tumbles;

    protected override void Attached()
    {
        Node.Add(new Node("Tray", Place.Centre(240, 56).WithPivot(0.5f, 32 / 56f)) { new Picture(Resources.Sprite("UI/dice/tray")) });
        foreach (var die in _dice)
            Node.Add(die);
        Node.Add(_dome);
        // Until the first real roll the tray shows this one.
        Close([5, 3, 6]);
    }

    /// <summary>The dice are thrown about until they are shown.</summary>
    public void Tumble()
    {
        (_tumbles, _since) = (true, Clock.Time);
        // Open may have hidden the dice and lifted the glass, so both are brought back first.
        Cover(true);
        for (var i = 0; i < _dice.Length; i++)
            Turn(i, Random.Shared.Next(1, 7), i);
        Node.Shake(5, 3, 0.8f);
    }

    /// <summary>The glass leaves, and the dice with it: they lie large before the player now.</summary>
    public void Open()
    {
        _tumbles = false;
        _dome.MoveTo(0, Rise, RiseTime).With(Eases.InQuad);
        _dome.FadeTo(0, RiseTime);
        Show(false);
    }

    /// <summary>The glass stands over dice that show this roll; over none if nobody knows it.</summary>
    public void Close(int[] roll)
    {
        // The flag has to fall here, or Update would move the dice again and replace the faces set
        // below.
        _tumbles = false;
        Cover(roll.Length > 0);
        for (var i = 0; i < roll.Length; i++)
        {
            // Tumbling leaves a die anywhere in its hop, so it is put back on its place. A roll
            // may have no more numbers than there are places.
            _dice[i].Position = new(Places[i].X, Places[i].Y);
            Turn(i, roll[i], i);
        }
    }

    void Cover(bool dice)
    {
        Show(dice);
        _dome.MoveTo(0, 0, RiseTime).With(Eases.OutCubic);
        _dome.FadeTo(1, RiseTime);
    }

    void Show(bool dice)
    {
        foreach (var die in _dice)
            die.Active = dice;
    }

    /// <summary>Each number has three pictures, differently turned.</summary>
    void Turn(int die, int face, int turned) => _dice[die].Get<Picture>()!.Sprite = Resources.Sprite($"UI/dice/{dice}{face}{(turned % 3) switch { 1 => "b", 2 => "c", _ => "" }}");

    public void Update()
    {
        if (!_tumbles || WindowLoop.Resting)
            return;
        for (var i = 0; i < _dice.Length; i++)
        {
            // Counts hops, with the fraction as the way through the current one. The first die
            // makes 2.9 a second and the third 3.8 with a head start of 0.6, so they don't jump in
            // step.
            var time = (Clock.Time - _since) * (2.9 + 0.45 * i) + 0.3 * i;
            var part = (float)(time % 1);
            // 4 * part * (1 - part) is 0 at both ends of a hop and 1 halfway, so a die rises by 11
            // at most and lands where it started; the sine sways it sideways by up to 3.
            _dice[i].Position = new(Places[i].X + 3 * MathF.Sin((float)time * 1.9f + i), Places[i].Y + Hop * 4 * part * (1 - part));
            // The face changes only when a new hop begins, such as from 1.98 to 2.01, not in each
            // frame.
            if ((int)time == _hops[i])
                continue;
            _hops[i] = (int)time;
            Turn(i, Random.Shared.Next(1, 7), Random.Shared.Next(3));
        }
    }
}

/// <summary>The roll, large on a plate over the board.</summary>
public static class UIOpenDice
{
    const float Lasts = 3;

    static readonly (float X, float Y, float Turn)[] Places = [(-92, 32, -8), (0, 48, -3), (92, 32, -9)];

    public static void Show(Node over, string dice, int[] face, DiceVerdict? verdict)
    {
        var plate = new Node("open_dice", Place.Centre(0, 0, 0, 50)) { new Node("Plate", Place.Centre(340, 140).WithPivot(0.5f, 74 / 140f)) { new Picture(Resources.Sprite("UI/dice/plate")) } };
        // Stops at the shorter of the two, so an empty roll leaves the plate bare and a fourth
        // number is passed over.
        for (var i = 0; i < face.Length && i < Places.Length; i++)
        {
            var die = new Node("Face" + i, Place.Centre(86, 96, Places[i].X, Places[i].Y).WithPivot(0.5f, 53 / 96f)) { new Picture(Resources.Sprite($"UI/dice/{dice}{face[i]}")) };
            plate.Add(die);
            // Each die starts 120 degrees and 130 units away from where the motions below bring
            // it.
            die.Rotation = -Places[i].Turn + 120;
            die.Y += 130;
            die.RotateTo(-Places[i].Turn, 0.45f).With(Eases.OutCubic).After(0.1f * i);
            die.MoveTo(Places[i].X, Places[i].Y, 0.45f).With(Eases.OutBounce).After(0.1f * i);
        }
        if (verdict is { } known)
        {
            var words = new Node("Verdict", Place.Centre(176, 56, 0, -56))
            {
                new Panel(new Surface { Body = known.Body, Rim = Look.Gold, RimWidth = 3.5f, Radius = -0.5f, Gloss = 0.7f, Shadow = 5 }), new Node("Text", Place.Inset(12, 0, 12, 0)) { new Label(Look.Outlined(34, 4), known.Sum) },
            };
            plate.Add(words);
            // Kept at size zero until the dice lie still: the third starts at 0.2 and lands at
            // 0.65, and the words grow from 0.7.
            words.Scale = default;
            words.ScaleTo(1, 0.35f).With(Eases.OutBack).After(0.7f);
        }
        over.Add(plate);
        plate.Scale = new(0.5f);
        plate.ScaleTo(1, 0.3f).With(Eases.OutBack);
        // The fade starts at 2.75 and ends at 3, just when the plate is removed.
        plate.FadeTo(0, 0.25f).After(Lasts - 0.25f);
        plate.Remove(Lasts);
    }
}
