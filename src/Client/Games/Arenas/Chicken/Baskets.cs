/*
 * Hides a running fight behind two basketed cocks and a waiting sign. Attached builds the nodes,
 * Dress gives the two figures the looks of the arena's pair, and Show and Hide flip IsShown and
 * raise Covers, on which the arena makes its own fighters transparent or opaque. Show undoes what
 * the last Hide moved and faded, so the two can follow each other in any rhythm.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>While a newcomer waits for the next thing that begins, the two cocks sit under their baskets. Only the ring is covered.</summary>
public sealed class Baskets : Component
{
    const float Lifts = 0.3f, Apart = 194, Ground = -140, Size = 0.56f;

    readonly Figure _blue = Motions.Cocks.Figure(), _red = Motions.Cocks.Figure();
    readonly Node _all = new("Baskets") { Active = false }, _blueFront, _redFront;

    public Baskets()
    {
        (_blueFront, _redFront) = (Front("blue"), Front("red"));
        _blue.Wear("corner", "blue");
        _red.Wear("corner", "red");

        // The pivot lies 48 units above the foot of the 280 high picture, as on the back of the
        // basket, so both halves meet on the same ground.
        static Node Front(string side) => new("Front", Place.Centre(340, 280).WithPivot(0.5f, 48 / 280f)) { new Picture(Picture("basket_" + side)) };
    }

    static Sprite? Picture(string name) => Game._BundleLoader?.Load<Sprite>("game_chicken_fight", "ring/" + name);

    /// <summary>They cover the ring. Baskets that lift do no longer.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The fighters are away meanwhile.</summary>
    public event Action<bool>? Covers;

    protected override void Attached()
    {
        _all.Add(new Node("Shade", Place.Centre(1040, 256, 0, -92)) { new Picture(Picture("shade")) });
        _all.Add(Basket("Blue", -Apart, _blue, _blueFront));
        _all.Add(Basket("Red", Apart, _red, _redFront));
        _all.Add(new Node("Sign", Place.Centre(296, 62, 0, 137))
        {
            new Panel(ArenaLook.Announcement),
            new Node("Spinner", Place.Left(36, 36, 18)) { new Spinner() },
            new Node("Text", Place.Inset(64, 0, 20, 0)) { new Label(Look.Text(26, 800)), new DetectTextLang("รอสักครู่นะคะ") },
        });
        Node.Add(_all);

        // The cock goes between back and front to sit inside. A negative x keeps him as drawn, a
        // positive one mirrors him, so blue at -194 and red at 194 face opposite ways.
        static Node Basket(string name, float x, Figure cock, Node front) => new(name, Place.Centre(0, 0, x, Ground))
        {
            new Node("Back", Place.Centre(340, 280).WithPivot(0.5f, 48 / 280f)) { new Picture(Picture("basket")) },
            new Node("Cock", Place.Centre(640, 480).WithPivot(0.5f, 0.1f)) { Scale = new(x < 0 ? Size : -Size, Size) }.Holding(cock),
            front,
        };
    }

    public void Dress(ChickenArenaData data)
    {
        Dress(_blue, data.BlueChickenComponent);
        Dress(_red, data.RedChickenComponent);

        static void Dress(Figure cock, ChickenComponent looks)
        {
            ChickenComponentList.GetInstance().Dress(cock, looks);
            cock.Node.Scale *= Size;
        }
    }

    public void Show()
    {
        if (IsShown)
            return;
        // A lift may still be running. Its motions are stopped before the values are reset, or
        // they would carry on over them.
        foreach (var part in new[] { _all, _blueFront, _redFront })
        {
            part.StopMotion();
            (part.Opacity, part.Y) = (1, 0);
        }
        _all.Active = IsShown = true;
        _blue.Play(Motions.Cocks.Timelines["ready"]);
        // Starting half a second in keeps the two from moving in step.
        _red.Play(Motions.Cocks.Timelines["ready"], from: 0.5f);
        Covers?.Invoke(true);
    }

    /// <summary>The baskets lift, and the fight stands there as it is.</summary>
    public void Hide()
    {
        if (!IsShown)
            return;
        // Cleared before the lift has ended, so a Show within those 0.3 seconds is not turned
        // away.
        IsShown = false;
        Covers?.Invoke(false);
        _blueFront.MoveBy(0, 180, Lifts).With(Eases.InQuad);
        _redFront.MoveBy(0, 180, Lifts).With(Eases.InQuad);
        _all.FadeTo(0, Lifts).With(Eases.InQuad).Then(() => _all.Active = false);
    }
}
