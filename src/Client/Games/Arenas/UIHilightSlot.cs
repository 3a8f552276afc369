using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One of the players shown beside an arena, with the bet just placed and the winnings.</summary>
public sealed class UIHilightSlot : SeatWidget
{
    const float Seconds = 2, BelowPlate = -70;

    readonly Panel _side = new(ArenaLook.Badge(Side.Blue));
    readonly Label _LostText = new(Look.Outlined(15, 2.4f)), _WinText = new(Look.Outlined(24, 5, Look.Amount));
    readonly Node _EffectLost = new("Bet", Place.Centre(84, 26, 0, BelowPlate)) { Active = false };
    readonly Node _EffectWin = new("Win", Place.Centre(150, 40, 0, BelowPlate - 2)) { Active = false };
    int _bets, _wins;

    protected override void AddHand()
    {
        // At the picture's lower edge, beside the face and above the name.
        Item.Place = Place.Centre(34, 34, -42, 3);
        TalkInwards(Node.X);
        _EffectLost.Add(_side);
        _EffectLost.Add(new Node("Text", Place.Inset(6, 0, 6, 0)) { _LostText });
        _EffectWin.Add(new Node("Light", Place.Centre(190, 90)) { new Picture(Resources.Sprite("UI/arena/light")) });
        _EffectWin.Add(new Node("Text") { _WinText });
        Node.Add(_EffectLost);
        Node.Add(_EffectWin);
    }

    /// <summary>-1 while nobody is shown here.</summary>
    public int GetID() => Node.Active ? PlayerData.UserID : -1;

    /// <summary>Nobody is here: nothing may find the one who was, and the next one starts without his bet, his item and what flew at him.</summary>
    public void Disable()
    {
        Node.Active = _EffectLost.Active = _EffectWin.Active = Item.Active = false;
        LastEffect.Sprite = null;
        PlayerData = new() { UserID = -1 };
    }

    public void UpdateData(GamePlayer.GameChickenPlayerData player)
    {
        Node.Active = true;
        LastEffect.Sprite = null;
        SetData(new()
        {
            UserID = player.UserID, UserName = player.UserName, FirstName = player.FirstName, LoginType = player.LoginMode, LineUrl = player.LineUrl,
            Image = player.Image, Chip = player.UserChip, Vip = player.Vip, ListEquip = player.ListEquip, Status = GamePlayer.GamePlayerStatus.PLAY,
        });
    }

    public void PlayerPlayChip(Node betPool, long chips) => PlayChipAnimation.GetInstance()?.MoveChip(Node, betPool, chips, 0.8f);
    public void DoChipReturnToHilight(Node centerPool, long chips) => PlayChipAnimation.GetInstance()?.MoveChip(centerPool, Node, chips, 0.8f);

    /// <summary>A later bet stays for its own two seconds.</summary>
    public void ShowBet(long chips, Side side)
    {
        if (side is Side.Blue or Side.Red or Side.Draw)
            _side.Material = ArenaLook.Badge(side);
        _LostText.Text = "+" + Helper.ChipText(chips);
        Pop(_EffectLost);
        var bet = ++_bets;
        After(Seconds, () => _EffectLost.Active &= bet != _bets);
    }

    public void ShowResult(long income)
    {
        if (income <= 0)
            return;
        _WinText.Text = Helper.ChipText(income);
        _EffectLost.Active = false;
        Pop(_EffectWin);
        var win = ++_wins;
        After(Seconds, () => _EffectWin.Active &= win != _wins);
    }

    static void Pop(Node effect)
    {
        effect.Active = true;
        effect.Scale = new(0.6f);
        effect.ScaleTo(1, 0.25f).With(Eases.OutBack);
    }
}
