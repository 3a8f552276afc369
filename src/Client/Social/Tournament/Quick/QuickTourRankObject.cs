using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A place of the quick tournament's ranking: golden, silver and bronze for the first three, green and larger for the player's own.</summary>
public sealed class QuickTourRankObject : Component
{
    const string Nobody = "ไม่มีข้อมูล", Points = "คะแนน: ";

    static readonly Surface Own = new() { Body = Gradient.Down((0, "#2a9a58"), (1, "#0b4a34")), Rim = Look.Gold, RimWidth = 3.5f, Radius = 20, Gloss = 0.35f, GlossHeight = 0.3f, Glow = Look.GoldLight };
    static readonly Surface[] Metals = [Metal("#d9a02c", "#6e4208"), Metal("#93a0c8", "#3a4470"), Metal("#c07a44", "#552a10")];

    static Surface Metal(string from, string to) => new()
    {
        Body = Gradient.Down((0, from), (1, to)) with { Sideways = true }, Rim = new SKColor(0xff, 0xf6, 0xcf, 140), RimWidth = 1.6f, Radius = 16, Gloss = 0.4f,
    };

    readonly bool _own;
    readonly Panel _ground;
    readonly RankingIcon _Rank;
    readonly Face _Profile;
    readonly Label _Name, _Point;
    Routine? _count;
    long _OldPoint;

    public QuickTourRankObject(bool own = false)
    {
        _own = own;
        _ground = new(own ? Own : Look.Row);
        _Rank = new(own ? 26 : 23);
        _Profile = new(own ? 3.4f : 2.6f);
        // What stands in the own row are words of ours. Names are not.
        _Name = new(Look.Outlined(19, 3) with { Weight = 700, AlignX = AlignX.Left }) { Rich = own, Wraps = own };
        _Point = new(Look.Text(own ? 16 : 15) with { AlignX = AlignX.Right, EvenDigits = true }) { Rich = true };
    }

    /// <summary>Behind the number.</summary>
    public string Unit { get; init; } = Points;

    protected override void Attached()
    {
        var face = _own ? 61 : 45;
        Node.Add(_ground);
        Node.Add(new Node("Rank", Place.Left(44, 50, 10)) { _Rank });
        Node.Add(new Node("Profile", Place.Left(face, face, _own ? 57 : 61)) { _Profile });
        Node.Add(new Node("Name", Place.Inset(_own ? 130 : 116, 0, _own ? 12 : 164, 0)) { _Name });
        Node.Add(new Node("Point", _own ? Place.BottomRight(170, 34, 18, 5) : Place.Right(156, 40, 16)) { _Point });
    }

    public void Clear()
    {
        _count?.Stop();
        _Profile.Show(Game.DefaultImage);
        _Name.Text = Nobody;
        _Point.Text = "0";
        _Rank.Show(0);
        if (!_own)
            _ground.Material = Look.Row;
    }

    public void Setup(TournamentPlayer? player, int rank)
    {
        if (player is null)
            return;
        _count?.Stop();
        _Profile.Show(player.loginType, player.username, player.lineUrl);
        _Name.Text = $"{player.firstName} {player.lastName}";
        _Rank.Show(rank);
        _ground.Material = rank is >= 1 and <= 3 ? Metals[rank - 1] : Look.Row;
        ShowPoint(player.point);
    }

    /// <param name="point_next">The points of who stands right before the player; 0 for nobody.</param>
    public void SetupMyRank(TournamentPlayer? player, int rank, long point_next)
    {
        if (player is null)
            return;
        _Profile.Show(player.loginType, player.username, player.lineUrl);
        _Name.Text = rank < 1 ? LangDB._T(Nobody)
            : rank == 1 || point_next < player.point ? LangDB._T("คุณอยู่ในระดับสูงสุด")
            : string.Format(LangDB._T("ห่างจากอันดับก่อนหน้าคุณ\n{0} คะแนน"), $"{point_next - player.point:n0}").Replace("\n", "\n<color=#ffe27a><size=21>") + "</size></color>";
        _Rank.Show(rank);
        OnUpdatePoint(_OldPoint, player.point);
    }

    /// <summary>It goes on while the ranking is made anew, until this place gets its next points.</summary>
    public void OnUpdatePoint(long from, long to)
    {
        _count?.Stop();
        _count = Run(CountUp.Steps(from, to, ShowPoint));
    }

    void ShowPoint(long point)
    {
        _OldPoint = point;
        _Point.Text = $"{LangDB._T(Unit)}<color=#ffe27a><size=20><b>{point:n0}</b></size></color>";
    }
}
