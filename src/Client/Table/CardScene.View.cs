using Velmora.Engine;

namespace Velmora.Client;

// The dealer behind a card table, and what tournaments show there.
public abstract partial class CardScene
{
    /// <summary>Where the table's edge hides the dealer, and where she stands behind it.</summary>
    const float TableEdge = 184, DealerFoot = 121, DealerSize = 0.96f;

    static readonly Surface DealerSign = new() { Body = Look.Plaque, Rim = Look.Gold, RimWidth = 2, Radius = 9, Gloss = 0.4f, Shadow = 4, ShadowDown = 3 };

    /// <summary>The scene of a card table, with the dealer, her sign and the tip button behind it.</summary>
    protected Node Build(string bundle, CardTableView table)
    {
        table.Croupier = new((TableEdge - DealerFoot) / DealerSize);
        var dealer = new Node("Dealer", Place.Centre(0, 0, 0, DealerFoot)) { table.Croupier };
        dealer.Scale = new(DealerSize);
        return Build(bundle, table, dealer, RoomTong(Place.Centre(360, 28, 0, 104)),
            new Node("Sign", Place.Centre(96, 30, -114, 161)) { new Panel(DealerSign), new Node("Text", Place.Inset(8, 0, 8, 0)) { new Label(Look.Text(15, 800), "ดีลเลอร์"), new DetectTextLang("ดีลเลอร์") } },
            new Node("Tip", Place.Centre(98, 32, 119, 161)) { TipButton });
    }

    UITourInfoSmall? _TourInfo;

    void ShowTournament()
    {
        if (_TourInfo is null)
        {
            var panel = UITourInfoSmall.Make(Place.TopLeft(206, 52, 78, 14));
            Node.Add(panel);
            _TourInfo = panel.Get<UITourInfoSmall>();
        }
        _TourInfo!.ShowTourInfo();
    }

    public void UpdateTourInfo(int rank, int count, long tong, float time) => _TourInfo?.UpdateTourInfo(rank, count, tong, time);

    void ShowCountdown(int seconds)
    {
        var number = new Node($"cd{seconds}", Place.Centre(160, 90)) { new Label(Look.Outlined(52, 5, Look.Amount), seconds.ToString()) };
        Node.Add(number);
        number.Scale = new(0);
        number.ScaleTo(3, 1);
        number.Remove(1);
    }
}
