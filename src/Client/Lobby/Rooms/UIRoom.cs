using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The rooms of a card or dice game by their stakes. Dice games join the stake; card games show its tables first. Only
/// NineK has kinds of rooms, and tables for nine or five.
/// </summary>
public sealed class UIRoom : Component
{
    const float Width = 980, Height = 590;

    readonly Game.PlayGame _game;
    readonly Label _TxtChip = new(Look.Counter), _AllPlayer, _TxtKonToggle = new(Look.Outlined(24, 3), "9");
    readonly Node _Rows = new("Rows") { RoomRow.Rows };
    readonly Node _RoomList = new("RoomList", RoomHead.List), _TableArea = new("TableList", Place.Inset(24, 104, 24, 24)) { Active = false };
    readonly Node _Empty;
    readonly Node _BackBTN = new("Back", Place.At(0, 1, 54, 54, 12, -12)) { Active = false };
    readonly UITableList _TableList;
    bool _Seat9 = true;

    /// <summary>Whose tables were shown last.</summary>
    int _stake;

    bool HasKinds => _game == Game.PlayGame.NINEK;

    /// <summary>The kind of rooms that is chosen, and whether their tables are for nine or five.</summary>
    int Mode => HasKinds ? Game.RoomCardMode % 2 + (_Seat9 ? 0 : 2) : 0;

    UIRoom(Game.PlayGame game)
    {
        (_game, _Empty, _TableList) = (game, RoomHead.NoRooms(game), new(() => ShowTables(false)));
        _AllPlayer = HasKinds ? new(Look.Body) { Rich = true, Wraps = true } : RoomHead.Players();
    }

    /// <summary>The window with the rooms of a game.</summary>
    public static string WindowOf(Game.PlayGame game) => game switch
    {
        Game.PlayGame.HILO => "CanvasRoomHilo",
        Game.PlayGame.POKDENG => "CanvasRoomPokdeng",
        Game.PlayGame.TAOPUPLA => "CanvasRoomTaoPuPla",
        Game.PlayGame.KANG => "CanvasRoomKang",
        Game.PlayGame.CHICKEN => "CanvasRoomChicken",
        Game.PlayGame.BOXING => "CanvasRoomBoxing",
        _ => "CanvasRoom",
    };

    public static Node Template(Game.PlayGame game, string title)
    {
        var rooms = new UIRoom(game);
        rooms._RoomList.Add(ScrollList.Make(rooms._Rows, 0));
        rooms._RoomList.Add(rooms._Empty);
        rooms._TableArea.Add(rooms._TableList);
        rooms._BackBTN.Add(new IconButton(Resources.Icon("back"), rooms.BackToSelectRoom));
        var window = new Node("Window", Place.Centre(Width, Height, 0, -10))
        {
            new WindowFrame(title, closes: true),
            RoomHead.Chips(rooms._TxtChip, rooms.UpdateChip),
            new Node("AllPlayer", rooms.HasKinds ? Place.Top(400, 64, 0, 36) : Place.TopRight(400, 44, 40, 46)) { rooms._AllPlayer },
            rooms._RoomList,
            rooms._TableArea,
            rooms._BackBTN,
            UINextTimeTournament.Banner(game, Place.Bottom(460, 86, 0, -52)),
        };
        if (rooms.HasKinds)
            window.Add(new Node("RoomMode", Place.TopRight(120, 48, 40, 44))
            {
                new GoldButton("", Look.Blue, rooms.ChangeRoomMode) { Rests = true },
                new Node("Seat", Place.Left(30, 30, 20)) { new Picture(Resources.Icon("friends")) },
                new Node("Kon", Place.Inset(54, 0, 14, 0)) { rooms._TxtKonToggle },
            });
        return new Node("CanvasRoom") { rooms, window };
    }

    protected override void Shown()
    {
        _Seat9 = true;
        _TxtKonToggle.Text = "9";
        ShowTables(false);
        ShowRooms();
    }

    void UpdateChip() => _TxtChip.Text = Helper.ChipText(Game.Me.Chip);

    List<Room.PlayerCountData> Stakes => [.. Game.RoomPlayers(_game, Mode).OrderBy(static r => r.RoomCost)];

    void ShowRooms()
    {
        var players = MakeRoomList();
        var heading = !HasKinds ? "" : LangDB._T(Game.RoomCardMode % 2 == Const.ROOM_2_9 ? Const.TXT_PLAYING_2CARD : Const.TXT_PLAYING_3CARD) + "\n";
        _AllPlayer.Text = heading + string.Format(LangDB._T(Const.TXT_PLAYING), $"{players:n0}");
    }

    /// <summary>A row for each stake but the smallest, which is for quick joins. Its players count for the sum, which is returned.</summary>
    long MakeRoomList()
    {
        _Rows.RemoveChildrenNow();
        var rooms = Stakes;
        for (var i = 1; i < rooms.Count; i++)
        {
            var index = i;
            _Rows.Add(RoomRow.Make(i - 1, rooms[i].RoomCost, rooms[i].PlayerCount, () => ChooseRoom(index)));
        }
        RoomRow.Fit(_Rows);
        _Empty.Active = rooms.Count < 2;
        return rooms.Sum(static r => (long)r.PlayerCount);
    }

    public void ChangeRoomMode()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        var cost = Stakes.ElementAtOrDefault(_stake).RoomCost;
        _Seat9 = !_Seat9;
        _TxtKonToggle.Text = _Seat9 ? "9" : "5";
        ShowRooms();
        if (!_TableArea.Active)
            return;
        // Tables for five have stakes of their own: perhaps not this one.
        if (Stakes.FindIndex(room => room.RoomCost == cost) is > 0 and var stake)
            _TableList.Open(_game, _stake = stake, Mode, cost);
        else
            ShowTables(false);
    }

    /// <param name="index">The place of the stake among all of the game.</param>
    public void ChooseRoom(int index)
    {
        if (_game is Game.PlayGame.HILO or Game.PlayGame.TAOPUPLA)
        {
            Game.JoinFromLobby(() =>
            {
                // A new line's lobby entry brings its own game.
                Game.CurrentGame = _game;
                Game.GoToLoadGameSceneByChooseRoom(index, 0);
            }, LeaveRoom);
            return;
        }
        SoundManager.Click();
        ShowTables(true);
        _TableList.Open(_game, _stake = index, Mode, Stakes.ElementAtOrDefault(index).RoomCost);
    }

    public void BackToSelectRoom()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        ShowTables(false);
    }

    void ShowTables(bool show) => (_TableArea.Active, _BackBTN.Active, _RoomList.Active) = (show, show, !show);

    /// <summary>Leaves the table at once: the dice games and arenas hold nobody back.</summary>
    public static void LeaveRoom()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Game.LeaveRoom();
    }
}

/// <summary>What stands over every list of rooms.</summary>
static class RoomHead
{
    /// <summary>The place of the rooms, below: as wide as the head, with the scroll bar beside them.</summary>
    public static readonly Place List = Place.Inset(39, 104, 21, 24);

    /// <summary>How many play the game.</summary>
    public static Label Players() => new(Look.Body with { AlignX = AlignX.Right });

    /// <summary>The own chips.</summary>
    /// <param name="write">Writes them in the window's own way, whenever they change.</param>
    public static Node Chips(Label amount, Action write) => new("Chip", Place.TopLeft(190, 44, 40, 46))
    {
        new Balance(write),
        new Panel(Look.Pill),
        new Node("Icon", Place.Left(34, 34, 6)) { new Picture(Resources.Sprite("UI/chips/chip5")) },
        new Node("TxtChip", Place.Inset(46, 0, 16, 0)) { amount },
    };

    sealed class Balance(Action write) : Component
    {
        protected override void Shown()
        {
            write();
            Remote.OnUpdateUserChip += write;
        }

        protected override void Hidden() => Remote.OnUpdateUserChip -= write;
    }

    /// <summary>For an empty list: there is always a seat at the smallest stake.</summary>
    public static Node NoRooms(Game.PlayGame game) => EmptyList.Make("rooms", "ยังไม่มีห้องให้เลือก แต่มีที่นั่งรอคุณอยู่ค่ะ",
        new("เล่นทันที", Look.Green, () => Game.JoinFromLobby(() => Game.GoToLoadGameSceneByGameChoose(game), UIRoom.LeaveRoom)));
}

/// <summary>A room in a list: the more it costs, the more precious it looks.</summary>
sealed class RoomRow : Component
{
    const int Columns = 3;
    const float Width = 290, Gap = 14;

    /// <summary>The layout of a list of them.</summary>
    public static Rows Rows => new() { Columns = Columns, Gap = Gap, Margin = (2, 4, 2, 12) };

    static readonly (long Below, string Chips, Surface Ground)[] Kinds =
    [
        (50_000, "chips/gift0", Look.Tile(Look.Jade)),
        (500_000, "chips/gift1", Ground("#5aa8f0", "#2a62c4", "#16306e")),
        (5_000_000, "chips/gift2", Look.Tile(Look.Amethyst)),
        (50_000_000, "chips/gift3", Ground("#ff8f7a", "#cf3040", "#6a1030")),
        (500_000_000, "Item/Other/chip_6", Ground("#ffc46e", "#c8661d", "#6a2c0c")),
        (long.MaxValue, "chips/gift4", Ground("#f27ac0", "#a8286e", "#500f3c")),
        (long.MaxValue, "chips/barge", Ground("#6a8cf0", "#2c3fae", "#141c5e")),
        (long.MaxValue, "chips/vault", Ground("#e0645a", "#8a1c3a", "#3c0a28")),
        (long.MaxValue, "Item/Other/chip_8", Ground("#7a5ad6", "#3a2080", "#170c3c")),
    ];

    static Surface Ground(string top, string middle, string bottom) => Look.Tile(Gradient.Down((0, top), (0.45f, middle), (1, bottom)));

    /// <summary>For rooms whose stakes are whatever the server says.</summary>
    public static int KindOf(long stake) => Math.Max(0, Array.FindIndex(Kinds, k => stake < k.Below));

    readonly Node _rays = new("Rays", Place.Inset(4, 4, 4, 4)) { new Panel(Rays.Left) };
    readonly Node _chips = new("Chips"), _stake = new("TextTong"), _players = new("Players");

    public static Node Make(int kind, long stake, int players, Action clicked)
    {
        kind = Math.Min(kind, Kinds.Length - 1);
        var room = new RoomRow();
        var button = new GlossyButton(Kinds[kind].Ground, clicked);
        room._chips.Add(new Picture(Resources.Sprite("UI/" + Kinds[kind].Chips)));
        room._stake.Add(new Label(Look.Outlined(40, 5, Look.Amount), Helper.RoomText(stake)));
        room._players.Add(new Node("People", Place.Left(22, 22)) { new Picture(Resources.Icon("friends")) });
        var count = new Label(Look.Outlined(19, 3) with { AlignX = AlignX.Left }, $"{players}") { BestFit = false };
        room._players.Add(new Node("TextPlayer", Place.Inset(30, 0, 0, 0)) { count });
        room._players.Place = Place.Centre(32 + count.TextWidth, 32);
        button.Face.Add(room._rays);
        button.Face.Add(room._chips);
        button.Face.Add(room._stake);
        button.Face.Add(room._players);
        return new Node(stake.ToString(), Place.Centre(Width, 140)) { button, room };
    }

    /// <summary>A short list fills its window: with larger rooms, and wider ones in a last row that is not full.</summary>
    public static void Fit(Node list)
    {
        var count = list.Children.Count;
        var height = count switch { <= 3 => 440, <= 6 => 214, _ => 140 };
        var inLastRow = count > 6 || count % Columns == 0 ? Columns : count % Columns;
        for (var i = 0; i < count; i++)
            list.Children[i].Get<RoomRow>()?.Fit(i < count - inLastRow ? Width : (Columns * (Width + Gap) - inLastRow * Gap) / inLastRow, height);
    }

    void Fit(float width, float height)
    {
        Node.Resize(new(width, height));
        if (height < 200)
        {
            _rays.Get<Panel>()!.Material = Rays.Left;
            _chips.Place = Place.Left(104, 104, 14, 2);
            _stake.Place = Place.Inset(122, 20, 14, 60);
            _players.Place = Place.BottomLeft(_players.Width, 32, 150, 22);
            return;
        }
        var large = height > 300;
        _rays.Get<Panel>()!.Material = Rays.Middle;
        _chips.Place = large ? Place.Top(210, 210, 0, 44) : Place.Top(108, 108, 0, 12);
        _stake.Place = Place.BottomBar(large ? 72 : 50, large ? 94 : 46, 12);
        _stake.Get<Label>()!.FontSize = large ? 58 : 40;
        _players.Place = Place.Bottom(_players.Width, 32, 0, large ? 50 : 16);
    }
}

/// <summary>Light that shines from behind the thing on a tile.</summary>
sealed class Rays(float x, float y, float radius) : Material
{
    public static readonly Rays Left = new(0.22f, 0.5f, 18), Middle = new(0.5f, 0.4f, 18);

    const int Count = 18;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var inside = new SKRoundRect(box, radius);
        canvas.ClipRoundRect(inside, antialias: true);
        canvas.Translate(box.Left + box.Width * x, box.Top + box.Height * y);
        using var ray = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(20) };
        using var wedge = SKPath.ParseSvgPathData("M0,0 L600,-52 V52z");
        for (var i = 0; i < Count; i++)
        {
            canvas.DrawPath(wedge, ray);
            canvas.RotateDegrees(360f / Count);
        }
        using var light = SKShader.CreateRadialGradient(default, box.Height * 0.6f, [new(255, 243, 192, 130), new(255, 243, 192, 0)], SKShaderTileMode.Clamp);
        ray.Shader = light;
        canvas.DrawCircle(0, 0, box.Height * 0.6f, ray);
    }
}
