/*
 * Builds the tree of nodes for the ladder page and keeps the labels, pictures and buttons in
 * fields, so that they can be changed once it stands. Template makes the page, whose constructor
 * prepares the main buttons and the rung list, and then calls a Make method for each area. Those
 * that fill nodes held in fields must run once per page, or the parts would be there twice. Later
 * children lie above earlier ones, so the reward comes last. UITourRequest is a view of its own
 * for the entry price, filled by SetData.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// How the page is laid out: the cup at the left, the ladder at the right, the buttons in the lobby's own foot.
public sealed partial class UITourLobby
{
    /// <summary>The part of the ladder that shows.</summary>
    const float RoomForRungs = 440;

    /// <summary>
    /// Height of the bottom bar. _ChipStrike is just as high, so the offsets of its texts count
    /// from the bar's upper edge.
    /// </summary>
    const float Foot = 116;

    static readonly Surface Shade = new() { Body = new SKColor(0x0a, 0x05, 0x20, 107), Radius = 0 };
    static readonly Surface Frame = new() { Body = Gradient.Down((0, "#2c1668"), (1, "#170b3c")), Rim = Look.Gold, RimWidth = 4, Radius = 22, Shadow = 5 };
    static readonly Surface Band = new() { Body = new SKColor(0x0c, 0x05, 0x20), Rim = Look.Gold, RimWidth = 2, Radius = 0 };
    static readonly Surface RewardBand = new() { Body = Gradient.Down((0, "#f04a2f92"), (0.5f, "#f02e1a66"), (1, "#f01c1043")), Rim = Look.Gold, RimWidth = 5, Radius = 0 };
    static readonly Surface Strike = new() { Body = new SKColor(0xff, 0x6a, 0x5a), Radius = -0.5f };
    static readonly TextStyle PageTitle = Look.Title with { AlignX = AlignX.Left, OutlineColour = new(0x3a, 0x0a, 0x2c) };

    readonly Label _Header = new(PageTitle), _Timer = new(Look.Outlined(46, 6, Look.Amount) with { EvenDigits = true }, "0");
    readonly Picture _TrophyImg = new();
    readonly Node _Content = new("Content");
    readonly Node _Regis = new("Regis"), _Play = new("Play"), _Request = new("Request", Place.BottomRight(218, 62, 364, 27));
    readonly Node _ChipStrike = new("ChipStrike", Place.BottomLeft(420, Foot, 40));
    readonly Node _Matching = new("Matching", Place.Centre(752, 120, -11)) { Active = false };
    readonly Node _RewardUI = new("Reward") { Active = false }, _CloseReward = new("CloseReward", Place.Centre(260, 70, 0, -240)) { Active = false };
    /// <summary>
    /// Five slots, 210 wide and 226 apart, lie around the middle: slot 0 at -452, slot 2 at 0, slot
    /// 4 at 452.
    /// </summary>
    readonly Node[] _RewardEggHead = [.. Enumerable.Range(0, 5).Select(static slot => new Node($"Slot{slot}", Place.Centre(210, 300, (slot - 2) * 226, -24)))];
    /// <summary>
    /// Both lie at the same place in the foot and would cover each other if both were active.
    /// </summary>
    readonly Node _claim = new("Claim", Place.BottomRight(250, 70, 357, 23)), _claimAll = new("ClaimAll", Place.BottomRight(250, 70, 357, 23));
    /// <summary>
    /// 0 is the large price line, 1 the smaller one below it that is struck out.
    /// </summary>
    readonly DetectTextLang[] _strikeText = [new(), new()];
    readonly DetectTextLang _wins = new(), _advice = new();
    readonly GoldButton _register, _PlayButton;
    readonly ScrollArea _scroll;
    bool _canPlay;

    UITourLobby()
    {
        // The next match is asked for like the first one.
        _register = new("สมัครแข่งขัน", Look.Green, TournamentRegister, 31) { PressableAfter = Input.SlowDoubleClick };
        _PlayButton = new("เล่นต่อ", Look.Green, TournamentRegister, 34);
        Ladder = ScrollList.Make(_Content, 0, 7);
        // The frame in MakeLadder is 460 high, and 10 off above and below leaves the 440 of
        // RoomForRungs. Change them together.
        Ladder.Place = Place.Inset(8, 10, 11, 10);
        _scroll = Ladder.GetBelow<ScrollArea>()!;
    }

    Node Ladder { get; }

    public static Node Template()
    {
        var page = new UITourLobby();
        var ground = UILobby.Background();
        var shade = new Node("Shade") { new Panel(Shade) };
        ground.Add(shade);
        shade.Index = 2;   // before the head and the foot
        return new("CanvasTournamentLobby")
        {
            page,
            new Node("Ground") { new Block() }.Holding(ground),
            new Node("Middle", Place.Centre(1280, 720)) { page.MakeCup(), page.MakeLadder() },
            page.MakeHead(),
            page.MakeFoot(),
            page.MakeReward(),
        };
    }

    static Node MakeGlow(float size, float x, float y, SKColor colour, float strength) => new("Glow", Place.Centre(size, size, x, y)) { new Panel(new SoftLight(colour, strength)) };

    /// <summary>
    /// The node has no size: it is the point from which the parts are placed, so moving it moves
    /// the whole cup. The trophy reaches down to -188.5 and the plinth up to -152, so they overlap
    /// by about 36, and the trophy has to be added later to stand in front.
    /// </summary>
    Node MakeCup() => new("Cup", Place.Centre(0, 0, -408, 42))
    {
        MakeGlow(660, 0, -12, new(0xa0, 0x90, 0xff), 0.55f),
        new Node("Rays", Place.Centre(470, 470)) { Opacity = 0.85f }.Holding(new SunRays(turning: 9)),
        new Node("Plinth", Place.Centre(324, 124, 0, -214)) { new Picture(LobbyArt.Get("ladder/plinth")) },
        new Node("Trophy", Place.Centre(316, 373, 0, -2)) { _TrophyImg },
        new Node("Sparkles") { new Sparkles(new(-74, 104, 36), new(92, 158, 26), new(70, -82, 22)) },
    };

    Node MakeLadder()
    {
        _Matching.Add(new Panel(Band));
        _Matching.Add(new Block());
        _Matching.Add(new Node("Ring", Place.Left(62, 62, 46)) { new Spinner() });
        _Matching.Add(new Node("Text", Place.Left(300, 40, 128)) { new Label(Look.Text(23, 700) with { AlignX = AlignX.Left }), new DetectTextLang("กำลังจับคู่ผู้เล่น") });
        _Matching.Add(new Node("Timer", Place.Centre(120, 70, 66)) { _Timer });
        _Matching.Add(new Node("Cancel", Place.Right(170, 58, 40)) { new GoldButton("ยกเลิก", Look.Violet, TournamentUnregister, 24) });
        // _Matching goes in after the list, so that it lies over the rungs while a match is looked
        // for.
        return new("Ladder", Place.TopLeft(790, 460, 444, 111)) { new Panel(Frame), Ladder, _Matching };
    }

    /// <summary>
    /// The tickets take 64 to 194 from the right edge and the chips start at 210, which leaves 16
    /// between them. Back does nothing while Popups.Here is null.
    /// </summary>
    Node MakeHead() => new("Head", Place.TopBar(78))
    {
        new Node("Back", Place.TopLeft(52, 52, 20, 13)) { new IconButton(Resources.Icon("back"), () => Popups.Here?.Close(Node)) },
        new Node("Cup", Place.TopLeft(58, 58, 87, 9)) { new Picture(Resources.Icon("colour/cup")) },
        new Node("Title", Place.TopLeft(560, 60, 156, 8)) { _Header },
        new Node("Chips", Place.TopRight(212, 45, 210, 17)) { new RimBalance(gold: false) },
        new Node("Tickets", Place.TopRight(130, 45, 64, 17)) { new TicketCount() },
    };

    Node MakeFoot()
    {
        _ChipStrike.Add(new Node("Chip", Place.Left(60, 60, 4)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
        _ChipStrike.Add(new Node("Text1", Place.TopLeft(330, 40, 76, 22)) { new Label(Look.Text(25, 800, Look.Amount) with { AlignX = AlignX.Left }), _strikeText[0] });
        // Kept in a variable because Under has to measure this very label.
        var full = new Label(Look.Text(17, 600, Look.Quieter) with { AlignX = AlignX.Left });
        _ChipStrike.Add(new Node("Text2", Place.TopLeft(330, 30, 76, 61)) { full, _strikeText[1] });
        // The line starts at 74, 2 before the text, and Under makes it 4 wider than the words, so
        // it sticks out by 2 at both ends: words 100 wide give a line from 74 to 178. The text's
        // box starts at 61 and is 30 high, so 76 is its middle.
        _ChipStrike.Add(new Node("Strike", Place.TopLeft(150, 2.4f, 74, 76)) { new Panel(Strike), new Under(full) });
        _Regis.Add(_ChipStrike);
        _Regis.Add(_Request);
        _Regis.Add(new Node("Register", Place.BottomRight(310, 78, 33, 19)) { _register });

        _Play.Add(new Node("Star", Place.BottomLeft(50, 50, 41, 33)) { new Picture(Resources.Icon("colour/star")) });
        _Play.Add(new Node("Wins", Place.BottomLeft(440, 40, 102, 54)) { new Label(Look.Text(25, 800) with { AlignX = AlignX.Left }), _wins });
        _Play.Add(new Node("Advice", Place.BottomLeft(500, 30, 102, 26)) { new Label(Look.Small with { AlignX = AlignX.Left }), _advice });
        _claim.Add(new SignButton("รับรางวัล", Look.Violet, Resources.Icon("colour/gift"), GetReward, 27));
        _claimAll.Add(new SignButton("รับรางวัล", Look.Green, Resources.Icon("colour/gift"), GetReward, 27));
        _Play.Add(_claim);
        _Play.Add(_claimAll);
        _Play.Add(new Node("PlayButton", Place.BottomRight(290, 78, 43, 19)) { _PlayButton });
        foreach (var button in new[] { _register, _PlayButton })
            button.Face.Add(new Node("Shine") { new Shine() });
        ShowButtons();
        return new("Foot", Place.BottomBar(Foot)) { _Regis, _Play };
    }

    Node MakeReward()
    {
        _CloseReward.Add(new GoldButton("ตกลง", Look.Green, CloseReward, 30));
        _RewardUI.Add(new Panel(Look.Veil.With(body: new SKColor(0x0a, 0x05, 0x20, 205))));
        _RewardUI.Add(new Block());
        // The anchors span the page's width and the size adds 20 to it, 10 at each side. The rim
        // is 5 wide, so its left and right ends fall outside the page and only the upper and lower
        // edges show.
        _RewardUI.Add(new Node("Band", new Place(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(20, 374))) { new Panel(RewardBand), new Node("Light", Place.Inset(0, 5, 0, 5)) { new Panel(new Sunlight(14)) } });
        _RewardUI.Add(new Node("Plaque", Place.Centre(358, 70, 0, 184)) { new Panel(WindowFrame.Plaque), new Node("Title", Place.Inset(40, 2, 40, 4)) { new Label(Look.Title), new DetectTextLang("รางวัลของคุณ") } });
        foreach (var slot in _RewardEggHead)
            _RewardUI.Add(slot);
        // The hint and the closing button lie at almost the same height, so Unless hides the hint
        // while the button is active.
        _RewardUI.Add(new Node("Hint", Place.Centre(700, 44, 0, -230)) { new Label(Look.Outlined(25, 4, Look.OnFelt) with { Weight = 700 }), new DetectTextLang("เลือกถุงเพื่อเปิดรางวัล"), new Unless(_CloseReward) });
        _RewardUI.Add(_CloseReward);
        return _RewardUI;
    }

    /// <summary>As wide as the words that it strikes out.</summary>
    sealed class Under(Label words) : Component, IUpdate
    {
        float _width;

        public void Update()
        {
            if (words.TextWidth is var width && width != _width)
                Node.Width = _width = width + 4;
        }
    }

    /// <summary>Seen while something else is not.</summary>
    sealed class Unless(Node other) : Component, IUpdate
    {
        /// <summary>
        /// Opacity and not Active, so the node that carries this component stays active and can be
        /// seen again later.
        /// </summary>
        public void Update() => Node.Opacity = other.Active ? 0 : 1;
    }
}

/// <summary>What it costs to enter.</summary>
public sealed class UITourRequest : Component
{
    static readonly Surface Pill = new() { Body = new SKColor(0x0e, 0x07, 0x26, 204), Rim = Look.Gold, RimWidth = 1.8f, Radius = -0.5f };
    static readonly SKColor TooFew = new(0xff, 0x7a, 0x6b);

    /// <summary>
    /// 0 is for chips, 1 for tickets. Field initialisers run before the constructor's body, so
    /// Group gets finished labels.
    /// </summary>
    readonly Label[] _texts = [new(Price), new(Price)];
    readonly Node _Chip, _Ticket;

    static TextStyle Price => Look.Text(25, 800, Look.Amount);

    UITourRequest() => (_Chip, _Ticket) = (Group("Chip", "chips/chip5", _texts[0]), Group("Ticket", "Item/Other/ticket", _texts[1]));

    static Node Group(string name, string icon, Label text) => new(name)
    {
        new Node("Icon", Place.Left(44, 44, 14)) { new Picture(Resources.Sprite("UI/" + icon)) }, new Node("Text2", Place.Inset(60, 0, 20, 0)) { text },
    };

    public static Node Make(int id)
    {
        var request = new UITourRequest();
        // Chooses the group and fills its text before the node is handed out.
        request.SetData(id);
        return new("RequestDetail") { request, new Panel(Pill), request._Chip, request._Ticket };
    }

    public void SetData(int id)
    {
        var entry = TournamentDB.GetTournament(id);
        // The full price chooses the group, but the text has the price on offer: with 500 in full
        // and 300 on offer it says 300.
        if (entry.RequestChip > 0)
        {
            (_Chip.Active, _Ticket.Active) = (true, false);
            _texts[0].Text = string.Format(LangDB._T("{0} ชิป"), Ladders.Price(id));
        }
        else if (entry.RequestTicket > 0)
        {
            (_Chip.Active, _Ticket.Active) = (false, true);
            // Owned before needed: with 3 tickets, tournament 2 shows 3/1.
            _texts[1].Text = $"{Ladders.Tickets}/{entry.RequestTicket}";
            // Set in both cases, because the label is used again when SetData is called after the
            // count has changed.
            _texts[1].Colour = Ladders.Tickets < entry.RequestTicket ? TooFew : Look.Amount;
        }
    }
}
