using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a roll is called, alone and behind its sum.</summary>
public readonly record struct DiceVerdict(string Name, string Sum, SKColor Colour, Gradient Body);

/// <summary>The scene of a dice board: what Hilo and TaoPuPla share.</summary>
public abstract class DiceScene : SceneGame, IDiceScene
{
    readonly Node _last = new("LastRolls", Place.TopLeft(176, 46, 78, 15));

    /// <summary>The model, for the board's panels.</summary>
    public new TableHilo? Model => (TableHilo?)_Table;

    /// <summary>The game's name in events.</summary>
    public abstract string EventName { get; }

    /// <summary>The event of the button for the other players.</summary>
    protected abstract string OtherPlayers { get; }

    protected abstract TableHilo NewTable(IDiceTableView? view);

    /// <summary>A die's face, flat.</summary>
    public abstract Sprite? FaceOf(int face);

    /// <summary>The lines of the help window.</summary>
    public abstract IReadOnlyList<UIDiceHelp.Tip> Tips { get; }

    /// <summary>What the last roll looks like in the corner.</summary>
    protected abstract IEnumerable<Node> LastRolls(IReadOnlyList<int[]> rolls);

    /// <summary>What a roll is called, where it has a name.</summary>
    public virtual DiceVerdict? VerdictOf(int[] dice) => null;

    /// <summary>The scene, with the lanterns of the room behind the glass and the seats.</summary>
    protected Node Build(string bundle, UIGamePlayerParentHilo board)
    {
        var main = Build(bundle, board, RoomTong(Place.Centre(300, 26, -328, -181)), new Node("Tip", Place.Centre(116, 32, 181, 248)) { TipButton });
        main.Find("Near")!.Index = 1;
        _last.Add(new Panel(Look.Pill));
        _last.Add(new Node("Rolls"));
        _last.Add(new Button(Popups.Opens("CanvasHistory")));
        _last.Active = false;
        var corners = main.Find("HUD")!;
        // No tax is told here: the gold takes its place.
        corners.Find("SmallPrint")!.Place = corners.Find("Gold")!.Place = Place.TopRight(112, 24, 16, 66);
        corners.Add(_last);
        corners.Add(new Node("King", Place.TopRight(128, 36, 16, 96)) { new GoldButton("ชิงเจ้ามือ", Look.Violet, Popups.Opens("CanvasKingList"), 17, Resources.Sprite("UI/effect/win_crown")) });
        return main;
    }

    // ---- once the board stands

    protected override void OnStart()
    {
        // The foot holds chat and stickers, the right corner a seat.
        Node.Find("Buttons/Chat")!.Place = Place.BottomLeft(50, 50, 275, 33);
        Node.Find("Buttons/Stickers")!.Place = Place.BottomLeft(50, 50, 335, 33);
        // Between the upper seats, which keep their distance in any window.
        Node.Find("Buttons/Offers")!.Place = Place.Top(Screen.ReferenceWidth - 340, 100);
        // Below the last rolls, up to the king's plate.
        Node.Find("Buttons/QuickTournament")!.Place = Place.TopLeft(178, 40, 78, 84);
        Qel.FirebaseAT.LogEvent($"{EventName}_game_view");
        _Table = NewTable(Node.GetBelow<IDiceTableView>());
        _Table.Open(SceneGameData.TablePlayer);
        // Rounds follow each other: whoever comes is in the middle of one.
        _Table._GameStart = true;
        UpdateRoomTongText();
        UpdateUserChip();
        UpdateUserGold();
    }

    /// <summary>Who stands is asked for the buy-in at once. Only this time, closing the question leads out again. Whose last chips lie on the board watches them.</summary>
    protected override void Standing()
    {
        if (Game.Me.Chip < Game.GetRoom()?.Data.Cost)
            return;
        Node.GetBelow<TableView>()?.SeatAction(-1);
        if (_windows.IsOpen("CanvasChipIn"))
            _windows.Get<UIChipIn>("CanvasChipIn")?.SetupCloseAction(LeaveRoom);
    }

    /// <summary>The odds hold the house's share already.</summary>
    public override void UpdateTax() { }

    // ---- the server's messages

    public void MakeChipOnTable(List<TableHilo.DownData> bets) => Model?.MakeChipOnTable(bets);
    public void MakeGameHistory(List<int[]> history) => Model?.MakeGameHistory(history);
    public void AddRoll(int[] dice) => Model?.AddRoll(dice);
    public void TweenPlayerTang(int seat, long chip, int dice_type) => Model?.TweenPlayerTang(seat, chip, dice_type);
    public void TableGameEnd(int[] dice, List<TableHilo.RewardData> rewards, long chip) => Model?.GameEnd(dice, rewards, chip);
    public void SetKingMoney(long amount) => Model?.SetKingMoney(amount);

    public void SendTableTang(long chip, int type)
    {
        if (GameNetwork.Line is not { } line)
            return;
        Qel.FirebaseAT.LogEvent($"{EventName}_game_player_action");
        line.SendPlayerPlay(type, chip);
    }

    public override void SetKingState(bool state)
    {
        base.SetKingState(state);
        if (state)
            Node.GetBelow<IDiceTableView>()?.MakeKingFrame();
    }

    // ---- windows

    public void ShowHelpUI() => _windows.Open("CanvasHelpDice");

    public void ShowUIPlayer()
    {
        Qel.FirebaseAT.LogEvent(OtherPlayers);
        _windows.Open("CanvasUIPlayer");
    }

    public override void ListPlayers()
    {
        if (!_windows.IsOpen("CanvasUIPlayer") || _windows.Get<UIUIPlayer>("CanvasUIPlayer") is not { } list)
            return;
        list.Clear();
        for (var seat = 0; seat < TableHilo.Seats; seat++)
            if (Model?.PlayerAt(seat) is { } player)
                list.DoPlayerSit(seat, player);
    }

    /// <summary>The last rolls have changed.</summary>
    public void ShowHistory()
    {
        var rolls = Model?.Rolls ?? [];
        _last.Active = rolls.Count > 0;
        var place = _last.Find("Rolls")!;
        place.RemoveChildrenNow();
        foreach (var node in rolls.Count > 0 ? LastRolls(rolls) : [])
            place.Add(node);
        if (place.Children is [.., var end])
            _last.Width = end.X + end.Width + 12;
        Scene.Find<UIHistory>()?.SetData();
    }
}
