using Velmora.Engine;

namespace Velmora.Client;

/// <summary>When a game's next period begins, or how long the running one lasts.</summary>
public sealed class UINextTimeTournament : PeriodClock
{
    const string START_TITLE = "การแข่งขัน", REMAIN_TITLE = "กำลังแข่งขัน", START_TEXT = "เริ่มเวลา: ";

    readonly Game.PlayGame? _Game;
    readonly Node _body;
    readonly Label _Time;
    readonly DetectTextLang? _Title;
    readonly string _format;

    /// <param name="game">Whose period it is; null for whatever game has one.</param>
    /// <param name="format">How prefix and time are written.</param>
    UINextTimeTournament(Game.PlayGame? game, Node body, Label time, DetectTextLang? title = null, string format = "{0}{1}") =>
        (_Game, _body, _Time, _Title, _format) = (game, body, time, title, format);

    /// <summary>False: it only follows while it is there, and never comes by itself.</summary>
    public bool _AutoShow { get; init; } = true;

    /// <summary>The sign at a game's rooms. It leads to the ranking of the last period.</summary>
    public static Node Banner(Game.PlayGame game, Place place)
    {
        var (title, time) = (new DetectTextLang(), new Label(Look.Text(19, 800, Look.Amount) with { EvenDigits = true }));
        var body = new Node("Banner")
        {
            new Picture(LobbyArt.Get("tournament/banner")),
            new Node("Title", Place.Centre(250, 34, -4, 12)) { new Label(Look.Outlined(23, 4)), title },
            new Node("Time", Place.Centre(250, 28, -4, -18)) { time },
            new Button(UIQuickTournamentRanking.Open),
        };
        return new("QuickTournament", place) { body, new UINextTimeTournament(game, body, time, title) };
    }

    /// <summary>The clock of the live ranking.</summary>
    public static Node ClockAt(Place place)
    {
        var time = new Label(Look.Text(19) with { AlignX = AlignX.Left, EvenDigits = true }) { Rich = true };
        var body = new Node("Clock")
        {
            new Panel(Look.Pill), new Node("Icon", Place.Left(32, 32, 18)) { new Picture(Resources.Icon("clock")) { Tint = Look.GoldLight } }, new Node("Time", Place.Inset(60, 0, 12, 0)) { time },
        };
        return new("Period", place) { body, new UINextTimeTournament(null, body, time, format: "{0}<color=#ffd75e><size=24><b>{1}</b></size></color>") };
    }

    protected override void Evaluate()
    {
        var data = _TournamentData;
        if (!_AutoShow && !_body.Active)
            return;
        if (_Game is { } game && data.game != game || Game.GetSceneGame<SceneGame>() is { TournamentIsOpen: false } || Now > data.endTime)
        {
            _body.Active = false;
            return;
        }
        if (Now < data.startTime)
        {
            _body.Active = true;
            Stop();
            _Title?.Setarg(START_TITLE);
            _Time.Text = string.Format(_format, LangDB._T(START_TEXT), $"{LocalTime(data.startTime)} น.");
        }
        else if (Now < data.endTime)
        {
            _body.Active = true;
            _Title?.Setarg(REMAIN_TITLE);
            CountDown(REMAIN_TEXT, data.endTime);
        }
    }

    protected override void Write(string prefix, string time) => _Time.Text = string.Format(_format, prefix, time);
}
