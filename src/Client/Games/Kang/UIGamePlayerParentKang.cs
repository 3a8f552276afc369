using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The Kang table as it is seen: five seats, the own one beside a large hand, and between them the pile to draw from and the heap of
/// discards. Discards, claims and the end of a game stand in UIGamePlayerParentKang.Game.cs.
/// </summary>
public sealed partial class UIGamePlayerParentKang() : CardTableView(Ring, Ring.Length), ITableKangView
{
    const int FullDeck = 52, CardsPerEdge = 4;
    const float PileCard = 66 / UIHand.Width;

    static readonly Vector2[] Ring = [new(330, 212), new(500, -30), new(-236, -238), new(-500, -30), new(-330, 212)];
    static readonly Vector2 Pile = new(-92, 8);
    static readonly Surface CountBody = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f };

    readonly Node _pile = new("Deck", Place.Centre(0, 0, Pile.X, Pile.Y)), _thrown = new("Thrown", Place.Centre(0, 0));
    /// <summary>Under the thrown cards, as long as there are any.</summary>
    readonly Node _shade = new("Shade", Place.Centre(260, 148, 110, -8)) { Active = false };
    readonly Label _CardCountTxt = new(Look.Text(18, 800, Look.Amount) with { EvenDigits = true });
    readonly Node _sit = new("Sit", Place.Centre(190, 60));

    /// <summary>What each seat has won or lost, and the signs of an end. They go with the ring.</summary>
    readonly Node[] _marks = [.. Ring.Select(static _ => new Node("Marks", Place.Centre(0, 0)) { Touchable = false })];
    int _CardCount;

    public new TableKang Model => (TableKang)base.Model;

    /// <summary>Places in the own hand: a group of one rank.</summary>
    public int[] SelectedCard { get; private set; } = [];

    public override SeatWidget NewPlayer() => new UIGamePlayerChildKang(AutoSelectCard);
    UIGamePlayerChildKang? Kang(int seat) => Player(seat) as UIGamePlayerChildKang;

    protected override void AddMiddle()
    {
        if (Game._BundleLoader?.IsReady() == true)
            _shade.Add(new Picture(Game._BundleLoader.Load<Sprite>("game_kang", "table/shade")));
        for (var edge = 0; edge < FullDeck / CardsPerEdge; edge++)
            _pile.Add(new Node("card", Place.Centre(UIHand.Width * PileCard, UIHand.Height * PileCard, -0.9f * edge, 2.2f * edge)) { new Picture(Helper.LoadCard(Helper.CardBack)) });
        _pile.Add(new Node("Count", Place.Centre(48, 27, -2, -56)) { new Panel(CountBody), new Node("Text") { _CardCountTxt } });
        Below.Add(_pile);
        Below.Add(_shade);
        Below.Add(_thrown);
        SetCardCount(FullDeck);
    }

    protected override void Attached()
    {
        base.Attached();
        _sit.Add(new GoldButton("นั่ง", Look.Green, () =>
        {
            SoundManager.Click();
            Model.SendSit(-1, 0, true);
        }, 30));
        Node.Add(_sit);
        foreach (var marks in _marks)
            Node.Add(marks);
        Above.ToFront();
    }

    // ---- seats

    /// <summary>There is one button for all free seats.</summary>
    protected override bool Invites(int seat) => false;

    /// <summary>What is still shown there was won or lost by who sat there before.</summary>
    public override void MakePlayer(int seat, GamePlayer.GamePlayerData player)
    {
        base.MakePlayer(seat, player);
        if ((uint)seat < (uint)_marks.Length)
            ClearMarks(seat);
    }

    public override void UpdateSeatObject()
    {
        base.UpdateSeatObject();
        _sit.Active = OwnSeat < 0 && Model.GetEmptySeatFirst() >= 0;
        // Somebody else may sit where the own seat would be.
        _sit.Position = Slots[OwnPlace].Player is null ? Bottom + new Vector2(0, -10) : new(130, -262);
    }

    protected override void LayOut(int seat, Vector2 at)
    {
        base.LayOut(seat, at);
        LayOutMarks(seat, at);
        if (Kang(seat) is not { } player)
            return;
        player.PlaceHand(Vector2.Lerp(player.Card.LocalPosition, HandAt(at, player.IsOwn), Pace));
        // Below the upper seats lie their hands.
        if (at.Y > 175)
            player.ChatBubblePos.Position = new(56 * Inwards(at), 44);
    }

    static bool IsBottom(Vector2 seat) => Vector2.DistanceSquared(seat, Ring[2]) < 1;
    static float Inwards(Vector2 seat) => seat.X < 0 ? 1 : -1;

    /// <summary>Where a seat's hand lies, from the seat.</summary>
    static Vector2 HandAt(Vector2 seat, bool own) =>
        own ? new(260, 30) : seat.Y > 0 ? new(-18, -139) : IsBottom(seat) ? new(150, -10) : new(135 * Inwards(seat), -39);

    /// <summary>Where its result stands.</summary>
    static Vector2 ResultAt(Vector2 seat) => IsBottom(seat) ? new(0, 94) : seat.Y > 0 ? new(-18, -182) : new(130 * Inwards(seat), -83);

    public override Vector2 DealerPosAt(Vector2 seat) =>
        IsBottom(seat) ? new(-82, 40) : new(75 * Inwards(seat), seat.Y > 0 ? -40 : -70);

    // ---- the pile and the deal

    public void SetCardCount(int count)
    {
        _CardCount = Math.Clamp(count, 0, FullDeck);
        _CardCountTxt.Text = _CardCount.ToString();
        var edges = (_CardCount + CardsPerEdge - 1) / CardsPerEdge;
        for (var edge = 0; edge < FullDeck / CardsPerEdge; edge++)
            _pile.Children[edge].Active = edge < edges;
    }

    protected override Vector2 Deck => _pile.ToScreen(new(0, 20));

    protected override void Shuffled(List<Table.PlayersTong> player_tong) => Model.Later(1, () =>
    {
        if (StopsDeal())
            return;
        // Who has gone by now is dealt nothing here.
        TakeHands(Model.Hands - Enumerable.Range(0, Slots.Count).Count(IsDealt));
        Deal(0, TableKang.StartHand);
    });

    public void TakeHands(int hands) => SetCardCount(_CardCount - hands * TableKang.StartHand);

    protected override void ThrowCard(int idx, int seat, bool sounds)
    {
        base.ThrowCard(idx, seat, sounds);
        SetCardCount(_CardCount - 1);
    }

    public void DealOneCard(int seat)
    {
        if (StopsDeal())
            return;
        if (!TableScene.CatchesUp)
        {
            ThrowCard(TableKang.Seats, seat, sounds: false);
            return;
        }
        if (seat != OwnSeat)
            Kang(seat)?.ShowPlayerCard(0, seat);
        SetCardCount(_CardCount - 1);
    }

    // ---- the own turn

    protected override CmdPanel NewCmdPanel() => new UIPlayCmdKang(this);

    public override void HideCmdUI()
    {
        base.HideCmdUI();
        Select([]);
    }

    /// <summary>Chooses the group that the card at this place belongs to; with -1 the one that counts most.</summary>
    public void AutoSelectCard(int idx) => Select(Model.GetTablePlayerData()?.Cards is { } hand ? Helper.SelectCardKang([.. hand.Cards], idx) : []);

    void Select(int[] cards)
    {
        SelectedCard = cards;
        Kang(OwnSeat)?.HilightCard(cards);
    }
}
