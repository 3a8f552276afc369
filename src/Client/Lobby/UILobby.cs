using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Everything that the lobby shows: the games, the offers, the bars, and two panels that slide in from the sides. What its
/// buttons do is the business of <see cref="SceneLobby"/>; the panels and the reminder to bind the account are its own.
/// </summary>
public sealed partial class UILobby(SceneLobby lobby) : Component, IUpdate
{
    const float SlideSeconds = 0.3f;

    public UITopMenu TopMenu { get; } = new();
    public Dictionary<Game.PlayGame, GameTile> Games { get; } = [];

    /// <summary>Glows while the login calendar has something to give.</summary>
    public Node EffectDailyBonus { get; private set; } = null!;

    readonly Node _ButtonMenu = new("Menu", Place.At(1, 1, 50, 50, -50, -39));
    readonly Node _MenuBlock = new("MenuBlock") { Active = false }, _MenuShade = new("MenuShade") { Active = false, Opacity = 0 };
    readonly Node _MenuPanel = new("MenuPanel"), _RankPanel = new("RankPanel");
    readonly Node _BoxerRank = new("BoxerRank"), _HighChipRank = new("HighChipRank");

    /// <summary>Reminders to bind the account: on the menu button, and inside the menu.</summary>
    readonly Node[] _bindAccountNotice = [new("Notice", Notice), new("Notice", Notice)];

    /// <summary>Every motion of the entrance belongs in here: what opens over the lobby waits for the last one.</summary>
    readonly List<Tween> _entrance = [];

    static Place Notice => Place.At(1, 1, 22, 22, -3, -3);

    public bool MenuIsOpen => _MenuBlock.Active;
    public bool RankIsOpen { get; private set; }

    public void Update()
    {
        // A game that was left may still bring the level at which the rooms open.
        foreach (var tile in Games.Values)
            tile.Choose.Enabled = Game.Me.Level > Const.MAX_LEVEL_NEWBIE;
        (_bindAccountNotice[0].Active, _bindAccountNotice[1].Active) = (!Game.IsBindAll && !MenuIsOpen, !Game.IsBindAll && MenuIsOpen);
        // The lobby stays in use beside the rankings; whatever opens there takes their place.
        if (RankIsOpen && (MenuIsOpen || Popups.Here?.AnyOpen == true))
            SlideRanks(false, silent: true);
    }

    /// <summary>The back key: closes an open panel.</summary>
    public bool Back()
    {
        if (MenuIsOpen)
            CloseMenuButton();
        else if (RankIsOpen)
            CloseRanks();
        else
            return false;
        return true;
    }

    public void OpenMenuButton() => SlideMenu(true);
    public void CloseMenuButton() => SlideMenu(false);
    public void OpenRanks() => SlideRanks(true);
    public void CloseRanks() => SlideRanks(false);

    /// <summary>The block behind it closes it.</summary>
    void SlideMenu(bool open)
    {
        _ButtonMenu.Active = !open;
        _MenuBlock.Active = open;
        _MenuShade.Active = true;
        _MenuShade.FadeTo(open ? 1 : 0, SlideSeconds).Then(() => _MenuShade.Active = MenuIsOpen);
        Slide(_MenuPanel, () => MenuIsOpen, MenuWidth);
    }

    void SlideRanks(bool open, bool silent = false)
    {
        RankIsOpen = open;
        Slide(_RankPanel, () => RankIsOpen, -RankWidth - HandleWidth, silent);
    }

    /// <summary>Panels wait beside the screen.</summary>
    static void Slide(Node panel, Func<bool> isOpen, float away, bool silent = false)
    {
        if (!silent)
            Game.GetSoundManager().playAudioClip(isOpen() ? SoundManager.SoundType.CLICK : SoundManager.SoundType.CLICK_BACK);
        panel.Active = true;
        panel.MoveTo(isOpen() ? 0 : away, panel.Y, SlideSeconds).Then(() => panel.Active = isOpen());
    }

    void OnRankToggle(bool boxers) => (_BoxerRank.Active, _HighChipRank.Active) = (boxers, !boxers);

    /// <summary>The entrance has begun, and something of it still moves.</summary>
    public bool Enters => _entrance.Exists(static motion => !motion.Done);

    /// <summary>The games come in one after the other.</summary>
    public void PlayEntrance()
    {
        _entrance.Clear();
        var delay = 0f;
        foreach (var tile in Games.Values)
        {
            tile.Node.Scale = new(0.85f);
            tile.Node.Opacity = 0;
            _entrance.Add(tile.Node.ScaleTo(1, 0.25f).With(Eases.OutBack).After(delay));
            _entrance.Add(tile.Node.FadeTo(1, 0.2f).With(Eases.Linear).After(delay));
            delay += 0.04f;
        }
    }
}
