/*
 * Shows two pages behind tabs: the table of hands with the player's own marked, and the results of
 * the last game. Template builds the window, and Attached fills the first page from the current
 * scene's Tips. The second is filled anew each time OpenLastMatch succeeds. When the hand changes,
 * HighLightScore refreshes whichever page is open. The current scene must be a CardScene from
 * Template on, as its tips, hand and results are read through Table.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What hands are worth, with the own one marked, and who won and lost in the last game.</summary>
public sealed class UIHelp : Component
{
    /// <summary>A kind of hand: its name, how it comes about, and cards that make it.</summary>
    public sealed record Tip(string Name, string What, params int[] Cards);

    static readonly Surface Marked = new() { Body = SKColors.Transparent, Rim = Look.Gold, RimWidth = 3, Radius = 14 };

    readonly Node _HighLight = new("HighLight", Place.TopBar(66)) { Active = false };
    readonly Node _CardScoreParent = new("CardScore", Place.Inset(28, 100, 28, 24)), _LastMatchUI = new("LastMatch", Place.Inset(28, 100, 28, 24)) { Active = false };
    readonly Node _LastMatchContent = new("Content") { new Rows { Gap = 6 } };
    readonly Tab _ToggleCardScore, _ToggleLastMatch;

    UIHelp()
    {
        var tabs = new ToggleGroup();
        _ToggleCardScore = new("ลำดับไพ่", tabs, on => { if (on) OpenCardScore(); }, on: true);
        _ToggleLastMatch = new("เกมล่าสุด", tabs, on => { if (on) OpenLastMatch(); });
    }

    /// <summary>
    /// Where the scene has no HandText, the tab of the last game is inactive and the other one
    /// moves from -122 to the middle.
    /// </summary>
    public static Node Template()
    {
        var help = new UIHelp();
        return new Node("CanvasHelp")
        {
            new Node("Window", Place.Centre(700, 580, 0, -8))
            {
                new WindowFrame("ช่วยเหลือ", closes: true),
                new Node("ScoreTab", Place.Top(230, 46, Table.HandText is null ? 0 : -122, 42)) { help._ToggleCardScore },
                new Node("LastTab", Place.Top(230, 46, 122, 42)) { Active = Table.HandText is not null }.Holding(help._ToggleLastMatch),
                help._CardScoreParent,
                help._LastMatchUI,
            },
            help,
        };
    }

    protected override void Attached()
    {
        _HighLight.Add(new Panel(Marked));
        var tips = Table.Tips;
        // Rows are 70 high and start every 76, which leaves a gap of 6. MarkOwnHand counts with
        // the same 76, so both must change together.
        for (var i = 0; i < tips.Count; i++)
            _CardScoreParent.Add(new Node("Row" + i, Place.TopBar(70, i * 76))
            {
                new Panel(Look.Row),
                Cards(tips[i].Cards),
                new Node("Kind", Place.Left(150, 40, 190)) { new Label(Look.Outlined(26, 4, Look.Amount) with { AlignX = AlignX.Left }), new DetectTextLang(tips[i].Name) },
                new Node("What", Place.Inset(340, 0, 14, 0)) { new Label(Look.Text(18, 600, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang(tips[i].What) },
            });
        _CardScoreParent.Add(_HighLight);
        _LastMatchUI.Add(ScrollList.Make(_LastMatchContent, 0));
    }

    static Node Cards(int[] cards)
    {
        // Two or three cards lie 50 apart, four 33.3, so the last of three and the last of four
        // both start at 100. A single card divides by a float zero, which gives infinity, and Min
        // still returns 50.
        const float height = 60;
        // four take no more room than three
        var step = Math.Min(50, 100f / (cards.Length - 1));
        var fan = new Node("Cards", Place.Left(160, height, 14));
        for (var i = 0; i < cards.Length; i++)
            fan.Add(new Node("Card" + (i + 1), Place.Left(height * 100 / 140, height, i * step)) { new Picture(Helper.LoadCard(cards[i])) });
        return fan;
    }

    static CardScene Table => Game.GetSceneGame<CardScene>()!;

    public int SelectedPage => _LastMatchUI.Active ? 1 : 0;

    // ---- what hands are worth

    public void OpenCardScore()
    {
        // Set silently, because the tab's own callback leads to this method.
        _ToggleCardScore.SetSilently(true);
        (_CardScoreParent.Active, _LastMatchUI.Active) = (true, false);
        MarkOwnHand(false);
    }

    /// <summary>The own hand has changed: it is marked, or the account of the last game is drawn anew.</summary>
    public void HighLightScore(bool game_end)
    {
        if (SelectedPage == 1)
            OpenLastMatch();
        else
            MarkOwnHand(game_end);
    }

    public void ClearHighlightScore() => _HighLight.Active = false;

    /// <summary>Only once every card of it has been opened.</summary>
    void MarkOwnHand(bool game_end)
    {
        // Cleared first, so that each early return below leaves no row marked.
        ClearHighlightScore();
        if (Table is not { GamePlayerData: { Cards: { Cards.Count: > 0 } hand } own } table)
            return;
        var open = Enumerable.Range(0, hand.Cards.Count).All(own.HasOpened);
        // While the game runs, each card must have been opened; at its end neither that nor
        // _GameStart matters. TipFor has to give an index into Tips, and null or a negative number
        // marks nothing. Row 2 puts the mark at 152.
        if (!game_end && !(open && table.Model is { _GameStart: true }) || table.TipFor(hand) is not (>= 0 and var row))
            return;
        _HighLight.Place = Place.TopBar(70, row * 76);
        _HighLight.Active = true;
    }

    // ---- the last game

    public void OpenLastMatch()
    {
        // The newest game stands first in the list. A missing model or an empty list fails the
        // pattern too, and the player is sent back to the table of hands with a notice.
        if (Table is not { Model.LastGameList: [var last, ..] } table)
        {
            _ToggleCardScore.On = true;
            Game.ShowNotify(LangDB._T("ยังไม่มีข้อมูลเกมล่าสุดค่ะ"));
            return;
        }
        _ToggleLastMatch.SetSilently(true);
        (_CardScoreParent.Active, _LastMatchUI.Active) = (false, true);
        // The page may be open already when HighLightScore calls, so the old lines go before new
        // ones come.
        _LastMatchContent.RemoveChildrenNow();
        // The player's own line comes first, the others by their sum from highest to lowest.
        // HandText must be set here; the tab is active only when it is.
        foreach (var line in last.Values.OrderByDescending(static l => l.Self).ThenByDescending(static l => l.MoneySave + l.MoneyK))
            _LastMatchContent.Add(UILastMatchChild.Make(line, table.HandText!));
    }
}
