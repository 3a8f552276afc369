/*
 * Keeps a scrolling list of player rows under a heading with their number. Rows come one at a time
 * through DoPlayerSit or all together through UpdatePlayerList; both use Add, which does not lay
 * out, and so both end with UIPlayerUpdateSize. Opening the window asks the play scene, if there
 * is one, to list its players. A row then watches its record and rewrites the chips when they
 * change.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The window with everybody who plays here, also those who have no place on the screen. The scene fills it.</summary>
public sealed class UIUIPlayer : Component
{
    public const float RowHeight = 73, Width = 242;

    readonly DetectTextLang _Head = new("มีผู้เล่นอยู่ {0} คน", "0");
    readonly Node _Content = new("Content", Place.Centre(Width, 2));

    public static Node Template() => new("CanvasUIPlayer")
    {
        new Node("Window", Place.Centre(420, 560, 0, -14)) { new WindowFrame("ผู้เล่น", closes: true), new Node("Players", Place.Inset(28, 48, 28, 28)) { new UIUIPlayer() } },
    };

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Head", Place.TopBar(36, 4, 10)) { new Label(Look.Text(17, 700, Look.Quiet)), _Head });
        Node.Add(new Node("List", Place.Inset(0, 38, 0, 4)) { ScrollList.Make(_Content, 6) });
    }

    protected override void Shown() => Scene.Find<PlayScene>()?.ListPlayers();

    public UIUIPlayerChild DoPlayerSit(int seat, GamePlayer.GamePlayerData gd)
    {
        // The seat number becomes the name of the row's node, and GetPlayerData finds the row by
        // it.
        var row = Add(seat.ToString(), gd);
        UIPlayerUpdateSize();
        return row;
    }

    public void Clear()
    {
        _Content.RemoveChildrenNow();
        UIPlayerUpdateSize();
    }

    /// <summary>
    /// Null when no row bears that seat number; rows from UpdatePlayerList are named after the
    /// player instead.
    /// </summary>
    public GamePlayer.GamePlayerData? GetPlayerData(int seat) => _Content.Find(seat.ToString())?.Get<UIUIPlayerChild>()?.PlayerData;

    public void UIPlayerUpdateSize() => UIPlayerUpdateSize(_Content.Children.Count, _Content.Children.Count);

    /// <summary>
    /// The size sets the height of the scrolled content, while userCount goes only into the heading
    /// and may be larger than the number of rows. Three rows give 3 * 73 + 2 = 221, with tops at 2,
    /// 75 and 148; a row is 69 high, which leaves a gap of 4.
    /// </summary>
    public void UIPlayerUpdateSize(int size, int userCount)
    {
        _Head.Setarg("มีผู้เล่นอยู่ {0} คน", userCount.ToString());
        _Content.Height = size * RowHeight + 2;
        for (var i = 0; i < _Content.Children.Count; i++)
            _Content.Children[i].Place = Place.TopBar(RowHeight - 4, i * RowHeight + 2);
    }

    /// <summary>
    /// Shows an arena's audience, the richest first. The server sends only some of them: the own player stands last instead of the
    /// poorest when neither the list nor a place of honour (<paramref name="i_am_shown"/>) has him.
    /// </summary>
    public void UpdatePlayerList(IEnumerable<GamePlayer.GamePlayerData> players, int user_count, bool i_am_shown)
    {
        // The old rows must be gone before new ones are added, since the layout places rows by
        // their index among the children.
        _Content.RemoveChildrenNow();
        var me = Game.Me;
        var sorted = players.OrderByDescending(static p => p.Chip).ToList();
        // Replaces the last entry after sorting, so the number of rows stays the same and the own
        // row is last however many chips it has. An empty list stays empty.
        if (!i_am_shown && sorted.Count > 0 && !sorted.Exists(p => p.UserID == me.UserID))
            sorted[^1] = new()
            {
                LoginType = me.LoginType, UserID = me.UserID, UserName = me.UserName, FirstName = me.FirstName, LastName = me.LastName, Chip = me.Chip, LineUrl = me.line_url,
            };
        foreach (var player in sorted)
            Add($"{player.FirstName} {player.LastName}", player);
        UIPlayerUpdateSize(sorted.Count, user_count);
    }

    UIUIPlayerChild Add(string name, GamePlayer.GamePlayerData gd)
    {
        var row = new UIUIPlayerChild();
        _Content.Add(new Node(name, Place.TopBar(RowHeight - 4)) { row });
        row.PlayerData = gd;
        return row;
    }
}

/// <summary>One line of the list: picture, name, chips.</summary>
public sealed class UIUIPlayerChild : UIGamePlayerChild, IUpdate
{
    readonly Picture _Pic = new() { Round = true };
    readonly Label _Name = new(Look.Text(16, 700) with { AlignX = AlignX.Left }), _Chip = new(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Left });
    GamePlayer.GamePlayerData _Data = new();
    long _chips;

    public override GamePlayer.GamePlayerData PlayerData
    {
        get => _Data;
        set
        {
            _Data = value;
            _Name.Text = NameOf(value);
            ShowChips();
            // A picture may arrive late: it is dropped when the row is gone or shows another
            // player by then.
            _Pic.Sprite = PictureOf(value, picture =>
            {
                if (!Gone && _Data == value)
                    _Pic.Sprite = picture;
            });
        }
    }

    /// <summary>The game goes on while the list is open.</summary>
    public void Update()
    {
        if (_chips != _Data.Chip)
            ShowChips();
    }

    /// <summary>
    /// Remembers the amount along with writing it, so that Update formats a new text only after a
    /// change.
    /// </summary>
    void ShowChips() => _Chip.Text = ChipsOf(_chips = _Data.Chip);

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Pic", Place.Left(54, 54, 8)) { _Pic });
        Node.Add(new Node("Name", Place.Inset(72, 8, 8, 34)) { _Name });
        Node.Add(new Node("Chip", Place.Inset(72, 34, 8, 8)) { _Chip });
    }
}
