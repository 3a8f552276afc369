namespace Velmora.Client;

/// <summary>
/// What the models of all tables ask of whatever draws them. By the time of a call the model's own fields hold the new state,
/// so a view draws what it reads there. What a game's table doesn't have, its view leaves out.
/// </summary>
public interface ITableView
{
    /// <summary>What it draws. The model hands itself over when it is made.</summary>
    Table Model { set; }

    /// <summary>The widget of a taken seat; none for a free one.</summary>
    ISeatView? Seat(int seat);

    /// <summary>Puts a player's widget into a seat.</summary>
    void MakePlayer(int seat, GamePlayer.GamePlayerData player);

    /// <summary>Removes it, so that the seat reads as free at once.</summary>
    void RemovePlayer(int seat);

    /// <summary>Lays the seats out again, after somebody sat down or stood up.</summary>
    void UpdateSeatObject();

    /// <summary>Forgets the seat that was chosen for the buy-in.</summary>
    void ClearPlayerSit();

    // The look of the seats and buttons when the own player sits down, and stands up.
    void FadeEmtrySit() { }
    void ShowEmtrySit() { }
    void ShowStand();
    void HideStand();
    void SlotsAnimation(int seat, bool sit) { }

    /// <summary>A seat is free again; <paramref name="player"/> is the own seat, -1 while standing.</summary>
    void ShowStandSit(int seat, int player) { }

    void EquipItem(int seat, int item_id);
    void UnEquipItem(int seat, int item_id);

    void PlayEmotion(int emo_id, int seat, int other_seat);
    void PlayChip(int idx, int seat, int other_seat);
    void PlayTip(int seat, int cost);
    void DealerEmotion(int seat, int emo);

    /// <summary>Removes everything that belongs to one game.</summary>
    void ClearData();
}

/// <summary>The widget of one taken seat. Its player's record belongs to the model.</summary>
public interface ISeatView
{
    /// <summary>Draws all of the record anew.</summary>
    void SetData(GamePlayer.GamePlayerData player);
    void SetPlayerChip(long chip);
    void SetPlayerStatus(GamePlayer.GamePlayerStatus status);

    /// <summary>Fills the open player pop-up.</summary>
    void SetInfoData(User.UserEntry player);
    void UpdateExp(int exp);
    void UpdateLevel();

    // ---- at card tables

    void SetPlayerFrame(CardTable.FrameType type) { }

    /// <summary>Starts the ring, with so many seconds of the turn gone.</summary>
    void Timer(int seat, int cur_wait_t, int wait_t) { }
    void ResetTimer() { }

    /// <summary>Without <paramref name="face_up"/> only the cards show that the player has opened.</summary>
    void ShowCard(Game.CardInfo hand, bool face_up) { }
    void ShowCardBack(int place) { }
}

/// <summary>What the tables with cards have besides.</summary>
public interface ICardTableView : ITableView
{
    /// <summary>Bets or antes are still on their way. Whoever says so calls <see cref="CardTable.ChipsLanded"/> when the last has arrived.</summary>
    bool ChipsFly { get; }

    /// <summary>Shuffles, collects the antes and deals.</summary>
    void CoTableNewGame(List<Table.PlayersTong> player_tong);

    /// <summary>Puts dealer sign, bets and whatever else lies there as they stand, without any motion.</summary>
    void EnterRoom();

    void FadeFold(int seat) { }

    /// <summary>So many backs in somebody's hand.</summary>
    void ShowBacks(int seat, int count);

    /// <summary>A bet flies to its place; the amount is the seat's total in this round.</summary>
    void UpdatePlayerKChip(int seat, long chip);

    /// <summary>Draws all bets as they stand.</summary>
    void UpdateKChip();

    /// <summary>Points the light at a seat, as seen from the own one.</summary>
    void LightTurn(int seat, int own_seat) { }
    void HideLight() { }

    void HideCmdUI();

    /// <summary>What can be done has changed in the middle of the own turn.</summary>
    void OfferAnew() { }

    /// <summary>The own player has other chips to bet with.</summary>
    void OfferRaises() { }

    // What to do next can be chosen before the own turn comes.
    void ShowAutoCmdUI() { }
    void HideAutoCmdUI() { }

    /// <summary>The own turn: does what was chosen, or opens the panel.</summary>
    void DoAutoCmd() { }

    // The winner of a game without a showdown may show the hand.
    void ShowWinCmdUI() { }
    void HideWinCmdUI() { }
    void ShowOpenCardEffect(int seat) { }
}
