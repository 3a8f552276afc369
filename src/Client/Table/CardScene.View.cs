using Velmora.Engine;

namespace Velmora.Client;

// What tournaments show at a card table.
public abstract partial class CardScene
{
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
