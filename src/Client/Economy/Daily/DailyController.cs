using System.Globalization;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The daily card game. The server has decided beforehand what it pays and which digits the boxes show: the player's cards are part of
/// the show. Behind it come two offers; closing it takes the day's chips home and leads on to the greeting.
/// </summary>
public sealed partial class DailyController : Component, IDailyGame, IBack, IUpdate
{
    const string LOGINDEAL_PRODUCTID = "logindeal_t3";
    const int VideoFactor = 200, SuperChipFactor = 2000;
    const double CrossRate = 0.05;
    const float FinalSeconds = 2;

    /// <summary>So long its picture stays for the greeting, which waits for its gifts and then fades in.</summary>
    const float Stays = 0.5f;

    // As they were at the opening: after a lost line the server tells them anew, and what is shown stays.
    readonly string _reward = _ServerReward, _unselect = _ServerUnSelect;
    readonly bool _bought = _IsRecvSuperchipBonus;
    readonly long _chips = _TotalChip;

    /// <summary>The day's chips with all bonuses, and what the super chip brings. Where that is bought already, the server tells it.</summary>
    long _total = _TotalChip, _superChip = _TotalChip;
    int _CrossBonus, _vipLevel;
    bool _priced, _closed;

    /// <summary>When something last lay over it.</summary>
    double _coveredAt;

    protected override void Started()
    {
        _coveredAt = Clock.Time;
        if (_bought)
            ShowFinal(_total);
        else
            DoOpenCardsGame();
    }

    // ---- what the day brings

    void CountChips()
    {
        var apps = Enum.GetValues<Const.CrossedGameName>().Where(static app => Native.IsAppInstalled(PackageOf(app))).ToList();
        _CrossBonus = apps.Count;
        GameNetwork.Line?.SendCrossGameBonus(_CrossBonus, string.Join(',', apps));
        _sums.Show(_chips, AppBonus, apps);
        _ChipVDO.Text = $"+{int.Parse(_reward, CultureInfo.InvariantCulture) * VideoFactor:n0}";
        CountVip();
    }

    long AppBonus => (long)(CrossRate * _chips);

    /// <summary>The level can rise while the cards lie there: something that was bought before is paid out, or the super chip.</summary>
    void CountVip()
    {
        _vipLevel = Game.Me.VIPLevel;
        var rate = VIPBenefit.VIP_DAILY_BONUS[VIPBenefit.Row(_vipLevel)];
        var bonus = (long)(rate * _chips);
        _TotalChip = _total = _chips + _CrossBonus * AppBonus + bonus;
        _sums.ShowVip(rate, bonus, _total);
        _home.Text.Text = string.Format(LangDB._T("รับ {0} ชิป"), $"{_total:n0}");
        if (_SuperChipSection.Active)
            Congratulate();
        // One that is on its way brings what it was sold for.
        if (!_buy.Enabled)
            return;
        _superChip = _total * SuperChipFactor;
        _TotalChipSuperChip.Text = $"{_superChip:n0}";
    }

    static string PackageOf(Const.CrossedGameName app) => $"com.lorvanta.{app.ToString().ToLowerInvariant()}";

    static void OpenCrossGameStore(Const.CrossedGameName app) => Native.Open(PackageOf(app));

    // ---- the offers behind it

    public void Update()
    {
        if (_Faq.Active || Input.Hit(Node.ScreenMiddle)?.Node.Root != Node.Root)
            _coveredAt = Clock.Time;
        if (!_bought && _vipLevel != Game.Me.VIPLevel)
            CountVip();
        // The store takes a moment at the start of the program.
        if (_priced || !RemoteIAP.Instance.IsReady)
            return;
        _priced = true;
        if (RemoteIAP.Find(LOGINDEAL_PRODUCTID) is not { } product)
            return;
        _steps.Price = product.Price;
        _SuperChipBuyText.Text = $"{product.CurrencyCode} {product.PriceAmount.ToString(CultureInfo.InvariantCulture)}";
    }

    void PurchaseSuperChip()
    {
        SoundManager.Click();
        if (RemoteIAP.Find(LOGINDEAL_PRODUCTID) is { } product)
            RemoteIAP.Purchase(product.ProductId, answer =>
            {
                if (answer != (RemoteIAP.PurchaseResult.Purchased, product.ProductId))
                    return;
                // It is sold once a day, and its chips take a moment.
                _buy.Enabled = false;
                PaidNews.Send(static packet => packet.SendDailySuperChipComplete());
            });
    }

    public void OnPurchasedSuperChipFinish(int success)
    {
        if (success != 1)
        {
            _buy.Enabled = true;
            CountVip();
            Game.ShowDialog("เกิดข้อผิดพลาดระหว่างการทำรายการ");
            return;
        }
        ShowFinal(_superChip);
        FirebaseAT.LogEvent("daily_b_deal_99_buy");
    }

    void WatchVideoButton()
    {
        FirebaseAT.LogEvent(Helper.CurrentGameToString() + "VideoAds_OnVideoClicked");
        if (VideoAds.IsReady() && VideoAds.DisplayCount > 0)
        {
            SoundManager.Click();
            VideoAds.ShowVideoAds(Watched, "daily");
        }
        else
        {
            Game.ShowDialog("วิดีโอยังไม่พร้อมให้ดู ณ ขณะนี้\nกรุณารอสักครู่");
        }
        FirebaseAT.LogEvent(Helper.CurrentGameToString() + "DailyVDO_VDO*2");
    }

    /// <summary>It pays that much once a day.</summary>
    void Watched(string word)
    {
        _watch.Enabled &= word != "finished";
        FreeChips.Watch(word);
    }

    // ---- the end

    /// <summary>The server has paid the day's chips while the game was open.</summary>
    public void RecvTotalChip() => ShowFinal(_total);

    void ShowFinal(long chips)
    {
        StopAll();
        _play.Active = _Faq.Active = false;
        _final.Show(chips);
        _dealer.Pose("cheer");
        After(FinalSeconds, CloseUI);
    }

    /// <summary>What the cross does: the help closes first.</summary>
    void Leave()
    {
        if (_Faq.Active)
            CloseFaq();
        else
            CloseUI();
    }

    /// <summary>It comes once a day: a second Escape was meant for what the first one has closed.</summary>
    bool IBack.Back()
    {
        if (_Faq.Active || Clock.FrameBegan - _coveredAt > Input.SlowDoubleClick)
            Leave();
        return true;
    }

    /// <summary>Takes the day's chips home.</summary>
    public void CloseUI()
    {
        if (_closed)
            return;
        _closed = true;
        GameNetwork.Line?.SendDailyBonusReceiveEX(_CrossBonus);
        SoundManager.Click();
        (_ServerReward, _ServerUnSelect, _IsRecvSuperchipBonus) = ("", "", false);
        Afterimage.Leave(Node, UISocialLoginController.alreadyopen ? 0 : Stays);
        Node.Remove();
        UISocialLoginController.DoOpen();
        FirebaseAT.LogEvent("daily_complete");
        FirebaseAT.LogEvent("daily_b_lobby_view");
    }

    protected override void Destroyed() => Game.GetSoundManager().MusicVolume();
}
