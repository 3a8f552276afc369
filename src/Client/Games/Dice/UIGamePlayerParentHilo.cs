using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A dice board as it is seen: fields, dome, seats on the rim, and the own player in the foot of the screen. It books nothing. Bets stand
/// in the file .Bets, a round's end in .End.
/// </summary>
public partial class UIGamePlayerParentHilo : TableView, IDiceTableView
{
    /// <summary>Seat 0, the upper left one, is the king's; from there clockwise.</summary>
    static readonly Vector2[] Places = [new(-310, 288), new(310, 288), new(564, 164), new(564, 32), new(564, -100), new(-564, -100), new(-564, 32), new(-564, 164)];

    const float FootHeight = 120;

    readonly DiceField[] _fields;
    readonly UIDome _dome;
    readonly DiceRim _rim;
    readonly TangPanel _foot;
    readonly StakedLine _line;
    readonly Node _own;
    readonly Node _PlayerStandUI = new("Sit", Place.Left(200, 64, 34, -2));
    readonly string _dice;

    /// <param name="bundle">Where the board's pictures are.</param>
    /// <param name="dice">How the pictures of the dice begin.</param>
    /// <param name="shade">Over the fields that have lost.</param>
    public UIGamePlayerParentHilo(string bundle = "game_hilo", string dice = "", string shade = "#052a20") : base(Places, 0)
    {
        (_dice, _dome, _rim, _foot, _line) = (dice, new(dice + "dice"), new(this), new(this), new(this));
        _own = SeatSlot.Make(-1, _ => Dice.ProfileButton());
        var fields = DiceFields.Of(bundle);
        _fields = [.. fields.Select((field, i) => new DiceField(field, Game._BundleLoader?.Load<Sprite>(bundle, $"board/field{i:00}"), SKColor.Parse(shade)))];
        for (var i = 0; i < fields.Count; i++)
        {
            var type = i;
            var touch = new Button(() => PlayerTang(type)) { IsFinal = true };
            touch.LookChanged += _ => Answer(_fields[type], touch);
            Below.Add(new Node("Field" + i, Place.Centre(fields[i].Size[0], fields[i].Size[1], fields[i].At[0], fields[i].At[1])) { _fields[i], touch });
        }
    }

    public int Fields => _fields.Length;
    public new TableHilo Model => (TableHilo)base.Model;
    DiceScene Dice => Model._SceneGame;

    protected override void Attached()
    {
        Below.Add(new Node("Staked", Place.Centre(300, 26, 328, -181)) { _line });
        base.Attached();
        // Who sits above is in front, as at the left: a rim reaches up to the chips there.
        for (var seat = 4; seat >= 2; seat--)
            Slots[seat].Node.ToFront();
        Node.Add(new Node("Tray", Place.Centre(0, 0, 0, 228)) { _dome });
        Node.Add(new Node("Rim", Place.Centre(256, 34, 0, -206)) { _rim });
        _PlayerStandUI.Add(new GoldButton("นั่ง", Look.Green, () => SeatAction(-1), 28, Resources.Icon("stand")));
        _own.Place = Place.At(0, 0.5f, 100, 100, 58, -2 - SeatWidget.FaceHeight);
        Node.Add(new Node("OwnFoot", Place.BottomBar(FootHeight)) { _foot, _own, _PlayerStandUI });
        _own.Active = false;
        _own.Get<SeatSlot>()!.Invites = false;
        Above.ToFront();
    }

    // ---- seats

    public override SeatWidget NewPlayer() => new UIGamePlayerChildHilo();

    static bool IsMe(GamePlayer.GamePlayerData player) => player.UserID == Game.Me.UserID;

    /// <summary>The own player has a place apart, whatever the seat; from seat 8 on there is none.</summary>
    protected override SeatSlot? SlotFor(int seat, GamePlayer.GamePlayerData player) => IsMe(player) ? _own.Get<SeatSlot>() : base.SlotFor(seat, player);

    protected override SeatWidget NewPlayer(int seat, GamePlayer.GamePlayerData player) => new UIGamePlayerChildHilo(IsMe(player));

    /// <summary>Free places don't show: there is a button to sit down.</summary>
    protected override bool Invites(int seat) => false;

    public override void UpdateSeatObject()
    {
        base.UpdateSeatObject();
        _own.Active = Seated;
        _PlayerStandUI.Active = !Seated;
        _rim.Count(Model.GetPlayers().Count(static player => player is not null));
        Dice.ListPlayers();
    }

    protected override void LayOut(int seat, Vector2 at)
    {
        if (Player(seat) is not { } player || IsMe(player.PlayerData))
            return;
        // Below the upper two it leaves room for what those beside them say.
        if (at.Y > 175)
            player.ChatBubblePos.Position = new(at.X < 0 ? 42 : -42, -110);
        else
            player.TalkInwards(at.X);
        player.Item.Position = new(at.X < 0 ? 46 : -46, 46);
        player.Item.Scale = new(0.7f);
    }

    public void MakeKingFrame()
    {
        if (Player(TableHilo.KingsSeat) is UIGamePlayerChildHilo king && !IsMe(king.PlayerData))
            king.MakeKing(new(85, 22));
    }

    /// <summary>At once: bets stay on the board, and what they win comes to the balance.</summary>
    public override void SendStand()
    {
        Sound.playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Model.SendStand();
    }

    // ---- where things fly from and to

    /// <summary>The dome is the dealer's place.</summary>
    protected override Vector2 DealerSeat => new(0, 262);

    /// <summary>Who has no place on the screen is somewhere behind the sign that counts the players.</summary>
    protected override Vector2? PointOf(int seat) => seat >= Places.Length && seat != OwnSeat ? new(84, -206) : base.PointOf(seat);
}
