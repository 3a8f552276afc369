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

    /// <param name="count">So many there are; the list may have only some of them.</param>
    public void SetPlayers(IReadOnlyList<GamePlayer.GamePlayerData> players, int count)
    {
        _Content.RemoveChildrenNow();
        _Content.Height = players.Count * RowHeight + 2;
        for (var i = 0; i < players.Count; i++)
        {
            var row = new UIUIPlayerChild();
            _Content.Add(new Node("Player", Place.TopBar(RowHeight - 4, i * RowHeight + 2)) { row });
            row.PlayerData = players[i];
        }
        _Head.Setarg("มีผู้เล่นอยู่ {0} คน", count.ToString());
    }

    /// <summary>
    /// Shows an arena's audience, the richest first. The server sends only some of them: the own player stands last instead of the
    /// poorest when neither the list nor a place of honour (<paramref name="i_am_shown"/>) has him.
    /// </summary>
    public void UpdatePlayerList(IEnumerable<GamePlayer.GamePlayerData> players, int user_count, bool i_am_shown)
    {
        var me = Game.Me;
        var sorted = players.OrderByDescending(static p => p.Chip).ToList();
        if (!i_am_shown && sorted.Count > 0 && !sorted.Exists(p => p.UserID == me.UserID))
            sorted[^1] = new()
            {
                LoginType = me.LoginType, UserID = me.UserID, UserName = me.UserName, FirstName = me.FirstName, LastName = me.LastName, Chip = me.Chip, LineUrl = me.line_url,
            };
        SetPlayers(sorted, user_count);
    }
}

/// <summary>One line of the list: picture, name, chips.</summary>
public sealed class UIUIPlayerChild : UIGamePlayerChild
{
    readonly Picture _Pic = new() { Round = true };
    readonly Label _Name = new(Look.Text(16, 700) with { AlignX = AlignX.Left }), _Chip = new(Look.Text(16, 800, Look.Amount) with { AlignX = AlignX.Left });
    GamePlayer.GamePlayerData _Data = new();

    public override GamePlayer.GamePlayerData PlayerData
    {
        get => _Data;
        set
        {
            _Data = value;
            (_Name.Text, _Chip.Text) = (NameOf(value), ChipsOf(value.Chip));
            _Pic.Sprite = PictureOf(value, picture =>
            {
                if (!Gone && _Data == value)
                    _Pic.Sprite = picture;
            });
        }
    }

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Pic", Place.Left(54, 54, 8)) { _Pic });
        Node.Add(new Node("Name", Place.Inset(72, 8, 8, 34)) { _Name });
        Node.Add(new Node("Chip", Place.Inset(72, 34, 8, 8)) { _Chip });
    }
}
