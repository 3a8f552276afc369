using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The boxers by the chips that bets on them have won, in the lobby's drawer.</summary>
public sealed partial class BoxerRanking : Component, IBoxerRanking
{
    const int Rows = 8;
    const float High = 54, Gap = 6;

    sealed class Boxer
    {
        public readonly Face image = new(2.6f);
        public readonly Label name = new(Look.Text(18, 700) with { AlignX = AlignX.Left });
        public readonly Pair chip = new(Look.Text(17, 800, Look.Amount) with { EvenDigits = true }, 20, Resources.Sprite("UI/chips/chip5"));
    }

    readonly Boxer[] _Boxer = [.. Enumerable.Range(0, Rows).Select(static _ => new Boxer())];

    public static Node Template() => new("UIBoxerRank") { new BoxerRanking() };

    protected override void Attached()
    {
        var list = new Node("List") { new Rows { Gap = Gap } };
        for (var i = 0; i < Rows; i++)
        {
            var rank = new RankingIcon();
            rank.Show(i + 1);
            list.Add(new Node($"Boxer{i + 1}", Place.Centre(100, High))
            {
                new Panel(Look.Row),
                new Node("Rank", Place.Left(36, 44, 6)) { rank },
                new Node("Photo", Place.Left(High - 14, High - 14, 47)) { _Boxer[i].image },
                new Node("Name", Place.Inset(98, 3, 8, High / 2 - 2)) { _Boxer[i].name },
                new Node("Chips", Place.Inset(98, High / 2 - 2, 8, 5)) { new Node("Amount", Place.Left(10, 26)) { _Boxer[i].chip } },
            });
        }
        Node.Add(ScrollList.Make(list));
    }

    protected override void Shown() => UpdateObject();

    public void UpdateObject()
    {
        for (var i = 0; i < Rows; i++)
        {
            var stat = i < _BoxerStat.Count ? _BoxerStat[i] : default(BoxerStat?);
            _Boxer[i].image.Show(BoxerLooks.Portrait(stat?.id ?? 0));
            _Boxer[i].name.Text = stat?.name ?? "???";
            _Boxer[i].chip.Text.Text = stat is { } known ? Helper.ChipText(known.chip) : "???";
        }
    }
}
