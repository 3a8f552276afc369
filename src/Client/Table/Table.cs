using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// What the client knows of one game table: who sits where, which seat is the own one, and whom the open player pop-up is about.
/// It holds no rules, the server decides everything. It knows nothing of drawing either: it changes its own fields first and
/// then tells its view, which may be missing.
/// </summary>
public abstract class Table
{
    /// <summary>Whose turn it is, and how many of its seconds are over.</summary>
    public sealed class DataGameTurn
    {
        public int Seat, CurWait_t, Wait_t;
    }

    /// <summary>What a seat puts into the pot at the start.</summary>
    public sealed class PlayersTong
    {
        public int seat, tong;
    }

    /// <summary>A game is under way; the end of one is being shown.</summary>
    public bool _GameStart, _GameEnded;

    public SceneGame _SceneGame { get; }

    /// <summary>One place for each seat; none for a free one.</summary>
    public class BaseTableEntry(int seats)
    {
        public readonly GamePlayer.GamePlayerData?[] Player = new GamePlayer.GamePlayerData?[seats];
    }

    readonly BaseTableEntry _TableData;
    readonly ITableView? _View;
    int _PlayerSeat = -1, _Game;

    protected Table(SceneGame scene, BaseTableEntry data, ITableView? view)
    {
        (_SceneGame, _TableData, _View) = (scene, data, view);
        if (view is not null)
            view.Model = this;
    }

    // ---- who sits where

    public GamePlayer.GamePlayerData?[] GetPlayers() => _TableData.Player;

    /// <summary>Who sits there; nobody for a seat that the table doesn't have.</summary>
    public GamePlayer.GamePlayerData? PlayerAt(int seat) => Has(seat) ? _TableData.Player[seat] : null;

    /// <summary>What is told of other seats is left out, and said once.</summary>
    protected bool Has(int seat)
    {
        if (seat >= _TableData.Player.Length)
            Log.Once($"The server tells of seat {seat}, which this table doesn't have");
        return (uint)seat < (uint)_TableData.Player.Length;
    }

    /// <summary>The own player has a seat.</summary>
    public bool IsPlayerSited { get; private set; }

    /// <summary>The own seat, -1 while standing.</summary>
    public int GetPlayerSeat() => _PlayerSeat;

    public void SetPlayerSeat(int seat)
    {
        _PlayerSeat = seat;
        IsPlayerSited = seat != -1;
        _SceneGame.TipButton.Enabled = IsPlayerSited;
    }

    /// <summary>Whom the player pop-up is about.</summary>
    GamePlayer.GamePlayerData? _shown;

    /// <summary>Where he sits, -1 when he has gone. Requests, emotes and gifts go there, and never to somebody else who has his seat by then.</summary>
    public int PlayerInfoSeat
    {
        get => _shown is null ? -1 : Array.IndexOf(_TableData.Player, _shown);
        set => _shown = PlayerAt(value);
    }

    /// <summary>Who sits can throw something to him, and give him chips.</summary>
    public bool ReachesShown => _PlayerSeat != -1 && PlayerInfoSeat != -1;

    /// <summary>The own seat's record; none while standing.</summary>
    public GamePlayer.GamePlayerData? GetTablePlayerData() => PlayerAt(_PlayerSeat);

    /// <summary>Whether the player could sit down there: never while seated.</summary>
    public virtual bool IsSeatEmpty(int seat) => !IsPlayerSited && Has(seat) && _TableData.Player[seat] is null;

    /// <summary>Whether a touch on that seat asks for a place at the table.</summary>
    public virtual bool CanSit(int seat) => IsSeatEmpty(seat);

    /// <summary>The seats that a new player is offered.</summary>
    protected virtual Range Offered => 0..9;

    /// <summary>The lowest seat to sit down on, -1 for none.</summary>
    public int GetEmptySeatFirst()
    {
        for (var seat = Offered.Start.Value; seat < Math.Min(Offered.End.Value, _TableData.Player.Length); seat++)
            if (IsSeatEmpty(seat))
                return seat;
        return -1;
    }

    /// <summary>False for who only keeps a place for the server: his seat stays free.</summary>
    protected virtual bool IsSeen(GamePlayer.GamePlayerData player) => true;

    protected static bool IsMe(GamePlayer.GamePlayerData player) => player.UserID == Game.GetUser()?.Data.UserID;

    /// <summary>Seats those who were there when the player came in.</summary>
    public virtual void Open(IReadOnlyDictionary<int, GamePlayer.GamePlayerData> players)
    {
        foreach (var (seat, player) in players)
            if (Has(seat) && IsSeen(player))
            {
                _TableData.Player[seat] = player;
                _View?.MakePlayer(seat, player);
            }
        foreach (var (seat, player) in players)
            if (Has(seat) && IsMe(player))
                TableGamePlayer(seat, player);
        _View?.UpdateSeatObject();
    }

    public void Sit(int seat, GamePlayer.GamePlayerData player_data)
    {
        if (!Has(seat) || !IsSeen(player_data))
            return;
        if (_TableData.Player[seat] is not null)
            _View?.RemovePlayer(seat);
        _TableData.Player[seat] = player_data;
        if (IsMe(player_data))
        {
            SetPlayerSeat(seat);
            _View?.MakePlayer(seat, player_data);
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_SIT);
            TableGamePlayer(seat, player_data);
        }
        else
        {
            _View?.MakePlayer(seat, player_data);
            if (seat == _PlayerSeat)
            {
                // The server gave the own seat to somebody else.
                SetPlayerSeat(-1);
                _SceneGame.GamePlayerData = null;
                _View?.ClearPlayerSit();
            }
        }
        Seated(seat);
        _View?.UpdateSeatObject();
    }

    /// <summary>The own player takes a seat, or is found there when the table opens.</summary>
    public virtual void TableGamePlayer(int seat, GamePlayer.GamePlayerData player_data)
    {
        _SceneGame.GamePlayerData = player_data;
        SetPlayerSeat(seat);
        if (_View is { } view)
        {
            view.FadeEmtrySit();
            view.ShowStand();
            view.SlotsAnimation(seat, true);
            foreach (var item in player_data.ListEquip.ToArray())
                view.EquipItem(seat, item.ItemID);
            view.Seat(seat)?.SetPlayerStatus(player_data.Status);
        }
        if (player_data.Status == GamePlayer.GamePlayerStatus.WAIT)
            DealerSays(SoundManager.DealerTalkType.TALK_D_WAIT_1);
    }

    public void Stand(int seat)
    {
        if (!Has(seat))
            return;
        _TableData.Player[seat] = null;
        _View?.RemovePlayer(seat);
        _View?.ShowStandSit(seat, _PlayerSeat);
        if (seat == _PlayerSeat)
        {
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_STAND);
            _SceneGame.GamePlayerData = null;
            if (_View is { } view)
            {
                view.SlotsAnimation(seat, false);
                // A hint that comes with it is for who sat until now.
                view.HideStand();
                view.ShowEmtrySit();
            }
            SetPlayerSeat(-1);
            StoodUp();
        }
        Left(seat);
        _View?.UpdateSeatObject();
    }

    /// <summary>Somebody sat down; the widget is there.</summary>
    protected virtual void Seated(int seat) { }

    /// <summary>Somebody stood up.</summary>
    protected virtual void Left(int seat) { }

    /// <summary>The own player stood up.</summary>
    protected virtual void StoodUp() { }

    // ---- the course of a game

    /// <summary>Ends what was left of the game before, too.</summary>
    public abstract void NewGame(int dealer, long max_k, List<PlayersTong> player_tong);
    public abstract void ChangeTurn(DataGameTurn d);
    public virtual void UpdatePlayerKChip(int seat, long chip) { }

    public virtual void UpdatePlayerChip(int seat, long chip)
    {
        if (PlayerAt(seat) is not { } player)
            return;
        player.Chip = chip;
        _View?.Seat(seat)?.SetPlayerChip(chip);
        if (seat == _PlayerSeat)
            _SceneGame.UpdateUserChip();
    }

    public virtual void UpdatePlayerStatus(int seat, GamePlayer.GamePlayerStatus status)
    {
        if (PlayerAt(seat) is not { } player)
            return;
        player.Status = status;
        _View?.Seat(seat)?.SetPlayerStatus(status);
    }

    /// <summary>Ends a game: nothing of it is left, and nothing that it had planned happens any more.</summary>
    public virtual void ClearData()
    {
        _Game++;
        _GameEnded = false;
        _View?.ClearData();
        Game.GetSoundManager().DestroyAudioClipLoop(SoundManager.SoundType.CHIP_STACK);
        Game.GetSoundManager().DestroyAudioClipLoop(SoundManager.SoundType.CARD_SWIPE);
    }

    /// <summary>The player leaves for the lobby.</summary>
    public virtual void Clear() => _GameStart = _GameEnded = false;

    /// <summary>
    /// A later step of the running game: of its deal, its payout, its clearing. Once that game is cleared or another one has begun,
    /// nothing happens. Views plan their steps with it, too.
    /// </summary>
    public Routine Later(float seconds, Action step)
    {
        var game = _Game;
        return _SceneGame.After(seconds, () =>
        {
            if (game == _Game)
                step();
        });
    }

    // ---- what players do besides

    public void PlayerTip(int seat, int cost) => _View?.PlayTip(seat, cost);
    public void PlayerChip(int idx, int seat, int other_seat) => _View?.PlayChip(idx, seat, other_seat);
    public void DealerReturn(int seat, int emo) => _View?.DealerEmotion(seat, emo);
    public void PlayerChangeEquipment(int seat, int item_id) => _View?.EquipItem(seat, item_id);
    public void PlayerUnEquipment(int seat, int item_id) => _View?.UnEquipItem(seat, item_id);

    public void PlayerEmotion(int emo_id, int seat, int other_seat)
    {
        if (PlayerAt(seat) is { } sender && !Game.Me.MutedUser.ContainsKey(sender.UserID))
            _View?.PlayEmotion(emo_id, seat, other_seat);
    }

    public void PlayerInfo(int info_seat, User.UserEntry data)
    {
        if (info_seat == PlayerInfoSeat)
            _View?.Seat(info_seat)?.SetInfoData(data);
    }

    public void UpdateExp(int exp) => _View?.Seat(_PlayerSeat)?.UpdateExp(exp);
    public void UpdateLevel() => _View?.Seat(_PlayerSeat)?.UpdateLevel();

    // ---- what the player has in the game

    /// <summary>The own chips that stay here if he leaves his seat now. In a tournament that is the whole stack, and its own question says so.</summary>
    public long AtStake => _GameEnded || Game.TourInfo is not null || _SceneGame.IsTournament ? 0 : OwnStake;

    /// <summary>The same in a game that runs, as its rules have it.</summary>
    protected virtual long OwnStake => 0;

    /// <summary>All that he will have in the lobby if he leaves now.</summary>
    public virtual long ChipsOutside => Game.Me.Chip + (GetTablePlayerData()?.Chip ?? 0);

    /// <summary>There is something to tell him before he leaves.</summary>
    protected virtual bool HasStake => AtStake > 0;

    /// <summary>What becomes of his chips in the game.</summary>
    protected virtual string StakeText => Const.TXT_STAKE;

    // ---- what the player asks for

    /// <summary>
    /// A question on the way out of the own seat. It says first what becomes of the chips in the game. If there are more of them by the time of
    /// the answer, or nobody knows how many, it is asked once more.
    /// </summary>
    public void AskToGo(string question, Action go, Action? stay = null)
    {
        var (stake, text) = (AtStake, Text());
        Game.ShowDialog(text, () =>
        {
            if (HasStake && (AtStake == 0 || AtStake > stake) && Text() != text)
                AskToGo(question, go, stay);
            else
                go();
        }, stay, UIDialog.Type.OK_CANCEL);

        string Text() => HasStake ? $"{string.Format(LangDB._T(StakeText), $"{AtStake:n0}")}\n{LangDB._T(question)}" : question;
    }

    public void SendSit(int seat, long buyin, bool auto_chipin)
    {
        if (CanSit(seat))
            _SceneGame.SendSit(seat, buyin, auto_chipin);
    }

    /// <summary>With <paramref name="leave"/> the player leaves the room once standing.</summary>
    public void SendStand(bool leave = false) => AskToStand(() => _SceneGame.SendStand(leave));

    /// <summary>Asks first while a quick tournament is open.</summary>
    public void AskToStand(Action stand)
    {
        if (!_SceneGame.TournamentIsOpen)
            stand();
        else
            Game.ShowDialog("คุณต้องการลุกจากที่นั่ง ใช่หรือไม่\n<size=32><color=yellow>การแข่งขันแบบใหม่\nจะไม่สามารถนำชิปที่เอาเข้าไปเล่นออกมาได้</color></size>",
                stand, type: UIDialog.Type.OK_CANCEL);
    }

    public void SendRequestPlayerInfo()
    {
        if (PlayerInfoSeat != -1)
            _SceneGame.SendRequestPlayerInfo(PlayerInfoSeat);
    }

    public void SendPlayerEmotion(int emo_id)
    {
        if (ReachesShown)
            _SceneGame.SendPlayerEmotion(emo_id, PlayerInfoSeat);
    }

    public void SendPlayerChip(int idx)
    {
        if (ReachesShown)
            _SceneGame.SendPlayerChip(idx, PlayerInfoSeat);
    }

    /// <summary>One of the three variants of a line.</summary>
    protected static void DealerSays(SoundManager.DealerTalkType line) => Game.GetSoundManager().playDealerTalkClip(line, false, 3, 0);
}
