/*
 * Shows one reward bag, lets the player ask for its opening and plays it. Make sets the item
 * before the node is attached, since Attached reads the slot for the sway. A click goes through
 * OpenEgg to the server and only locks the button; EggOpend has to be called with the answer, and
 * it stops the sway, fills in the picture and number and runs Open. The bag exists as one closed
 * picture and as two halves, which Open swaps.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A bag of the reward: it waits for a touch, and opens when the server has told what is inside.</summary>
public sealed class TourEggData : Component
{
    const float Size = 170, Rise = 78;

    /// <summary>
    /// Indexed by the kind of reward; 0 means a closed bag and has no picture.
    /// </summary>
    static readonly string?[] Rewards = [null, "UI/large/chip_5", "UI/effect/win_coin1", "UI/Item/Other/item_default"];

    readonly Picture _closed = new(), _Bottom = new(), _Top = new(), _content = new();
    readonly Node _bag = new("Bag", Place.Centre(Size, Size)), _neck = new("Top") { Active = false }, _sack = new("Bottom") { Active = false };
    readonly Node _inside = new("egg_god") { Active = false }, _thing = new("chip_1", Place.Centre(104, 104));
    readonly Label _quantity = new(Look.Outlined(29, 5, Look.Amount));
    readonly Button _button = new();
    int _Item_id, _Idx, _TourIndex;

    public static Node Make(int tournament, int slot, int item)
    {
        var egg = new TourEggData();
        egg.SetEggData(tournament, slot, item);
        return new("egg") { egg };
    }

    protected override void Attached()
    {
        _button.Clicked += OpenEgg;
        Node.Add(_button);
        Node.Add(new Node("Glow", Place.Centre(240, 240)) { new Panel(new SoftLight(new(0xff, 0xe9, 0xa8), 0.4f)) });
        Node.Add(new Node("Shade", Place.Centre(150, 26, 0, -76)) { new Panel(new SoftLight(SKColors.Black, 0.9f)) });
        _bag.Add(new Node("Closed") { _closed });
        _sack.Add(_Bottom);
        _neck.Add(_Top);
        _bag.Add(_sack);
        _bag.Add(_neck);
        _bag.Add(new Sway(_Idx));
        _thing.Add(_content);
        // The rays are centred at Rise, where the thing comes to rest when Open has moved it up.
        _inside.Add(new Node("Rays", Place.Centre(250, 250, 0, Rise)) { Opacity = 0.8f }.Holding(new SunRays(turning: 12)));
        _inside.Add(_thing);
        _inside.Add(new Node("Quantity", Place.Centre(210, 44, 0, -116)) { _quantity });
        Node.Add(_bag);
        Node.Add(_inside);
    }

    /// <summary>The item tells the grade and the colour of the bag; an unknown one looks like the smallest.</summary>
    public void SetEggData(int tournament, int slot, int item)
    {
        (_TourIndex, _Idx, _Item_id) = (tournament, slot, item);
        // The last digit is the grade: 9013 gives egg_random03, 9002 gives egg_chip02. The ranges
        // from 9011 and from 9021 share their pictures.
        var grade = item % 10;
        var name = $"UI/large/egg_{(item is >= 9011 and <= 9015 or >= 9021 and <= 9025 ? $"random0{grade}" : item is >= 9001 and <= 9005 ? $"chip0{grade}" : "chip01")}";
        (_closed.Sprite, _Bottom.Sprite, _Top.Sprite) = (Resources.Sprite(name), Resources.Sprite(name + "_bottom"), Resources.Sprite(name + "_top"));
    }

    /// <summary>Once: a second answer would be for another bag.</summary>
    public void OpenEgg()
    {
        // Without a connection nothing is sent, and the button stays enabled for another try.
        if (GameNetwork.Line is not { } line)
            return;
        _button.Enabled = false;
        SoundManager.Click();
        line.SendUserTourOpenEgg(_Item_id, _Idx, _TourIndex);
    }

    public void EggOpend(int kind, int quantity)
    {
        _button.Enabled = false;
        _quantity.Text = $"x{quantity}";
        // Keeps the index inside Rewards; for another kind the picture stays as it was and the
        // number is still set.
        if (kind is >= 1 and <= 3)
            _content.Sprite = Resources.Sprite(Rewards[kind]!);
        // Has to come before Open, or Sway would go on writing the rotation that the shaking sets.
        _bag.Get<Sway>()!.Ends = true;
        Run(Open());
    }

    /// <summary>It shakes, its neck flies off, and what was inside rises out of it.</summary>
    IEnumerable<Wait> Open()
    {
        // Six steps of 0.05 seconds make 0.3 in all, tilting to either side in turn.
        for (var i = 0; i < 6; i++)
        {
            _bag.Rotation = i % 2 == 0 ? 5 : -5;
            yield return Wait.Seconds(0.05f);
        }
        _bag.Rotation = 0;
        _bag.Find("Closed")!.Active = false;
        _sack.Active = _neck.Active = _inside.Active = true;
        _neck.MoveBy(70, 62, 0.35f).With(Eases.OutQuad);
        _neck.RotateBy(-38, 0.35f);
        _neck.FadeTo(0, 0.5f).After(0.35f);
        _thing.Scale = new(0.4f);
        _thing.ScaleTo(1, 0.35f).With(Eases.OutBack);
        _thing.MoveBy(0, Rise, 0.35f).With(Eases.OutBack);
        WinnerEffect.Burst(_inside, 10);
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CHIP_TAKE);
    }

    /// <summary>Closed bags move one after the other.</summary>
    sealed class Sway(int place) : Component, IUpdate
    {
        public bool Ends { get; set; }

        public void Update()
        {
            if (Ends || Clock.SlowDelta == 0)
                return;
            // The remainder keeps the number small enough for a float to hold fine steps. Each
            // slot lags half a second behind the one before, so slot 4 is two seconds late.
            var time = (float)(Clock.Slow % 4000) - place * 0.5f;
            Node.Rotation = Life.Pulse(time + 10, 2.5f, 0.5f) * MathF.Sin(time * 24) * 5;
        }
    }
}
