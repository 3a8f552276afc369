using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The choice between the two ladder tournaments.</summary>
public sealed class UITourRoom : Component
{
    readonly Face _Pic = new(4);
    readonly Pair _TextPlayer = new(Look.Text(21, 700, Look.Quiet), 13, gap: 12) { Text = { Text = "" } };
    readonly Label[] _counts = [new(Count), new(Count)], _prices = [new(Price), new(Price)];

    static TextStyle Price => Look.Text(25, 800, Look.Amount) with { AlignX = AlignX.Left };
    static TextStyle Count => Look.Text(21, 800, Look.Quiet) with { AlignX = AlignX.Left };

    public static Node Template()
    {
        var rooms = new UITourRoom();
        return new("CanvasTournament")
        {
            rooms,
            new Node("Window", Place.Centre(1080, 616, 0, -40))
            {
                new WindowFrame("ทัวร์นาเมนต์", closes: true, titleWidth: 262),
                // A touch on the own picture only clicks.
                new Node("Beginner", Place.TopLeft(72, 72, 34, 48)) { rooms._Pic, new Button(BeginnerButton) },
                new Node("TxtChip", Place.TopLeft(172, 38, 118, 65)) { new RimBalance(gold: false) },
                new Node("TxtTicket", Place.TopLeft(112, 38, 300, 65)) { new TicketCount() },
                new Node("Players", Place.TopRight(420, 38, 38, 65)) { new Node("TextPlayer", Place.Right(10, 38)) { rooms._TextPlayer } },
                rooms.MakeTile(1, Look.Sapphire, "chips/chip5", "9003x1", "9012x2"),
                rooms.MakeTile(2, Look.Amethyst, "Item/Other/ticket", "9004x2", "9014x3"),
            },
        };
    }

    Node MakeTile(int id, Gradient colour, string sign, params string[] bags)
    {
        var tile = new Node($"Tour{id}", Place.TopLeft(500, 464, 30 + (id - 1) * 520, 124))
        {
            new Panel(new TreasureGround(colour, 98, 148, 210, 200)),
            new Button(() => ChooseRoomTournament(id)),
            new Node("Title", Place.TopBar(46, 12, 20)) { new Label(Look.Outlined(29, 5)), new DetectTextLang(Ladders.Title(id)) },
            new Node("Cup", Place.TopLeft(246, 290, 23, 74)) { new Picture(Ladders.Cup(id)) },
            new Node("Sparkles") { new Sparkles(new(-206, 96, 20), new(-16, 130, 16), new(-40, -60, 14)) },
            new Node("Sign", Place.BottomLeft(42, 42, 22, 28)) { new Picture(Resources.Sprite("UI/" + sign)) },
            new Node("Fee", Place.BottomLeft(130, 26, 76, 51)) { new Label(Look.Small with { AlignX = AlignX.Left }), new DetectTextLang("ค่าสมัคร") },
            new Node("Price", Place.BottomLeft(130, 38, 76, 18)) { _prices[id - 1] },
            new Node("People", Place.BottomLeft(30, 30, 196, 33)) { new Picture(Resources.Icon("friends")) { Tint = Look.Quieter } },
            new Node($"TextTour{id}", Place.BottomLeft(64, 34, 234, 31)) { _counts[id - 1] },
            new Node("Join", Place.BottomRight(180, 62, 20, 18)) { new GoldButton("เข้าร่วม", Look.Green, () => ChooseRoomTournament(id), 27) },
        };
        for (var i = 0; i < bags.Length; i++)
            tile.Add(UITourRank.Bag(int.Parse(bags[i][..4]), int.Parse(bags[i][5..]), 112, Place.TopLeft(112, 112, 290, 80 + i * 126)));
        return tile;
    }

    protected override void Shown()
    {
        _Pic.Show(Game.Me.Image ?? Game.DefaultImage);
        _TextPlayer.Icon ??= Resources.Sprite("UI/friend/online");
        _TextPlayer.Text.Text = string.Format(LangDB._T("กำลังเล่นอยู่ {0} คน"), $"{Game.Tour1Count + Game.Tour2Count:n0}");
        _prices[0].Text = string.Format(LangDB._T("{0} ชิป"), Ladders.Price(1));
        _prices[1].Text = string.Format(LangDB._T("{0} ใบ"), TournamentDB.GetTournament(2).RequestTicket);
        (_counts[0].Text, _counts[1].Text) = ($"{Game.Tour1Count}", $"{Game.Tour2Count}");
    }

    public static void BeginnerButton() => SoundManager.Click();

    public void ChooseRoomTournament(int index)
    {
        Qel.FirebaseAT.LogEvent(index == 1 ? "TournamentBasic" : "TournamentPremium");
        Scene.Find<SceneLobby>()?.ShowTourInfo(index);
    }
}
