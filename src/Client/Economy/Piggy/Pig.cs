/*
 * Draws the piggy bank and its breaking. Pig stacks its pictures when attached; Show sets size,
 * face and whether it fills from the bank's data, and Update drops the chips while it does.
 * PigBreaks.Make starts the hammer at once and returns an effect node that the caller must add to
 * the tree, for only when shown does its Host begin to wait. After Hit seconds Play hides the pig
 * and brings on shards, flash, sum and button. The hammer's times and that wait share Hit and must
 * stay in step.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The pig itself. While it fills, a chip falls into it every two seconds, and it nods.</summary>
sealed class Pig : Component, IUpdate
{
    const float ChipEvery = 2, Falls = 0.45f;

    /// <summary>
    /// The pivot lies near the lower edge, so a smaller pig still stands on the same ground.
    /// </summary>
    readonly Node _body = new("Body", Place.Fill.WithPivot(0.5f, 0.05f)), _full = Part("pig_full"), _happy = Part("pig_happy");
    readonly Node _chip = new("Chip", Place.Centre(54, 46)) { new Picture(Resources.Sprite("UI/chips/chip5")) };
    float _since;
    bool _fills;

    static Node Part(string name) => new(name) { new Picture(Resources.Sprite($"UI/pig/{name}")) };

    protected override void Attached()
    {
        // The order is the depth: the chip comes after the body but before pig_front, and so drops
        // out of sight behind the front.
        _body.Add(Part("pig"));
        _body.Add(_full);
        _body.Add(_chip);
        _body.Add(Part("pig_front"));
        var blink = Part("pig_blink");
        blink.Add(new Blinking());
        _body.Add(blink);
        _body.Add(_happy);
        (_chip.Opacity, _full.Active, _happy.Active) = (0, false, false);
        Node.Add(_body);
    }

    public void Show(PiggyBankData pig)
    {
        // The limits belong to the smaller size: 100,000,000 gives 0.8, one chip more gives 0.9,
        // and above 1,000,000,000 it is full size.
        _body.Scale = new(pig.cur_chip switch { <= 100_000_000 => 0.8f, <= 1_000_000_000 => 0.9f, _ => 1 });
        (_full.Active, _happy.Active) = (pig.Full, pig.Full);
        // A full pig, or one with no rate or no time left, gets no falling chips.
        _fills = pig is { Full: false, cps: > 0, time: > 0 };
    }

    public void Update()
    {
        // Time is added only while it fills, so a pause keeps what had gathered towards the next
        // chip.
        if (!_fills || (_since += Clock.SlowDelta) < ChipEvery)
            return;
        _since = 0;
        (_chip.Position, _chip.Opacity) = (new(0, 200), 1);
        // The chip lands after 0.45 seconds, is hidden, and the pig swings back. All is over by
        // 0.95, well before the next chip, so one chip node is enough.
        _chip.MoveTo(0, 84, Falls).With(Eases.InQuad).Then(() =>
        {
            _chip.Opacity = 0;
            Node.RotateTo(0, 0.5f).With(Eases.OutBack);
        });
        // Begins at 0.35 seconds, a little before the landing, so that the pig is already dipping
        // when the chip arrives.
        Node.RotateTo(-2.5f, 0.2f).With(Eases.OutQuad).After(Falls - 0.1f);
    }
}

/// <summary>How it ends: the hammer swings, it flashes, shards and coins fly, and what was in it stands there large.</summary>
static class PigBreaks
{
    const float Hit = 0.42f;

    /// <summary>From the pig's middle, y upwards.</summary>
    static readonly Vector2[] Shards = [new(57, 64), new(64, 14), new(64, -47), new(-28, -47), new(-56, -45), new(-56, 56)];

    public static Node Make(long chip, Node pig, Node hammer, Action hide)
    {
        var effect = new Node("BreakEffect");
        effect.Add(new Host(() => Play(effect, chip, pig, hide)));
        // Raised until 0.231 seconds, then struck from 0.252 for 0.168, which ends at 0.42,
        // exactly Hit. The last turn lets it settle from 0.72. Fractions of Hit keep this true if
        // Hit changes.
        hammer.RotateTo(-52, Hit * 0.55f).With(Eases.OutQuad);
        hammer.RotateTo(48, Hit * 0.4f).With(Eases.InQuad).After(Hit * 0.6f);
        hammer.RotateTo(-20, 0.5f).After(Hit + 0.3f);
        return effect;
    }

    static void Play(Node effect, long chip, Node pig, Action hide)
    {
        Game.GetSoundManager().playAudioClip("show_pig_break");
        // Made invisible rather than removed, so the caller's node stays in the tree.
        pig.Opacity = 0;
        var place = new Node("Place", Place.Centre(0, 0, 0, 76));
        effect.Add(place);
        for (var i = 0; i < Shards.Length; i++)
        {
            // Shard i takes picture i + 1, so places and pictures must stay in the same order and
            // number.
            var shard = new Node("Shard", Place.Centre(164, 164, Shards[i].X, Shards[i].Y)) { new Picture(Resources.Sprite($"UI/pig/shard{i + 1}")) };
            place.Add(shard);
            // Flies outwards from its place and down by 160: the first goes from (57, 64) to about
            // (239, 109).
            shard.MoveTo(Shards[i] * 4.2f + new Vector2(0, -160), 0.9f).With(Eases.OutQuad).Arc(120);
            shard.RotateBy(i % 2 == 0 ? -150 : 130, 0.9f).With(Eases.Linear);
            // Faded out by 0.9 seconds, when the flight ends too; removal at 0.95 comes just
            // after, so nothing vanishes in sight.
            shard.FadeTo(0, 0.35f).After(0.55f);
            shard.Remove(0.95f);
        }
        WinnerEffect.Burst(place, 20);
        var flash = new Node("Flash", Place.Inset(6, 6, 6, 6)) { new Panel(new Surface { Body = SKColors.White, Radius = 28 }) };
        effect.Add(flash);
        flash.FadeTo(0, 0.4f);
        flash.Remove(0.4f);

        var dark = new Node("Dark", Place.Inset(6, 6, 6, 6)) { new Panel(new Surface { Body = new SKColor(0x0a, 0x05, 0x20, 190), Radius = 28 }), new Block { Clicked = hide } };
        effect.Add(dark);
        // Added after the shards but sent behind them, so it darkens the window and not the
        // effect. A press on it hides everything, as the button does.
        dark.ToBack();
        var amount = new Node("Won", Place.Centre(640, 230, 0, 40));
        var rays = new Node("Rays", Place.Centre(460, 460)) { Opacity = 0.7f }.Holding(new SunRays());
        amount.Add(rays);
        rays.RotateBy(360, 20).With(Eases.Linear);
        var chips = new Amount(Look.Outlined(60, 9, Look.Amount) with { EvenDigits = true }, static chips => string.Format(LangDB._T("{0:n0} ชิป"), chips));
        amount.Add(new Node("Chips", Place.Centre(620, 100)) { chips });
        chips.Show(0);
        chips.Show(chip);
        effect.Add(amount);
        amount.Scale = new(0.3f);
        amount.ScaleTo(1, 0.45f).With(Eases.OutBack);
        effect.Add(new Node("OK", Place.Bottom(320, 78, 0, 19)) { new GoldButton("รับชิป", Look.Green, hide, 32), new ReturnKey() });
    }

    /// <summary>Waits for the hammer.</summary>
    sealed class Host(Action play) : Component
    {
        protected override void Shown() => After(Hit, play);
    }
}
