/*
 * Shows the tables of one stake as buttons and takes the player to the one he picks. Open keeps
 * what was asked for, empties the page and sends the request; Show takes the answer and fills the
 * first page, or has a room chosen when the list is empty. Turning a page only moves _CurrentPage
 * and builds the buttons anew from _Tables. Both ways into a room go through Join, which gets
 * LeaveRoom as the way out of the old one.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The tables of one stake, six to a page. Where there is none to choose from, the server finds one.</summary>
public sealed class UITableList(Action nothingToChoose) : Component, ITableList, IUpdate
{
    /// <summary>A table of the list: how many sit there, and how many can.</summary>
    public sealed class TableStat
    {
        public int roomID, seat, seatMax;
    }

    public const int MAX_TABLE_PER_PAGE = 6;

    readonly Node _Content = new("Content", Place.Inset(52, 0, 52, 50)) { new Rows { Columns = 3, Gap = 16, Margin = (26, 6, 26, 0), KeepSize = true } };
    readonly Node _NextBtn = new("Next", Place.Right(48, 48)), _PrevBtn = new("Prev", Place.Left(48, 48));
    readonly Question _question = new() { Waiting = new("Waiting", Place.Centre(72, 72)) { new Spinner() } };
    readonly Label _Pages = new(Look.Small);

    static readonly Surface Free = Look.Tile(Look.Jade), Taken = Look.Tile(Look.Amethyst);

    Game.PlayGame _Game;
    /// <summary>
    /// Pages count from 1. _MaxPage is the table count divided by six, rounded up: 12 tables give
    /// (12 - 1) / 6 + 1 = 2, and 13 give 3.
    /// </summary>
    int _Index, _Mode, _cost, _CurrentPage = 1, _MaxPage = 1;
    List<TableStat> _Tables = [];

    protected override void Attached()
    {
        _NextBtn.Add(new IconButton(Resources.Icon("next"), NextPage));
        _PrevBtn.Add(new IconButton(Resources.Icon("previous"), PrevPage));
        Node.Add(_Content);
        Node.Add(_NextBtn);
        Node.Add(_PrevBtn);
        Node.Add(new Node("Pages", Place.Bottom(200, 30, 0, 4)) { _Pages });
        Node.Add(_question);
    }

    /// <summary>Asks the server for the tables.</summary>
    /// <param name="index">The place of the stake among all of the game.</param>
    /// <param name="mode">The kind of NineK rooms; 0 for other games.</param>
    /// <param name="cost">The stake itself.</param>
    public void Open(Game.PlayGame game, int index, int mode, int cost)
    {
        (_Game, _Index, _Mode, _cost) = (game, index, mode, cost);
        // The last stake's tables go at once, so that none of them can be picked while the answer
        // is on its way.
        _Tables = [];
        GenerateTableBTN();
        _question.Ask(line => line.SendRequestAllRoom(game, index, mode));
    }

    public void Show(Game.PlayGame game, List<TableStat> tables)
    {
        _question.Answered();
        if (tables.Count == 0)
        {
            // The answer's game is not stored on this path: ChooseRoom goes by the game, index and
            // mode that Open kept.
            nothingToChoose();
            ChooseRoom();
            return;
        }
        (_Game, _Tables, _CurrentPage, _MaxPage) = (game, tables, 1, (tables.Count - 1) / MAX_TABLE_PER_PAGE + 1);
        GenerateTableBTN();
    }

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    void Turn(int by)
    {
        // The keys come here whether or not an arrow is showing, so the range is checked here; a
        // step past either end makes no sound.
        if (_CurrentPage + by < 1 || _CurrentPage + by > _MaxPage)
            return;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        _CurrentPage += by;
        GenerateTableBTN();
    }

    public void Update()
    {
        // A letter typed into a focused field must not turn the page.
        if (Input.Focus is not null || Settings.Get("developer", 0) != 1)
            return;
        if (Input.Pressed(Key.G))
            NextPage();
        if (Input.Pressed(Key.J))
            PrevPage();
    }

    void GenerateTableBTN()
    {
        _Content.RemoveChildrenNow();
        // Page 2 skips 6 and takes the 7th to the 12th; the last page takes what is left.
        foreach (var table in _Tables.Skip((_CurrentPage - 1) * MAX_TABLE_PER_PAGE).Take(MAX_TABLE_PER_PAGE))
            _Content.Add(MakeTable(table));
        // Open leaves the page numbers of the last stake standing, so an empty list has to hide
        // the arrows and the count by itself.
        _NextBtn.Active = _Tables.Count > 0 && _CurrentPage < _MaxPage;
        _PrevBtn.Active = _Tables.Count > 0 && _CurrentPage > 1;
        _Pages.Text = _Tables.Count > 0 && _MaxPage > 1 ? $"{_CurrentPage}/{_MaxPage}" : "";
    }

    Node MakeTable(TableStat table)
    {
        var button = new GlossyButton(table.seat < table.seatMax ? Free : Taken, () => SelectRoom(table));
        button.Face.Add(new Node("Rays", Place.Inset(4, 4, 4, 4)) { new Panel(Rays.Middle) });
        button.Face.Add(new Node("Table", Place.Top(160, 100, 0, 14)) { new TablePicture(table.seat, table.seatMax) });
        button.Face.Add(new Node("ID", Place.BottomBar(32, 38, 8)) { new Label(Look.Outlined(22), $"{table.roomID}") });
        button.Face.Add(new Node("Seat", Place.BottomBar(30, 10, 8)) { new Label(Look.Outlined(19, 3, Look.Amount), $"{table.seat}/{table.seatMax}") });
        return new Node($"{table.roomID}", Place.Centre(248, 192)) { button };
    }

    // ---- joining

    void SelectRoom(TableStat table)
    {
        // Kept now, because the join may run only after a question is answered, and _Game may have
        // changed by then.
        var game = _Game;
        Join(() =>
        {
            SoundManager.Click();
            if (GameNetwork.Line is { } line)
                line.SendJoinRoomByID(game, table.roomID);
        });
    }

    void ChooseRoom()
    {
        var (game, index, mode) = (_Game, _Index, _Mode);
        Join(() =>
        {
            // The lobby entry that comes between brings its own game and mode.
            (Game.CurrentGame, Game.RoomCardMode) = (game, mode);
            Game.GoToLoadGameSceneByChooseRoom(index, 0);
        });
    }

    /// <summary>Who sits at a table is asked before he gives up his hand.</summary>
    void Join(Action join)
    {
        if (Game.GetSceneGame<SceneGame>() is { } table)
            table.AskToLeave(() => Game.JoinFromLobby(join, LeaveRoom), _cost);
        else
            Game.JoinFromLobby(join, LeaveRoom);
    }

    /// <summary>Who sits stands up first; the room is left when the server has agreed.</summary>
    void LeaveRoom()
    {
        // Who stands has no seat to give up, so he leaves at once.
        if (Game.GetSceneGame<SceneGame>() is not { } table || table.GetTablePlayerSeat() < 0)
        {
            UIRoom.LeaveRoom();
            return;
        }
        Popups.Here?.Close(Node);
        table.SendStand(leave: true);
    }

    /// <summary>The felt with its seats around it, the taken ones lit.</summary>
    sealed class TablePicture(int taken, int seats) : Drawing
    {
        static readonly SKColor Wood = new(0x3a, 0x1a, 0x14), Felt = new(0x0f, 0x61, 0x49);

        readonly SKPaint _paint = new() { IsAntialias = true };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            // The radius is half the height, 24 of 48, which makes the ends round. Five less on
            // each side leaves 38, so 19 keeps the wooden rim even.
            var table = SKRect.Create(box.MidX - 46, box.MidY - 24, 92, 48);
            Fill(Wood);
            canvas.DrawRoundRect(table, 24, 24, _paint);
            table.Inflate(-5, -5);
            Fill(Felt);
            canvas.DrawRoundRect(table, 19, 19, _paint);
            for (var i = 0; i < seats; i++)
            {
                // Angle 0 points down, and the half step keeps that spot free: of 4 seats the
                // first lies at 45 degrees, below and to the right.
                var (sin, cos) = MathF.SinCos((i + 0.5f) / seats * MathF.Tau);
                Fill(Wood);
                canvas.DrawCircle(box.MidX + sin * 62, box.MidY + cos * 38, 9, _paint);
                // Lights as many places as are taken, counted from the first; it doesn't tell
                // which seats they are.
                Fill(i < taken ? Look.Amount : new(255, 255, 255, 70));
                canvas.DrawCircle(box.MidX + sin * 62, box.MidY + cos * 38, 7, _paint);
            }

            // Keeps the colour's own transparency: 70 at half opacity becomes 35.
            void Fill(SKColor colour) => _paint.Color = colour.WithAlpha((byte)(colour.Alpha * opacity));
        }

        protected override void Destroyed() => _paint.Dispose();
    }
}
