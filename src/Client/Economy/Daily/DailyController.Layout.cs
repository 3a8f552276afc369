/*
 * Builds the page of the card game as one tree of nodes and keeps the labels, buttons and sections
 * that the rest of the class fills and switches. Template makes the controller and hangs cards,
 * offers and side panels under _play, so that ShowFinal clears them with one flag. The offers stay
 * inactive until OpenNewSection puts them in the cards' place. The controller copies the server's
 * static data while it is being built, so SetData has to come before Template.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// The stage: the city behind a curtain, the dealer at her table, the day's chips at the right.
public sealed partial class DailyController
{
    /// <summary>Where the dealer stands behind the table's edge.</summary>
    const float DealerFoot = 94, DealerSize = 1.08f, TableEdge = 113;

    static readonly Surface Side = new() { Body = new SKColor(0x15, 0x0b, 0x33, 245), Rim = Look.Gold, RimWidth = 1.8f, Radius = 22, Shadow = 5 };

    /// <summary>
    /// The table's edge in the dealer's own units: her node is scaled by DealerSize, so the 19
    /// units between foot and edge become 19 / 1.08, about 17.6.
    /// </summary>
    readonly Dealer _dealer = new((TableEdge - DealerFoot) / DealerSize);
    readonly DailySteps _steps = new();
    readonly DailySums _sums;
    readonly DailyHint _Tutorial;
    readonly PrizeShow _final = new();
    readonly Label _Talk = new(Look.Text(19, 700, new SKColor(0x3a, 0x1a, 0x6e)) with { LineHeight = 1.4f }) { Wraps = true };
    readonly Label _TotalChipSuperChip = new(Look.Outlined(38, 7, Look.Amount)), _ChipVDO = new(Look.Outlined(32, 7, Look.Amount));
    readonly Label _VipExp = new(Look.Outlined(16, 4, new(0xff, 0xe2, 0x7a)), $"+{Const.VIP_EXP_PER_PRODUCT[Const.VIP_EXP_LOGINDEAL_T3]:#,#}"), _faqTitle = new(Look.Text(28, 800, Look.Amount)), _faqText = new(Look.Text(21, 600, Look.Quiet)) { Wraps = true };
    readonly GoldButton _random, _open, _home, _buy, _watch;

    /// <summary>Everything that makes way for the final prize; the cards' part of it, and the offers'.</summary>
    readonly Node _play = new("Play"), _OpenCardSection = new("OpenCardSection"), _SuperChipSection = new("SuperChipSection") { Active = false };
    readonly Node _cards = new("Cards"), _bubble = new("Bubble", Place.Centre(286, 82, 201, 229)), _Faq = new("Faq") { Active = false };

    /// <summary>
    /// Widgets that call back into the game are made here, because a field's initialiser can't use
    /// the instance. _home and _buy begin without text: CountVip writes the first, Update the
    /// second once the store is ready and knows the product.
    /// </summary>
    DailyController()
    {
        _sums = new(OpenFaq, OpenCrossGameStore);
        _Tutorial = new(this);
        _random = new("สุ่มให้เลย", Look.Green, AutoSelectCardAndOpenAll, 34);
        _open = new("เปิดไพ่", Look.Green, ShowUnselectCardAndOpenReward, 34);
        _home = new("", Look.Green, CloseUI, 34);
        _buy = new("", Look.Violet, PurchaseSuperChip, 28);
        // Read once, at the opening; a video finished during the game switches the button off
        // through Watched.
        _watch = new("ดูเลย", Look.Violet, WatchVideoButton, 26) { Enabled = !_IsRecvAdsBonus };
    }

    Label _SuperChipBuyText => _buy.Text;

    public static Node Template()
    {
        var game = new DailyController();
        var dealer = new Node("Dealer", Place.Centre(0, 0, -30, DealerFoot)) { game._dealer };
        dealer.Scale = new(DealerSize);
        game._bubble.Add(new Picture(LobbyArt.Get("daily/bubble")));
        game._bubble.Add(new Node("Text", Place.Inset(62, 4, 10, 4)) { game._Talk });
        game.MakeCards();
        game.MakeOffers();
        game.MakeFaq();
        game._play.Add(game._OpenCardSection);
        game._play.Add(game._SuperChipSection);
        game._play.Add(new Node("Steps", Place.Left(196, 176, 24, -54)) { new Panel(Side), game._steps });
        game._play.Add(new Node("Sums", Place.Right(250, 292, 24, -104)) { new Panel(Side), game._sums });
        var final = new Node("Final").Holding(game._final);
        // DoOpen looks for this name to avoid a second game, so the two must agree. In the window
        // later children lie over earlier ones: the help covers the play, and the cross comes last
        // so that it stays in reach while the help is open, where Leave closes the help first.
        return new Node("CanvasGameShow")
        {
            game,
            new Node("Window")
            {
                new Panel(Look.Sky),
                new Block { Clicked = game.ForceHideCard },
                new Node("Stage") { Scenery() },
                dealer,
                new Node("Title", Place.TopLeft(368, 70, 12, 55)) { new Panel(WindowFrame.Sign), new Node("Text", Place.Inset(40, 2, 40, 4)) { new Label(Look.Title), new DetectTextLang("เปิดป้ายลุ้นชิป") } },
                game._bubble,
                game._play,
                game._Faq,
                final,
                new Node("Close", Place.At(1, 1, 54, 54, -44, -48)) { new CloseButton(game.Leave) { IsFinal = true, Rests = true } },
            },
        }.OnTop(Layer.Pages);
    }

    public static Backdrop Scenery() => new(LobbyArt.Get("daily/far"), LobbyArt.Get("daily/table")) { Growing = 1 };

    void MakeCards()
    {
        foreach (var slot in Slots)
            _OpenCardSection.Add(new Node(slot.IsBox ? $"{slot.Place + 1}" : "card", slot.At) { slot });
        // After the slots, so that cards lie over them. It gets no place of its own: GoTo copies
        // the position of a slot's node to the card, which fits only while both count from the
        // same origin.
        _OpenCardSection.Add(_cards);
        // Apart from the boxes, since a seal must lie over the card in its box. They take no
        // touches, so that one on a seal reaches the card below. Seal() counts from the middle of
        // the screen, not of the box.
        var seals = new Node("Seals") { Touchable = false };
        foreach (var box in _ListRewardParent)
            seals.Add(box.Seal());
        _OpenCardSection.Add(seals);
        _OpenCardSection.Add(new Node("Random", Place.Centre(300, 74, -30, -307)) { _random, new ReturnKey() });
        // The same spot as the random button, and Return works it too, so only one of the two
        // should be active at a time.
        _OpenCardSection.Add(new Node("OpenCards", Place.Centre(300, 74, -30, -307)) { _open, new ReturnKey() });
        _open.Face.Add(new Node("Shine") { new Shine() });
        // Last, so that the hand moves over cards and seals. It takes its positions from the slots
        // and the button, so it has to share their origin.
        _OpenCardSection.Add(new Node("Tutorial") { _Tutorial });
    }

    void MakeOffers()
    {
        var super = new OfferTile(WareGround.Red, "chip_8", 186, _buy, 116) { Title = { Text = LangDB._T("ซูเปอร์ชิป") } };
        var video = new OfferTile(WareGround.Blue, "video", 172, _watch, 122) { Title = { Text = LangDB._T("ดูวิดีโอ") } };
        _SuperChipSection.Add(new Node("SuperChip", Place.Centre(392, 320, -176, -96))
        {
            super,
            new Node("VIP", Place.TopRight(70, 110, 16, 50))
            {
                new Node("Medal", Place.Top(62, 62)) { new Picture(Resources.Sprite("UI/Item/Other/vip")) },
                new Node("Text", Place.Top(70, 18, 0, 62)) { new Label(Look.Outlined(14), "VIP") },
                new Node("Points", Place.Top(70, 22, 0, 79)) { _VipExp },
            },
            new Node("Amount", Place.BottomBar(56, 80, 12)) { _TotalChipSuperChip },
        });
        _SuperChipSection.Add(new Node("Video", Place.Centre(272, 320, 176, -96)) { video, new Node("Amount", Place.BottomBar(56, 80, 12)) { _ChipVDO } });
        // Lies where the cards' buttons were; OpenNewSection turns those off as it turns this
        // section on.
        _SuperChipSection.Add(new Node("Home", Place.Centre(360, 74, -30, -307)) { _home, new ReturnKey() });
        _home.Face.Add(new Node("Shine") { new Shine() });
    }

    void Talk(string text)
    {
        text = LangDB._T(text);
        // Compared after translation. CountVip congratulates again at each recount while the
        // offers are open, and an unchanged sum shouldn't make the bubble jump.
        if (_Talk.Text == text)
            return;
        _Talk.Text = text;
        _bubble.Scale = new(0.9f);
        _bubble.ScaleTo(1, 0.25f).With(Eases.OutBack);
    }

    /// <summary>From the cards to the offers.</summary>
    void OpenNewSection()
    {
        _OpenCardSection.Active = false;
        // CountVip reads this flag: from here on a new VIP level also renews what the dealer says.
        _SuperChipSection.Active = true;
        _SuperChipSection.Opacity = 0;
        _SuperChipSection.FadeTo(1, 0.3f);
        _steps.Next();
        _dealer.Pose("thanks");
        Congratulate();
    }

    void Congratulate() => Talk(string.Format(LangDB._T("วันนี้คุณได้ {0} ชิป\nยินดีด้วยนะคะ!"), $"{_total:n0}"));

    // ---- help

    void MakeFaq()
    {
        _Faq.Add(new Panel(Look.Veil));
        // A touch beside the help closes it. The sheet has a Block without an action, which keeps
        // touches on the sheet from falling through to this one.
        _Faq.Add(new Block { Clicked = CloseFaq });
        _Faq.Add(new Node("Help", Place.Centre(600, 300))
        {
            new Panel(Look.Window),
            new Block(),
            new Node("Title", Place.TopBar(50, 26, 40)) { _faqTitle },
            new Node("Text", Place.Inset(48, 80, 48, 104)) { _faqText },
            new Node("OK", Place.Bottom(240, 66, 0, 28)) { new GoldButton("เข้าใจแล้ว", Look.Green, CloseFaq, 26) },
        });
    }

    /// <summary>
    /// There is one help sheet for all lines, so each call replaces the last text. Title and text
    /// arrive already translated. While _Faq is active, Update keeps renewing _coveredAt, and
    /// Escape closes the help instead of the game.
    /// </summary>
    void OpenFaq(string title, string text)
    {
        SoundManager.Click();
        (_faqTitle.Text, _faqText.Text, _Faq.Active) = (title, text, true);
    }

    void CloseFaq()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        _Faq.Active = false;
    }
}
