/*
 * Lists the holder of the bank and the players waiting for it, and tells the viewer how many chips
 * a challenge takes. MakeKingList stores the seats and whether the first of them is the king;
 * Refresh turns them into players, fills the rows, and works out the text and whether the button
 * may be used. UIKing sends the request and combines that permission with the state of the
 * tournament. A SceneGame with a model must be current, as Table doesn't check for it.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Who holds the bank of a table, who waits for it, and what it takes to ask for it.</summary>
public sealed class UIKingList : Component
{
    /// <summary>
    /// NormalChallengeMoney multiplies the room's Cost by one of these. A Cost of 50 asks for
    /// 50,000 chips at HILO or TAOPUPLA and 5,000 at POKDENG; other games give 0.
    /// </summary>
    const long HILO_KING_RATE = 1000, POKDENG_KING_RATE = 100;
    /// <summary>
    /// The loops index _Challenger up to this number, so the array needs at least as many rows.
    /// </summary>
    const int MAX_SHOW_NOMINEES = 3;

    /// <summary>
    /// Translated before the number is filled in, so a translation has to keep {0}. The colour tag
    /// relies on Rich in _Info.
    /// </summary>
    const string Needed = "ชิงเจ้ามือ : ต้องมีชิปขั้นต่ำ <color=#ffff00ff>{0}</color> ชิป หรือมากกว่าเจ้ามือปัจจุบัน";
    const string Brings = "เมื่อได้เป็นเจ้ามือ จะนำชิปของคุณเข้าโต๊ะอีก <color=#ffff00ff>{0}</color> ชิป";

    readonly ChallengerRow[] _Challenger = [new(), new(), new()];
    readonly Label _Info = new(Look.Text(19, 700, Look.Quiet)) { Wraps = true, Rich = true };
    readonly Node _Status = EmptyList.Make("ranking", "ยังไม่มีเจ้ามือและผู้ท้าชิง");
    readonly UIKing _KingRegisterButton = new();
    /// <summary>
    /// Seat numbers, not players: who sits there and with how many chips is looked up on each
    /// Refresh. The caller's list is kept, not copied.
    /// </summary>
    List<int> _seats = [];
    bool _state, _listed;

    public static Node Template()
    {
        var list = new UIKingList();
        var window = new Node("Window", Place.Centre(680, 540, 0, -2)) { new WindowFrame("ชิงเจ้ามือ", titleWidth: 180, closes: true) };
        for (var i = 0; i < MAX_SHOW_NOMINEES; i++)
            window.Add(new Node("Challenger" + i, Place.TopBar(92, 54 + 102 * i, 32)) { list._Challenger[i] });
        list._Status.Y = 60;
        window.Add(list._Status);
        window.Add(new Node("Info", Place.Bottom(620, 62, 0, 112)) { list._Info });
        window.Add(new Node("King", Place.Bottom(270, 68, 0, 30)) { list._KingRegisterButton });
        window.Add(list);
        return new Node("CanvasKingList") { window };
    }

    static Table Table => Game.GetSceneGame<SceneGame>()!.Model!;

    /// <summary>The king first, if there is one, then who waits.</summary>
    public void MakeKingList(bool state, List<int> seats)
    {
        (_state, _seats) = (state, seats);
        Refresh();
    }

    protected override void Shown() => Refresh();

    /// <summary>As it stands now: chips change all the time.</summary>
    public void Refresh()
    {
        // A seat without a player gives null, which OfType drops, so listed can be shorter than
        // _seats.
        var (state, listed) = (_state, _seats.ConvertAll(GetPlayerDataFromUIGame).OfType<GamePlayer.GamePlayerData>().ToList());
        _Status.Active = listed.Count == 0;
        // The king takes the first row without a number, and those waiting count from 1 below him.
        // Without a king the first row is already number 1.
        for (var i = 0; i < MAX_SHOW_NOMINEES; i++)
            _Challenger[i].Show(i < listed.Count ? listed[i] : null, state && i == 0, state ? i : i + 1);
        // Searches the whole list, including players beyond the three rows. It must be set before
        // Allow, which reads it.
        _listed = listed.Exists(static player => player.UserID == Game.Me.UserID);
        // Passing the present value can only withdraw the permission; giving it back takes a call
        // of Allow with true.
        Allow(_KingRegisterButton.Allowed);
        var money = state && listed.Count > 0 ? listed[0].Chip : NormalChallengeMoney();
        _Info.Text = string.Format(LangDB._T(Needed), $"{money:n0}");
        // To have more than the king takes one chip more.
        var missing = money + (state ? 1 : 0) - (Table.GetTablePlayerData()?.Chip ?? money);
        // Told only to a player who is short of chips at the table, can cover the gap from Me.Chip
        // and isn't the king himself. With 3,000 at the table against a king's 5,000, missing is
        // 2,001; against the house asking 5,000 it is 2,000.
        if (missing > 0 && missing <= Game.Me.Chip && !(state && listed is [{ } king, ..] && king.UserID == Game.Me.UserID))
            _Info.Text += "\n" + string.Format(LangDB._T(Brings), $"{missing:n0}");
    }

    /// <summary>What it takes while the house holds the bank.</summary>
    public static long NormalChallengeMoney() => (Game.GetRoom()?.Data.Cost ?? 0) * Game.CurrentGame switch
    {
        Game.PlayGame.HILO or Game.PlayGame.TAOPUPLA => HILO_KING_RATE,
        Game.PlayGame.POKDENG => POKDENG_KING_RATE,
        _ => 0,
    };

    public static GamePlayer.GamePlayerData? GetPlayerDataFromUIGame(int seat) => Table.PlayerAt(seat);

    /// <summary>Who sits may ask; who is listed, or stands, may not.</summary>
    public void Allow(bool may) => _KingRegisterButton.Allowed = may && !_listed;

    /// <summary>Picture, name and chips of one of them.</summary>
    sealed class ChallengerRow : Component
    {
        static readonly Surface Waits = new() { Body = Look.PanelBody, Rim = new SKColor(0x8f, 0x6a, 0xd8, 153), RimWidth = 1.5f, Radius = 22 };
        static readonly Surface Holds = new() { Body = Gradient.Down((0, "#8a2430"), (1, "#4d0d18")), Rim = Look.Gold, RimWidth = 2.6f, Radius = 22 };
        static readonly Surface Ring = new() { Body = Look.Gold, Radius = -0.5f, Shadow = 4 };
        static readonly Surface Sign = new() { Body = Look.Red, Rim = Look.Gold, RimWidth = 2.5f, Radius = 12, Shadow = 4 };
        static readonly Surface Count = new() { Body = new SKColor(0x16, 0x0b, 0x34), Rim = Look.Gold, RimWidth = 2, Radius = -0.5f };

        readonly Panel _body = new(Waits);
        readonly Picture _Avatar = new() { Round = true };
        readonly Label _Name = new(Look.Text(23, 800) with { AlignX = AlignX.Left }), _Money = new(Look.Text(22, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true }), _number = new(Look.Text(16, 800));
        readonly Node _KingPosition = new("KingPosition"), _waits = new("Waits");
        /// <summary>
        /// Whose picture was last asked for; a late answer is checked against it.
        /// </summary>
        GamePlayer.GamePlayerData? _player;

        protected override void Attached()
        {
            Node.Add(_body);
            Node.Add(new Node("Ring", Place.Left(76, 76, 32)) { new Panel(Ring), new Node("Avatar", Place.Inset(4, 4, 4, 4)) { _Avatar } });
            Node.Add(new Node("Name", Place.Inset(126, 14, 150, 44)) { _Name });
            Node.Add(new Node("Chip", Place.Left(25, 25, 126, -19)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
            Node.Add(new Node("Money", Place.Inset(158, 48, 150, 10)) { _Money });
            _KingPosition.Add(new Node("Crown", Place.Left(46, 37, 21, 31)) { new Picture(Resources.Sprite("UI/effect/win_crown")) });
            _KingPosition.Find("Crown")!.Rotation = 30;
            _KingPosition.Add(new Node("Sign", Place.Right(108, 38, 24)) { new Panel(Sign), new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.ButtonText(20)), new DetectTextLang("เจ้ามือ") } });
            _waits.Add(new Node("Number", Place.Left(28, 28, 28, 26)) { new Panel(Count), _number });
            _waits.Add(new Node("Text", Place.Right(108, 38, 24)) { new Label(Look.Text(18, 700, Look.Quieter) with { AlignX = AlignX.Right }), new DetectTextLang("รอชิง") });
            Node.Add(_KingPosition);
            Node.Add(_waits);
        }

        public void Show(GamePlayer.GamePlayerData? player, bool king, int number)
        {
            Node.Active = player is not null;
            if (player is null)
                return;
            _body.Material = king ? Holds : Waits;
            (_KingPosition.Active, _waits.Active, _number.Text) = (king, !king, number.ToString());
            (_Name.Text, _Money.Text) = (UIGamePlayerChild.NameOf(player), $"{player.Chip:n0}");
            // Name, chips and position are set above this line because they can change for the
            // same player. Only the picture is kept.
            if (player == _player)
                return;
            // Set before the picture is asked for, since the callback compares with it.
            _player = player;
            _Avatar.Sprite = UIGamePlayerChild.PictureOf(player, picture =>
            {
                // The picture may come after the row has gone or passed to someone else. If A's
                // arrives while B is shown, it is dropped.
                if (!Gone && _player == player)
                    _Avatar.Sprite = picture;
            });
        }
    }
}

/// <summary>The button that asks for the bank. During a tournament nobody can.</summary>
public sealed class UIKing : Component, IUpdate
{
    readonly GoldButton _King = new("ชิงเจ้ามือ", Look.Green, BecomeKing, 32);

    public bool Allowed { get; set; }

    protected override void Attached() => Node.Add(new Node("Button") { _King });

    public void ShowOrHideKing(bool show) => Node.Active = show;

    public static void BecomeKing()
    {
        // Without a line nothing is sent, and no event is logged either.
        if (GameNetwork.Line is not { } line)
            return;
        line.SendPlayerKingRegister();
        Qel.FirebaseAT.LogEvent("Scramble_Dealer");
    }

    public void Update()
    {
        // Read anew on each Update and kept apart from Allowed, so the permission outlasts a
        // tournament and the button comes back by itself.
        var tournament = Game.GetSceneGame<SceneGame>()!.TournamentIsOpen;
        _King.Enabled = Allowed && !tournament;
        _King.Text.Node.Active = !tournament;
    }
}
