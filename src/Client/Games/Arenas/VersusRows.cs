/*
 * Builds one row per name, with blue's value at the left, red's at the right and two bars that
 * meet in the middle. Attached lays out the nodes; Show stores and prints the main values, then
 * hands on to ShowBonus, which places the texts and sizes the bars. ShowBonus works from the
 * numbers Show has stored, so Show has to come first, and a later Show wipes the bonuses.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Two fighters' values against each other: the numbers outside, the name between, and a bar for each below.</summary>
public sealed class VersusRows(string[] names, float step, float size, float nameSize) : Component
{
    /// <summary>
    /// A bar is full at Most. Half of Gap is taken from each way, so both stop 5 short of the
    /// middle.
    /// </summary>
    const float Most = 100, BarHeight = 7, Gap = 10;

    static readonly SkiaSharp.SKColor BonusColour = new(0x58, 0xff, 0xa6);
    static readonly Surface Way = new() { Body = new SkiaSharp.SKColor(0x05, 0x02, 0x0f, 191), Radius = -0.5f }, BlueBar = new() { Body = Look.Blue, Radius = -0.5f }, RedBar = new() { Body = Look.Red, Radius = -0.5f };

    /// <summary>A value and the bonus behind it.</summary>
    sealed class Column(TextStyle style)
    {
        public readonly Label Value = new(style), Bonus = new(style with { Colour = BonusColour });
        public readonly Node Bar = new("Bar");
        public int Number;
    }

    readonly (Column Blue, Column Red)[] _rows = [.. names.Select(_ => (new Column(Style(size, AlignX.Left)), new Column(Style(size, AlignX.Right))))];

    static TextStyle Style(float size, AlignX align) => Look.Outlined(size, 3, Look.White) with { AlignX = align };

    protected override void Attached()
    {
        for (var i = 0; i < names.Length; i++)
        {
            var (blue, red) = _rows[i];
            blue.Bar.Add(new Panel(BlueBar));
            red.Bar.Add(new Panel(RedBar));
            Node.Add(new Node($"row{i + 1}", Place.TopBar(step, i * step))
            {
                new Node("Name", Place.TopBar(size * 1.3f)) { new Label(Look.Text(nameSize, 700, Look.OnFelt)), new DetectTextLang(names[i]) },
                new Node("Blue", Place.TopBar(size * 1.3f)) { blue.Value }, new Node("BlueBonus", Place.TopBar(size * 1.3f)) { blue.Bonus },
                new Node("Red", Place.TopBar(size * 1.3f)) { red.Value }, new Node("RedBonus", Place.TopBar(size * 1.3f)) { red.Bonus },
                new Node("BlueWay", new Place(new(0, 1), new(0.5f, 1), new(0.5f, 1), new(-Gap / 4, -size * 1.3f), new(-Gap / 2, BarHeight))) { new Panel(Way), blue.Bar },
                new Node("RedWay", new Place(new(0.5f, 1), new(1, 1), new(0.5f, 1), new(Gap / 4, -size * 1.3f), new(-Gap / 2, BarHeight))) { new Panel(Way), red.Bar },
            });
        }
    }

    /// <summary>The main values; bonuses come later.</summary>
    public void Show(ReadOnlySpan<int> blue, ReadOnlySpan<int> red)
    {
        // A list that is too short counts as 0 for the rows it lacks; surplus values are ignored.
        for (var i = 0; i < _rows.Length; i++)
        {
            Set(_rows[i].Blue, i < blue.Length ? blue[i] : 0);
            Set(_rows[i].Red, i < red.Length ? red[i] : 0);
        }
        // Empty lists mean a bonus of 0 in each row: old bonus texts go, red values slide back to
        // the edge and the bars follow the numbers just set.
        ShowBonus([], []);
    }

    /// <summary>
    /// Replaces the bonuses and leaves Number alone, so repeated calls don't add up.
    /// </summary>
    public void ShowBonus(ReadOnlySpan<int> blue, ReadOnlySpan<int> red)
    {
        for (var i = 0; i < _rows.Length; i++)
        {
            AddBonus(_rows[i].Blue, i < blue.Length ? blue[i] : 0, left: true);
            AddBonus(_rows[i].Red, i < red.Length ? red[i] : 0, left: false);
        }
    }

    static void Set(Column side, int value)
    {
        side.Number = value;
        side.Value.Text = value.ToString();
    }

    /// <summary>Behind the value, which makes room for it at the right edge.</summary>
    static void AddBonus(Column side, int bonus, bool left)
    {
        side.Bonus.Text = bonus > 0 ? $"+{bonus}" : "";
        // Widths are read once the texts are set. Blue's bonus moves past its value; red's bonus
        // keeps the edge and its value moves left instead.
        if (left)
            side.Bonus.Node.X = bonus > 0 ? side.Value.TextWidth + 1 : 0;
        else
            side.Value.Node.X = bonus > 0 ? -side.Bonus.TextWidth - 1 : 0;
        // Value 60 with bonus 15 gives 0.75: blue's bar runs from 0.25 to 1, red's from 0 to 0.75,
        // so both grow outwards from the middle. Sums over 100 stay at full length, and a negative
        // bonus takes nothing off.
        var part = Math.Clamp((side.Number + Math.Max(0, bonus)) / Most, 0, 1);
        side.Bar.Place = left ? new(new(1 - part, 0), new(1, 1), new(0.5f), default, default) : new(new(0, 0), new(part, 1), new(0.5f), default, default);
    }
}
