using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The Pokdeng table as it is seen: nine seats in a ring, and the bank behind the table. Deal and payout stand in
/// UIGamePlayerParentPokdeng.Game.cs.
/// </summary>
public sealed partial class UIGamePlayerParentPokdeng() : CardTableView([.. UIGamePlayerParent.Ring, Throne], UIGamePlayerParent.Ring.Length), ITablePokdengView
{
    const int King = TablePokdeng.KingsSeat;

    /// <summary>The king's seat, beside the dealer.</summary>
    static readonly Vector2 Throne = new(76, 213);

    /// <summary>Chips of a bet, and their amount close below: two seats' bets lie near each other.</summary>
    const float BetUp = 27, AmountDown = -14;

    readonly UIDealerPokdengCard _DealerCard = new();

    /// <summary>Where the own bet goes, while it is asked for.</summary>
    readonly Node _betHere = new("BetHere", Place.Centre(132, 62)) { Active = false };
    bool? _kingSits;

    public new TablePokdeng Model => (TablePokdeng)base.Model;

    public override SeatWidget NewPlayer() => new UIGamePlayerChildPokdeng();
    protected override SeatWidget NewPlayer(int seat, GamePlayer.GamePlayerData player) => new UIGamePlayerChildPokdeng(king: seat == King);
    UIGamePlayerChildPokdeng? Pokdeng(int seat) => Player(seat) as UIGamePlayerChildPokdeng;

    protected override Vector2 DealerSeat => new(_kingSits == true ? -80 : 0, 175);

    /// <summary>Who pays and collects.</summary>
    Vector2 Bank => _kingSits == true ? FaceOf(King) : DealerSeat;

    protected override void AddMiddle()
    {
        Below.Add(new Node("DealerCard", Place.Centre(0, 0, 0, 93)) { _DealerCard });
        if (Game._BundleLoader?.IsReady() == true)
            _betHere.Add(new Picture(Game._BundleLoader.Load<Sprite>("game_pokdeng", "table/bet")));
        _betHere.Add(new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.Text(16, 700, Look.OnFelt)), new DetectTextLang("วางเดิมพัน") });
        _betHere.Position = Bottom + ChipPosAt(Bottom);
        Below.Add(_betHere);
    }

    protected override void Attached()
    {
        base.Attached();
        for (var seat = 0; seat < Slots.Count; seat++)
        {
            BetPlace(seat).Find("img")!.Y = BetUp;
            BetPlace(seat).Find("chip")!.Y = AmountDown;
        }
        Slots[King].Node.Active = false;
    }

    // ---- seats

    public override void MakePlayer(int seat, GamePlayer.GamePlayerData player)
    {
        base.MakePlayer(seat, player);
        if (seat != King)
            return;
        _DealerCard.ClearData();
        Player(seat)?.MakeKing(new(0, -72));
    }

    protected override bool Invites(int seat) => seat != King && base.Invites(seat);

    public override void UpdateSeatObject()
    {
        base.UpdateSeatObject();
        var king = Slots[King].Player is not null;
        Slots[King].Node.Active = king;
        for (var seat = 0; seat < Slots.Count; seat++)
            BetPlace(seat).Find("chip")!.Get<UIChip>()!.IsOwn = seat == OwnSeat;
        if (king == _kingSits)
            return;
        ((SceneGamePokdeng)TableScene).ShareDealersPlace(king, atOnce: _kingSits is null);
        _kingSits = king;
    }

    protected override void LayOut(int seat, Vector2 at)
    {
        base.LayOut(seat, at);
        if (Player(seat) is not { } player)
            return;
        // Below the king lie the bank's cards; above the upper left seat is the button that asks for the bank.
        if (seat == King)
            player.ChatBubblePos.Position = new(-56, 10);
        else if (at is { X: < -400, Y: > 0 })
            player.ChatBubblePos.Position = new(0, 80);
    }

    // ---- the own bet, and the own turn

    protected override CmdPanel NewCmdPanel() => new UIPlayCmdPokdeng(Model);
    protected override AutoPanel NewAutoPanel() => new UIPlayAutoPokdeng(Model);

    public bool ShowBetUI()
    {
        _betHere.Active = true;
        return ShowPanel("CanvasBetCmd", () => new UIBetCmd(Model));
    }

    public override void HideCmdUI()
    {
        base.HideCmdUI();
        _betHere.Active = false;
    }
}
