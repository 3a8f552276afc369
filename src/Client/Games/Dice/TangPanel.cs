/*
 * Builds the betting bar and keeps it in step with the board's table. Attached makes the chips and
 * buttons, and Started relies on them when it gives each chip its worth from the room's cost. The
 * chosen index lives in SceneGameData.Choices, which the table uses too, so Tang, Chosen and the
 * ring must agree with it. Update asks the table in each frame what is allowed; the two repeat
 * buttons leave the betting itself to TableHilo.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The foot of the screen: the chip to bet with, the last round's bets again, and this round's once more.</summary>
public sealed class TangPanel(UIGamePlayerParentHilo board) : Component, IUpdate
{
    const int Chips = 5;
    const float Gap = 92;

    static readonly Surface Foot = new() { Body = new SkiaSharp.SKColor(0x12, 0x0a, 0x2c, 235), Radius = 0 };
    static readonly Surface Edge = new() { Body = new SkiaSharp.SKColor(0xe0, 0xa8, 0x3c), Radius = 0 };
    static readonly Surface Row = new() { Body = new SkiaSharp.SKColor(0, 0, 0, 97), Rim = new SkiaSharp.SKColor(0xff, 0xd7, 0x5e, 77), RimWidth = 1.4f, Radius = -0.5f };

    readonly ChipChoice[] _chips = new ChipChoice[Chips];
    readonly GoldButton _ButtonSame = new("ซ้ำรอบก่อน", Look.Violet, () => board.Model.TangSameLastTurn(), 21);
    readonly GoldButton _Button2Time = new("เพิ่ม x2", Look.Green, () => board.Model.Tang2Time(), 23) { Rests = true };
    readonly TableChoices _choices = SceneGameData.Choices;

    protected override void Attached()
    {
        Node.Add(new Panel(Foot));
        Node.Add(new Node("Edge", Place.TopBar(2.5f, -2)) { new Panel(Edge) });
        var row = new Node("Chips", Place.Centre(468, 88, 0, -2)) { new Panel(Row) };
        Node.Add(row);
        for (var i = 0; i < Chips; i++)
        {
            // The loop has a single i for all its rounds, so the click needs a copy of its own;
            // with i itself every chip would choose index 5.
            var index = i;
            _chips[i] = new(() => PlayerSelectChip(index));
            // Chips / 2 is the whole number 2, so the five chips stand at -184, -92, 0, 92 and 184
            // around the middle.
            row.Add(new Node("Chip" + i, Place.Centre(76, 76, (i - Chips / 2) * Gap)) { _chips[i] });
        }
        Node.Add(new Node("Same", Place.Right(164, 60, 218, -2)) { _ButtonSame });
        Node.Add(new Node("Double", Place.Right(164, 60, 30, -2)) { _Button2Time });
    }

    protected override void Started()
    {
        for (var i = 0; i < Chips; i++)
            _chips[i].Show(Helper.TangMapper(i, Cost));
        // The index may have been chosen before this panel existed, so the ring is set from it
        // rather than from a click.
        SetSelectChip();
    }

    /// <summary>
    /// Read anew at each use; without a room the cost counts as 0.
    /// </summary>
    static int Cost => Game.GetRoom()?.Data.Cost ?? 0;

    /// <summary>What a touch on a field bets.</summary>
    public long Tang => Helper.TangMapper(_choices.Chip, Cost);

    /// <summary>Where the chosen chip lies.</summary>
    public System.Numerics.Vector2 Chosen => _chips[_choices.Chip].Node.ScreenPosition;

    public void PlayerSelectChip(int idx)
    {
        SoundManager.Click();
        // The index is stored first, because SetSelectChip reads it back to place the ring.
        _choices.Chip = idx;
        SetSelectChip();
    }

    void SetSelectChip()
    {
        for (var i = 0; i < Chips; i++)
            _chips[i].Chosen = i == _choices.Chip;
    }

    public void Update()
    {
        var table = board.Model;
        (_ButtonSame.Enabled, _Button2Time.Enabled) = (table.CanRepeat, table.CanDouble);
        // Chips are locked whenever no bet is possible: time over, the player holding the bank, or
        // not in play.
        foreach (var chip in _chips)
            chip.Enabled = table.TangAllow;
    }

    /// <summary>A large chip with its worth.</summary>
    sealed class ChipChoice : Button
    {
        readonly Picture _picture = new();
        readonly Label _amount = new(Look.Outlined(20, 3)) { BestFit = false };
        readonly Node _face = new("Face"), _ring = new("Ring", Place.Centre(108, 108)) { new Picture(Resources.Sprite("UI/chips/chosen")) };
        bool _chosen;

        public ChipChoice(Action clicked) : base(clicked) => LookChanged += _ => Refresh();

        protected override void Attached()
        {
            _face.Add(_ring);
            _face.Add(new Node("Chip") { _picture });
            _face.Add(new Node("Text", Place.Centre(60, 30, 0, 1.5f)) { _amount });
            Node.Add(_face);
        }

        public bool Chosen
        {
            set
            {
                _chosen = value;
                Refresh();
            }
        }

        public void Show(long worth)
        {
            // The chip of this worth has red figures without the outline that the others get.
            const long pearl = 5_000_000;
            _picture.Sprite = DiceChips.Large(worth);
            _amount.Text = Helper.RoomText(worth);
            // Up to three characters are written at size 20, longer ones at 17, since BestFit is
            // off and won't shrink them.
            _amount.Style = worth == pearl ? Look.Text(20, 800, new(0xa5, 0x1c, 0x2a)) : Look.Outlined(_amount.Text.Length < 4 ? 20 : 17, 3) with { OutlineColour = new(0, 0, 0, 115) };
        }

        void Refresh()
        {
            // A locked chip loses ring, size and lift but keeps _chosen, so the next Refresh while
            // it is enabled brings them back.
            _ring.Active = _chosen && Enabled;
            _face.Opacity = Enabled ? 1 : 0.45f;
            // Being chosen outranks hovering, and holding shrinks either: a chosen chip held down
            // has 1.16 * 0.95, about 1.1.
            _face.ScaleTo((_chosen && Enabled ? 1.16f : Hovered && Enabled ? 1.06f : 1) * (Held ? 0.95f : 1), 0.2f);
            _face.Y = _chosen && Enabled ? 5 : 0;
        }
    }
}
