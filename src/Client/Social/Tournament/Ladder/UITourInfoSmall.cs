/*
 * Shows two lines of text at a tournament's tables, fed in two ways. ShowTourInfo writes the
 * ladder's wins and the coming fee, while UpdateTourInfo writes a rank and starts a countdown,
 * which Update carries on with the stake and the time left. Both ways use the same two texts, so
 * the last to write is what the player sees.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>How far the player has come in the ladder, at its tables.</summary>
public sealed class UITourInfoSmall : Component, IUpdate
{
    readonly DetectTextLang _rank = new(), _cost = new();
    long _Tong;
    float _Time;
    /// <summary>
    /// The whole second last written; -1 makes the next Update write at once.
    /// </summary>
    int _shown;

    public static Node Make(Place place) => new("TourInfo", place) { new UITourInfoSmall() };

    protected override void Attached()
    {
        Node.Add(new Node("Plate", Place.Inset(22, 2, 0, 2)) { new Panel(Look.Plate) });
        Node.Add(new Node("Cup", Place.Left(52, 52, -4)) { new Picture(Resources.Icon("colour/cup")) });
        Node.Add(new Node("Rank", Place.Inset(54, 4, 8, 25)) { new Label(Look.Text(15, 700)), _rank });
        Node.Add(new Node("Cost", Place.Inset(54, 25, 8, 4)) { new Label(Look.Text(15, 800, Look.Amount)), _cost });
    }

    /// <summary>Games won, and the fee of the next ones.</summary>
    public void ShowTourInfo()
    {
        const int games = 5;
        if (Game.TourInfo is not { } info)
            return;
        if (Game.TournamentDataList.Find(t => t.ID == info.id) is { } ladder)
            _rank.Setarg("ชนะแล้ว {0} เกม", ladder.Win.ToString());
        // With a round_progress of 2 it says 3 games.
        _cost.Setarg("ค่าต๋ง {0:n0} ใน {1} เกม", info.next_tong.ToString(), (games - info.round_progress).ToString());
    }

    public void UpdateTourInfo(int rank, int count, long tong, float time)
    {
        _rank.Setarg("ลำดับที่ {0}/{1}", rank.ToString(), count.ToString());
        (_Tong, _Time, _shown) = (tong, time, -1);
    }

    public void Update()
    {
        if (_Time <= 0)
            return;
        _Time -= Clock.Delta;
        // 12.9 and 12.1 both give 12, so the text is not formatted anew in each frame.
        if ((int)_Time == _shown)
            return;
        _shown = (int)_Time;
        _cost.Setarg("เดิมพัน : {0} {1}", _Tong.ToString(), Helper.TimeText(_Time));
    }
}
