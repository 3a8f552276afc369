using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The richest of this week, in the lobby's drawer.</summary>
public sealed class UIRankPanal : Component, IRankPanel, IUpdate
{
    readonly Label _title = new(Look.Text(20, 800, Look.OnFelt) with { AlignX = AlignX.Left }), _textTimeLeft = new(Look.Text(16, 600, Look.Quieter) with { AlignX = AlignX.Left });
    readonly LiveList<Ranked> _list = new(static player => player.Key, static _ => new RankRow(54, write: Game.UpdateUserChip), 6);
    readonly RankingRequest _request = new();

    public static Node Template()
    {
        var panel = new UIRankPanal();
        return new("UIRankPanal")
        {
            panel,
            new Node("Text", Place.TopBar(30)) { panel._title },
            new Node("Clock", Place.TopLeft(20, 20, 0, 35)) { new Picture(Resources.Icon("clock")) { Tint = Look.Quieter } },
            new Node("TimeLeft", Place.TopLeft(240, 26, 26, 32)) { panel._textTimeLeft },
            new Node("List", Place.Inset(0, 64, 0, 0)) { panel._list },
        };
    }

    protected override void Shown() => ShowRanking();

    public void Update()
    {
        if (_request.CheckExpire() is { } rest)
            _textTimeLeft.Text = string.Format(LangDB._T("อัปเดตอีกครั้งใน {0}:{1}"), $"{rest.Minutes:00}", $"{rest.Seconds:00}");
    }

    public void ShowRanking()
    {
        _title.Text = LangDB._T("อันดับมหาเศรษฐี") + Helper.VipRankMapper(Game.Me.VIPLevel);
        _list.Show(Game.Ranking_UserDataAll is { } players ? UIRanking.Rank(players) : null);
        _list.ToStart();
    }
}

/// <summary>Asks for new rankings, once each time they are due.</summary>
sealed class RankingRequest
{
    bool requestReady = true;

    /// <summary>A question that got lost with the line is asked again after the next sign-in.</summary>
    User? _asker;

    /// <summary>The time until then; none while it has come.</summary>
    public TimeSpan? CheckExpire()
    {
        var rest = Game.Ranking_AllMaxChip_NextUpdate - Clock.Local;
        if (rest > TimeSpan.Zero)
        {
            requestReady = true;
            return rest;
        }
        if (requestReady || _asker != Game.GetUser())
        {
            (requestReady, _asker) = (false, Game.GetUser());
            UIRanking.RequestAll();
            Tournament.Refresh();
        }
        return null;
    }
}
