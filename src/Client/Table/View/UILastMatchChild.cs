/*
 * Builds one finished row from a player's result in the last game. Make puts the component into a
 * node, which creates the pictures and labels, and then Init fills them once from the record. The
 * caller passes in how a hand is put into words, so the row itself knows no game's rules.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A line of the last game: who, with which cards, and what came of it.</summary>
public sealed class UILastMatchChild : Component
{
    static readonly SKColor Won = new(0x8f, 0xf0, 0x9a), Lost = new(0xff, 0x9a, 0x8c);
    static readonly Surface Own = Look.Row.With(body: Gradient.Down((0, "#cc7a5a1e"), (1, "#cc4a3510")), rim: Look.Gold);

    readonly Panel _panel = new(Look.Row);
    readonly Picture[] _Card = [new(), new(), new()];
    readonly Label
        _Name = new(Look.Text(18, 700) with { AlignX = AlignX.Left }),
        _Score = new(Look.Text(16, 700, Look.Quiet) with { LineHeight = 1.3f }) { Wraps = true },
        _Money = new(Look.Text(22, 800) with { AlignX = AlignX.Right });

    public static Node Make(CardTable.LastMatchInfo info, Func<Game.CardInfo, string> handText)
    {
        var row = new UILastMatchChild();
        var node = new Node("Row", Place.Centre(618, 66)) { row };
        row.Init(info, handText);
        return node;
    }

    protected override void Attached()
    {
        Node.Add(_panel);
        // Cards 40 wide stand 44 apart: left edges at 10, 54 and 98, the last one ending at 138,
        // before the name at 184.
        for (var i = 0; i < _Card.Length; i++)
            Node.Add(new Node("Card", Place.Left(40, 56, 10 + i * 44)) { _Card[i] });
        Node.Add(new Node("Name", Place.Left(150, 40, 184)) { _Name });
        Node.Add(new Node("Score", Place.Left(160, 58, 340)) { _Score });
        Node.Add(new Node("Money", Place.Right(110, 40, 8)) { _Money });
    }

    void Init(CardTable.LastMatchInfo info, Func<Game.CardInfo, string> handText)
    {
        _panel.Material = info.Self == 1 ? Own : Look.Row;
        // Stops at the shorter of the two: a hand of two leaves the third picture without a
        // sprite, and cards beyond the third are not shown.
        for (var i = 0; i < _Card.Length && i < info.Cards.Cards.Count; i++)
            _Card[i].Sprite = Helper.LoadCard(info.Cards.Cards[i]);
        var result = info.MoneySave + info.MoneyK;
        (_Name.Text, _Score.Text, _Money.Text) = (info.Name, ScoreOf(info, handText), MoneyOf(result));
        _Money.Colour = result > 0 ? Won : result < 0 ? Lost : Look.Quiet;
    }

    /// <summary>
    /// Only a gain gets its sign here; zero and losses stay as ChipText writes them.
    /// </summary>
    public static string MoneyOf(long result) => (result > 0 ? "+" : "") + Helper.ChipText(result);

    /// <summary>
    /// A fold is tested first, so it wins over a card type of -1; handText is asked only when
    /// neither applies.
    /// </summary>
    public static string ScoreOf(CardTable.LastMatchInfo info, Func<Game.CardInfo, string> handText) =>
        info.Status == GamePlayer.GamePlayerStatus.FOLD ? LangDB._T("หมอบ")
        : info.Cards.CardType == -1 ? LangDB._T("เล่นไม่จบรอบ")
        : handText(info.Cards);
}
