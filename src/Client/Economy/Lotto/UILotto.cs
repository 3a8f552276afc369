using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The lotto: a number of two digits, tickets on it, and what became of those of the last days. The server names the price and draws;
/// the client checks nothing beforehand. The window stands over the lobby and over tables.
/// </summary>
public sealed partial class UILotto : Component, ILottoScreen, IClosing
{
    const float DrawSeconds = 0.6f, ResultSeconds = 2;

    /// <summary>The tickets that the player wanted last, and the line on which their price is still to come.</summary>
    (Packet? Line, int Number, int Amount) _asked;

    /// <summary>Until then a press for the same tickets asks nothing new.</summary>
    double _askedUntil;

    protected override void Shown()
    {
        _asked = default;
        _LottoConfirm.Hide();
        _LottoRecord.Hide();
        _Result.Hide();
        _FAQ.Active = false;
        _HistoryContent.Show(currentRound == 0 ? null : Rounds);
        OnUpdateRewardHistory();
        GameNetwork.Line?.SendRequestLottoStockHistory();
    }

    // ---- choosing a number

    void RandomNumber()
    {
        SoundManager.Click();
        _drum.Jump(DrawSeconds);
        foreach (var digit in _Number)
            digit.RollTo(Random.Shared.Next(10), DrawSeconds);
        Run(Sound());

        static IEnumerable<Wait> Sound()
        {
            var sounds = Game.GetSoundManager();
            var rolls = sounds.playAudioClipLoop(SoundManager.getSound("show_lotto_roll"), sounds.EffectsVolumn);
            try
            {
                yield return Wait.Seconds(DrawSeconds);
                sounds.playAudioClip("show_lotto_ball");
            }
            finally
            {
                rolls?.Node.Remove();
            }
        }
    }

    void PlusBtn(int index) => Step(index, 1);
    void NegativeBtn(int index) => Step(index, -1);

    void Step(int index, int by)
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        _Number[index].Step(by);
    }

    // ---- buying

    void BuyLotto(int amount)
    {
        SoundManager.Click();
        var number = _Number[0].Digit * 10 + _Number[1].Digit;
        if (GameNetwork.Line is not { } line || _asked == (line, number, amount) && Clock.Now < _askedUntil)
            return;
        (_asked, _askedUntil) = ((line, number, amount), Clock.Now + Packet.LongestAnswer);
        line.SendBuyLottoStock(number, amount);
    }

    /// <summary>Only what was asked last, and once: the question must not change under the finger that says yes.</summary>
    public void ShowConfirmBuy(int number, int amount, long chip)
    {
        if (_asked != (GameNetwork.Line, number, amount))
            return;
        _asked = default;
        _LottoConfirm.Setup(number, amount, chip);
    }

    public void Refused() => _askedUntil = 0;

    /// <summary>The tickets come to the front of their draw, together with those on the same number.</summary>
    public void BuyComplete(int number, int amount)
    {
        var ticket = _LottoBuyHistory.Find(ticket => ticket.round == currentRound && ticket.number == number) ?? new() { round = currentRound, number = number };
        _LottoBuyHistory.Remove(ticket);
        _LottoBuyHistory.Insert(0, ticket);
        ticket.amount += amount;
        ticket.newbuy = true;
        Game.ShowNotify(LangDB._T("การซื้อสำเร็จ!!"));
        OnUpdateBuyHistory();
    }

    // ---- what the server tells

    static IEnumerable<IGrouping<int, LottoBuyHistory>> Rounds => _LottoBuyHistory.GroupBy(static ticket => ticket.round);

    public void OnUpdateBuyHistory()
    {
        UpdateBuyCount();
        _HistoryContent.Show(Rounds);
        _HistoryContent.ToStart();
    }

    public void OnUpdateRewardHistory()
    {
        _Recv_Noti.SetSilently(Recv_Noti);
        UpdateBuyCount();
        _LottoDay.Text = currentRound == 0 ? "" : TitleOf(currentRound);
        _RewardContent.RemoveChildrenNow();
        foreach (var draw in _LottoRewardHistory)
            _RewardContent.Add(new Node($"{draw.round}", Place.Centre(LottoRewardHistoryObject.Width, 84)) { new LottoRewardHistoryObject(draw, draw == _LottoRewardHistory[0]) });
    }

    void UpdateBuyCount() => _BuyCountTxt.Text = string.Format(LangDB._T("คุณซื้อหวยไปแล้ว <color=yellow>{0}</color> ใบ"), $"{_BuyCount:n0}");

    // ---- looking at tickets, and the prize

    public void ShowDetail(int number, int amount, int round, bool win) => _LottoRecord.Setup(number, amount, round, win);

    public void ShowConfirmRecieve(int number, int amount, long chip, int round) => _LottoRecord.ConfirmRecieve(number, amount, chip, round);

    public void ShowRecieveComplete(long chip)
    {
        Game.GetSoundManager().playAudioClip("show_stamp");
        _Result.Show(chip);
        After(ResultSeconds, _Result.Hide);
    }

    // ---- the rest

    void ToggleNoti(bool on)
    {
        Recv_Noti = on;
        GameNetwork.Line?.SendChangeNotiLottoStock(on);
    }

    /// <summary>In this order the times are clear also where midnight lies between them.</summary>
    void OpenFAQ()
    {
        if (currentRound != 0)
            _FAQ.Find("Lines/Line2/Text")!.Get<DetectTextLang>()!.Setarg("ซื้อได้ถึง {0} น. แล้วออกรางวัลเวลา {1} น. ทุกวัน", LocalTime(canBuyUntil, "HH:mm"), LocalTime(currentRound, "HH:mm"));
        HelpPage.Open(_FAQ);
    }

    void CloseFAQ()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        _FAQ.Active = false;
    }

    /// <summary>The cross first closes what lies over the window.</summary>
    public bool Closing()
    {
        if (_FAQ.Active)
            CloseFAQ();
        else if (_LottoConfirm.IsOpen)
            _LottoConfirm.Close();
        else if (_LottoRecord.IsOpen)
            _LottoRecord.Close();
        else
            return true;
        return false;
    }
}
