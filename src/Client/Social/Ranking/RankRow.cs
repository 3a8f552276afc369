using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A row of a ranking: place, face, VIP level, name and amount.</summary>
/// <param name="wide">Name and amount stand beside each other, without an emblem; else below each other.</param>
/// <param name="write">How the amount is written.</param>
/// <param name="emblem">There is room for a VIP level.</param>
public sealed class RankRow(float height, bool wide = false, Func<long, string>? write = null, bool emblem = true) : ListRow<Ranked>
{
    readonly RankingIcon _rank = new();
    readonly Face _photo = new(2.6f);
    readonly Picture _emblem = new();
    readonly Label _name = new(Look.Text(wide ? 21 : 18, 700) with { AlignX = AlignX.Left });
    readonly Pair _chip = new(Look.Text(wide ? 21 : 17, 800, Look.Amount) with { EvenDigits = true }, wide ? 26 : 20, Resources.Sprite("UI/chips/chip5"));

    protected override void Attached()
    {
        Node.Resize(new(Node.Size.X, height));
        var face = height - 14;
        var left = wide ? 134 : (emblem ? 154f : 110f) - (62 - height);
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Rank", Place.Left(36, 44, wide ? 14 : 6)) { _rank });
        Node.Add(new Node("Photo", Place.Left(face, face, wide ? 62 : 47)) { _photo });
        if (!wide && emblem)
            Node.Add(new Node("Emblem", Place.Left(44, 44, left - 52)) { _emblem });
        Node.Add(new Node("Name", wide ? Place.Inset(left, 0, 190, 0) : Place.Inset(left, 3, 8, height / 2 - 2)) { _name });
        Node.Add(new Node("Chips", wide ? Place.Right(170, 34, 20) : Place.Inset(left, height / 2 - 2, 8, 5))
        {
            new Node("Amount", (wide ? Place.Right(10, 30) : Place.Left(10, 26))) { _chip },
        });
    }

    public override void Setup(Ranked player)
    {
        _rank.Show(player.Rank);
        if (player.Portrait is not null)
            _photo.Show(player.Portrait);
        else
            _photo.Show(player.LoginType, player.UserName, player.LineUrl);
        _emblem.Sprite = player.Vip < 0 ? null : Resources.Sprite($"UI/vip/level{VIPBenefit.Row(player.Vip):00}");
        _name.Text = player.Name;
        _chip.Text.Text = write?.Invoke(player.Amount) ?? $"{player.Amount:n0}";
    }
}
