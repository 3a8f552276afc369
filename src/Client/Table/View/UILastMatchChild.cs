using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A line of the last game: who, with which cards, and what came of it.</summary>
public sealed class UILastMatchChild : Component
{
    public const float Height = 84;

    readonly Picture[] _Card = [new(), new(), new()];
    readonly Label
        _Name = new(Look.Text(18, 700) with { AlignX = AlignX.Left }),
        _Score = new(Look.Text(17, 600, Look.Quiet) with { AlignX = AlignX.Left, LineHeight = 1.4f }) { Wraps = true },
        _Money = new(Look.Text(24, 800) with { AlignX = AlignX.Right, EvenDigits = true });

    public static Node Make(CardTable.LastMatchInfo info, float width)
    {
        var row = new UILastMatchChild();
        var node = new Node("LastMatch", Place.Centre(width, Height)) { row };
        row.Init(info);
        return node;
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Row));
        for (var i = 0; i < _Card.Length; i++)
            Node.Add(new Node("Card", Place.Left(48, 67, 14 + i * 40)) { _Card[i] });
        Node.Add(new Node("Name", Place.Inset(160, 8, 350, 44)) { _Name });
        Node.Add(new Node("Score", Place.Inset(160, 36, 180, 4)) { _Score });
        Node.Add(new Node("Money", Place.Right(160, 40, 20)) { _Money });
    }

    public void Init(CardTable.LastMatchInfo info)
    {
        for (var i = 0; i < _Card.Length && i < info.Cards.Cards.Count; i++)
            _Card[i].Sprite = Helper.LoadCard(info.Cards.Cards[i]);
        _Name.Text = info.Name;
        _Score.Text = ScoreOf(info);
        var result = info.MoneySave + info.MoneyK;
        _Money.Text = MoneyOf(result);
        _Money.Colour = result > 0 ? Look.Amount : Look.Quieter;
    }

    public static string MoneyOf(long result) => (result > 0 ? "+" : "") + Helper.ChipText(result);

    public static string ScoreOf(CardTable.LastMatchInfo info) =>
        info.Status == GamePlayer.GamePlayerStatus.FOLD ? LangDB._T("หมอบ")
        : info.Cards.CardType == -1 ? LangDB._T("เล่นไม่จบรอบ")
        : Helper.CardScoreMapper(info.Cards.CardType) + Helper.CardKickerMapper(info.Cards.CardType, [.. info.Cards.Cards]).Replace('\n', ' ');
}
