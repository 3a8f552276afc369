/*
 * Runs the daily card game from the deal to the fanfare. DoOpenCardsGame deals six cards, HideCard
 * and DoHideCard turn them over, and DragOver and Drop let the player fill four boxes.
 * ShowUnselectCardAndOpenReward then turns the cards left over and opens the boxes through Reveal,
 * and the last one to finish starts Finish. _phase decides which touches count at each step. The
 * digits come from _reward and _unselect by position, so the player's choice of cards does not
 * change the result.
 */
using Velmora.Engine;
using static Velmora.Client.SoundManager.SoundType;

namespace Velmora.Client;

// The game: six cards are seen, turned and mixed; four go into the boxes, and all are opened.
public sealed partial class DailyController
{
    const int BoxCount = 4, CardCount = 6, PreviewLevel = 9, Previews = 5;
    const float PreviewSeconds = 2, BetweenFlips = 0.15f;
    const string Choose = "เลือกไพ่ 4 ใบ\nวางลงในช่องได้เลยค่ะ";

    /// <summary>
    /// Passed through in this order. Cards can be dragged in Placing, and boxes touched open in
    /// Tapping.
    /// </summary>
    enum Phase { Preview, Placing, Opening, Tapping, Done }

    /// <summary>
    /// Holds nulls until DoOpenCardsGame has dealt, so LeftOver must not be read before.
    /// </summary>
    readonly DailyDragItem[] _ListCard = new DailyDragItem[CardCount];
    readonly DailyDropSlot[] _ListCardParent = [.. Enumerable.Range(0, CardCount).Select(static place => new DailyDropSlot(place, isBox: false))];
    readonly DailyDropSlot[] _ListRewardParent = [.. Enumerable.Range(0, BoxCount).Select(static place => new DailyDropSlot(place, isBox: true))];

    /// <summary>The opening of a box has begun; it has ended.</summary>
    readonly bool[] _Showing = new bool[BoxCount], _ServerShowedReward = new bool[BoxCount];

    Phase _phase = Phase.Preview;
    Routine? _HideCard;
    DailyDragItem? _drag;
    DailyDropSlot? _under;

    /// <summary>
    /// Boxes come first, so a box wins where the hand is over two slots at once.
    /// </summary>
    IEnumerable<DailyDropSlot> Slots => _ListRewardParent.Concat(_ListCardParent);
    /// <summary>
    /// Worked out anew at each reading from where the cards lie now.
    /// </summary>
    IEnumerable<DailyDragItem> LeftOver => _ListCard.Where(static card => !card.Slot.IsBox);
    bool AllPlaced => _ListRewardParent.All(static box => box.Card is not null);

    void DoOpenCardsGame()
    {
        Game.IsDoLogin = true;
        Qel.FirebaseAT.LogEvent("daily_login_show");
        Qel.FirebaseAT.LogEvent("daily_b_cards_show");
        CountChips();
        // Four digits for the boxes and those for the rest, which must make at least six together.
        // The shuffle decides only what the cards show during the preview.
        var digits = (_reward + _unselect).ToCharArray();
        Random.Shared.Shuffle(digits);
        for (var i = 0; i < CardCount; i++)
        {
            _ListCard[i] = new(this, Digit(digits[i]));
            _cards.Add(new Node("box", Place.Centre(DailyDragItem.Width, DailyDragItem.Height)) { _ListCard[i] });
            _ListCard[i].GoTo(_ListCardParent[i], 0);
        }
        ShowButtons();
        // Asked once a game, because a yes also counts the preview as seen.
        var previewed = IsPreviewed();
        Talk(previewed ? "ดูเลขของวันนี้กันก่อนค่ะ" : Choose);
        _HideCard = Run(HideCard(previewed));
    }

    static Sprite? Digit(char digit) => LobbyArt.Get($"daily/digit{digit}");
    static Sprite? Back => Resources.Sprite("UI/cards/card52");

    /// <summary>Beginners see the cards first, a few times.</summary>
    static bool IsPreviewed()
    {
        var seen = Preferences.GetInt("seen_daily");
        if (Game.Me.Level > PreviewLevel || seen >= Previews)
            return false;
        // Written before the preview runs, so one cut short by a touch counts too.
        Preferences.Set("seen_daily", seen + 1);
        return true;
    }

    // ---- face down

    IEnumerable<Wait> HideCard(bool previewed)
    {
        if (previewed)
            yield return Wait.Seconds(PreviewSeconds);
        // Started as a routine of its own, so _HideCard is done once the turning begins and
        // ForceHideCard cannot start it a second time.
        Run(DoHideCard(previewed));
    }

    /// <summary>A touch cuts the preview short.</summary>
    void ForceHideCard()
    {
        if (_HideCard is not { Done: false })
            return;
        // Without this the waiting routine would turn the cards again when its two seconds are
        // over.
        _HideCard.Stop();
        Run(DoHideCard(true));
    }

    /// <summary>They gather in the middle and return to their places: the mixing is only a show.</summary>
    IEnumerable<Wait> DoHideCard(bool mixes)
    {
        foreach (var card in _ListCard)
        {
            card.Flip(Back, sound: card == _ListCard[0]);
            if (!mixes)
                continue;
            // All meet in the middle of the row. Each then goes back to its own slot, so no card
            // has changed its place.
            card.Node.MoveTo(_ListCardParent[0].Node.Position with { X = 0 }, 0.5f).After(0.3f);
            card.Node.MoveTo(card.Slot.Node.Position, 0.5f).After(0.6f);
        }
        // The way back starts at 0.6 and takes 0.5 seconds, so the cards lie still at 1.1, before
        // dragging is allowed.
        if (mixes)
            yield return Wait.Seconds(1.2f);
        _phase = Phase.Placing;
        ShowButtons();
        Talk(Choose);
        After(0.5f, () =>
        {
            // Who is quick has finished by now.
            if (_phase == Phase.Placing)
                _Tutorial.Begin(_ListCardParent, _ListRewardParent, _open.Node);
        });
    }

    // ---- placing

    /// <summary>One card at a time, whatever other fingers do.</summary>
    public bool CanDrag => _phase == Phase.Placing && _drag is null;

    /// <summary>
    /// Holds CanDrag at false until Drop lets the card go.
    /// </summary>
    public void SetDrag(DailyDragItem card) => _drag = card;

    /// <summary>The slot under the hand lights up.</summary>
    public void DragOver(System.Numerics.Vector2 at)
    {
        var under = Slots.FirstOrDefault(slot => slot.Node.Contains(at));
        // Nothing to do while the hand stays over the same slot, or over none.
        if (under == _under)
            return;
        _under?.Light(false);
        _under = under;
        under?.Light(true);
    }

    /// <summary>The hand lets go: into the slot under it, or back.</summary>
    public void Drop()
    {
        // Does nothing with no card in hand, so the buttons can call it too.
        if (_drag is not { } card)
            return;
        _drag = null;
        _under?.Light(false);
        // The slot may be the one the card came from; DropItem then only lays it back.
        if (_under is { } slot)
            DropItem(card, slot);
        else
            card.GoTo(card.Slot);
        _under = null;
        ShowButtons();
    }

    /// <summary>A card that lies there already changes places with it.</summary>
    void DropItem(DailyDragItem card, DailyDropSlot slot)
    {
        // Kept before anything moves, as the other card needs this slot afterwards.
        var from = card.Slot;
        Game.GetSoundManager().playAudioClip(BOARD_PLACE);
        Game.GetSoundManager().playAudioClip(CLICK_MINOR);
        // With card A from place 2 dropped on box 0, where B lies, B goes to place 2 and A into
        // the box. Both slots are emptied before either card moves in.
        if (slot.Card is { } other && other != card)
        {
            from.Card = null;
            slot.Card = null;
            other.GoTo(from);
            from.Flash();
        }
        card.GoTo(slot);
        slot.Flash();
        Talk(AllPlaced ? "ครบ 4 ใบแล้ว\nกดเปิดไพ่ได้เลยค่ะ" : Choose);
    }

    /// <summary>
    /// At most one of the two buttons shows: random while a box is empty, open once all are full.
    /// During the preview it is seen but cannot be pressed.
    /// </summary>
    void ShowButtons()
    {
        var places = _phase is Phase.Preview or Phase.Placing;
        _random.Node.Active = places && !AllPlaced;
        _open.Node.Active = places && AllPlaced;
        _random.Enabled = _open.Enabled = _phase == Phase.Placing;
    }

    void AutoSelectCardAndOpenAll()
    {
        if (_phase != Phase.Placing)
            return;
        // A card still in the hand has to land first, so that it is counted either as placed or as
        // left over.
        Drop();
        // Fixed as an array, since DropItem changes what LeftOver yields.
        var left = LeftOver.ToArray();
        Random.Shared.Shuffle(left);
        // Zip ends with the shorter list: with two boxes filled, four cards are left for two
        // boxes, and the other two stay where they are.
        foreach (var (box, card) in _ListRewardParent.Where(static box => box.Card is null).ToArray().Zip(left))
            DropItem(card, box);
        ShowUnselectCardAndOpenReward();
    }

    // ---- opening

    void ShowUnselectCardAndOpenReward()
    {
        if (_phase != Phase.Placing || !AllPlaced)
            return;
        Drop();
        // Set before the first wait, so a second press finds the phase changed and returns.
        _phase = Phase.Opening;
        ShowButtons();
        _Tutorial.End();
        Run(Open());

        IEnumerable<Wait> Open()
        {
            yield return Wait.Seconds(0.5f);
            ShowUnSelectCard();
            // One second in which the player can open boxes by touch; ShowAll takes the rest.
            yield return Wait.Seconds(1);
            ShowAll();
        }
    }

    void ShowUnSelectCard()
    {
        _phase = Phase.Tapping;
        SoundManager.Click();
        Talk("ลุ้นไปด้วยกันเลยค่ะ!");
        _dealer.Pose("cheer");
        foreach (var (card, digit) in LeftOver.Zip(_unselect))
        {
            card.Flip(Digit(digit), sound: digit == _unselect[0]);
            card.Node.FadeTo(0.75f, 0.4f);
        }
    }

    /// <summary>A touch opens a box before its turn. Whatever card lies in it, it shows the server's digit.</summary>
    public void ShowReward(DailyDragItem card)
    {
        if (_phase != Phase.Tapping || !card.Slot.IsBox || _Showing[card.Slot.Place])
            return;
        Game.GetSoundManager().playAudioClip(CLICK_MINOR);
        Reveal(card.Slot, 0);
    }

    /// <summary>The last box first.</summary>
    void ShowAll()
    {
        SoundManager.Click();
        // Counts only boxes still closed, so touched ones leave no pause. If box 2 is already
        // open, box 3 turns at 0, box 1 at 0.15 and box 0 at 0.3 seconds.
        var order = 0;
        foreach (var box in _ListRewardParent.Reverse())
            if (!_Showing[box.Place])
                Reveal(box, order++ * BetweenFlips);
    }

    void Reveal(DailyDropSlot box, float after)
    {
        // Marked at once and not when the card turns, so a touch during the delay cannot open the
        // box twice.
        _Showing[box.Place] = true;
        box.Card!.Flip(Digit(_reward[box.Place]), after, then: () =>
        {
            box.Light(true);
            _ServerShowedReward[box.Place] = true;
            // Boxes may end in any order; the last to report starts the finish.
            if (_ServerShowedReward.All(static shown => shown))
                Run(Finish());
        });
    }

    /// <summary>The music makes way for the fanfare.</summary>
    IEnumerable<Wait> Finish()
    {
        _phase = Phase.Done;
        var sounds = Game.GetSoundManager();
        // Lowers the music to 0.1 at most: a setting of 0.05 stays, and music that is off is not
        // touched.
        if (sounds.MusicVolumn > 0)
            sounds.MusicVolume(MathF.Min(0.1f, sounds.MusicVolumn));
        // MusicVolume is handed over to bring the music back after the clip. With no clip playing
        // that call would not come, so it is made here.
        if (sounds.playAudioClipEnd(BONUS_REWARD, sounds.MusicVolume) is null)
            sounds.MusicVolume();
        WinnerEffect.Burst(_cards, 24);
        yield return Wait.Seconds(1.3f);
        OpenNewSection();
    }
}
