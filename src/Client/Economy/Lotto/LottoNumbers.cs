/*
 * Shows what UILotto keeps in its static fields: the running number, the popular ones, the top
 * players and the past draws. CurrentNumber, PopularNumber and LottoTopUserObject listen to
 * OnUpdateRecommendedNumber only while shown, and fill themselves at once in Shown to catch up on
 * what they missed. CurrentNumber also asks the server when its countdown runs out;
 * UILotto.UpdateRecommendedNumber stores the news and raises the event for all three.
 * LottoRewardHistoryObject listens to nothing and keeps the draw it was built with.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The running draw's number so far. It asks for the next one every five minutes.</summary>
sealed class CurrentNumber : Component, IUpdate
{
    const float Every = 300;

    readonly LottoBall _Number = new("blue");
    readonly Label _Time = new(Look.Text(17, 800, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true });
    /// <summary>
    /// Seconds until the next request. Refresh fills it up again, so both a new showing and news
    /// from the server restart the wait.
    /// </summary>
    float _RefreshTime = Every;

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Text", Place.TopLeft(110, 26, 18, 8)) { new Label(Look.Text(15, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("เลขปัจจุบัน") });
        Node.Add(new Node("Time", Place.TopLeft(110, 26, 18, 30)) { _Time });
        Node.Add(new Node("Ball", Place.Right(54, 56, 10)) { _Number });
    }

    protected override void Shown()
    {
        UILotto.OnUpdateRecommendedNumber += Refresh;
        Refresh();
    }

    /// <summary>
    /// The event is static: without this it would keep the hidden component alive and go on calling
    /// it, and the next showing would add a second handler.
    /// </summary>
    protected override void Hidden() => UILotto.OnUpdateRecommendedNumber -= Refresh;

    void Refresh()
    {
        _Number.Number = UILotto._CurrentNumber;
        _RefreshTime = Every;
    }

    public void Update()
    {
        _RefreshTime -= Clock.Delta;
        if (_RefreshTime < 0)
        {
            // Set back before sending, whether or not there is a line. Without a connection or an
            // answer the next try comes after another 300 seconds and not in the next frame.
            _RefreshTime = Every;
            GameNetwork.Line?.SendRequestRecommendedNumber();
        }
        // The cast binds tighter than the division, so whole seconds are split: 299.6 becomes 299,
        // then 4 and 59, shown as 04:59. The check above keeps negative times from being written.
        _Time.Text = $"{(int)_RefreshTime / 60:00}:{(int)_RefreshTime % 60:00}";
    }
}

/// <summary>What others buy most.</summary>
sealed class PopularNumber : Component
{
    readonly LottoBall[] _Number = [new("red"), new("green"), new("gold"), new("violet"), new("blue")];

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Well));
        Node.Add(new Node("Text", Place.Left(56, 30, 16)) { new Label(Look.Text(16, 700, Look.Quiet) with { AlignX = AlignX.Left }), new DetectTextLang("เลขฮิต") });
        for (var i = 0; i < _Number.Length; i++)
            Node.Add(new Node("Ball", Place.Left(52, 54, 74 + i * 53)) { _Number[i] });
    }

    protected override void Shown()
    {
        UILotto.OnUpdateRecommendedNumber += Refresh;
        Refresh();
    }

    protected override void Hidden() => UILotto.OnUpdateRecommendedNumber -= Refresh;

    void Refresh()
    {
        // A list shorter than the five balls leaves dashes at the end, through null; numbers
        // beyond the fifth are not shown.
        for (var i = 0; i < _Number.Length; i++)
            _Number[i].Number = i < UILotto.popular_number.Count ? UILotto.popular_number[i] : null;
    }
}

/// <summary>Who has won most, and the last number that was drawn.</summary>
sealed class LottoTopUserObject : Component
{
    const int Slots = 5;

    readonly LottoBall _LastNumber = new("red", 72);
    /// <summary>
    /// Built once with the component and placed in Attached; UpdateObject only changes what they
    /// show.
    /// </summary>
    readonly (Face image, Label name, Label total_chip)[] _TopUser = [.. Enumerable.Range(0, Slots).Select(static _ =>
        (new Face(), new Label(Look.Text(19, 700) with { AlignX = AlignX.Left }), new Label(Look.Text(20, 800, Look.Amount) with { AlignX = AlignX.Right })))];

    protected override void Attached()
    {
        Node.Add(new Node("Text", Place.TopLeft(300, 34, 22, 30)) { new Label(Look.Text(20, 700) with { AlignX = AlignX.Left }), new DetectTextLang("เลขที่ออกล่าสุด") });
        Node.Add(new Node("Ball", Place.TopRight(76, 78, 28, 8)) { _LastNumber });
        for (var i = 0; i < Slots; i++)
        {
            var (image, name, total_chip) = _TopUser[i];
            Node.Add(new Node($"Top{i + 1}", Place.TopBar(46, 92 + i * 50, 14))
            {
                new Panel(Look.Row),
                new Node("Place", Place.Left(34, 30, 6)) { new Label(Look.Text(19, 800, i < 3 ? Look.Amount : Look.Quieter), $"{i + 1}") },
                new Node("Face", Place.Left(38, 38, 44)) { image },
                new Node("Name", Place.Inset(94, 0, 150, 0)) { name },
                new Node("Chips", Place.Inset(330, 0, 18, 0)) { total_chip },
            });
        }
    }

    protected override void Shown()
    {
        UILotto.OnUpdateRecommendedNumber += UpdateObject;
        UpdateObject();
    }

    protected override void Hidden() => UILotto.OnUpdateRecommendedNumber -= UpdateObject;

    void UpdateObject()
    {
        // The first entry is taken for the latest draw, so the history has to come newest first.
        // While it is empty the ball keeps what it had, at first a dash.
        if (UILotto._LottoRewardHistory is [var latest, ..])
            _LastNumber.Number = latest.number;
        for (var i = 0; i < Slots; i++)
        {
            var (image, name, total_chip) = _TopUser[i];
            // Places without a player are written too, with a placeholder and the default picture,
            // so that nobody from an earlier list stays there.
            var winner = i < UILotto._TopPlayer.Count ? UILotto._TopPlayer[i] : null;
            (name.Text, total_chip.Text) = winner is null ? (LangDB._T("ไม่มีข้อมูล"), "-") : ($"{winner.first_name} {winner.last_name}", Helper.ChipText(winner.total_chip));
            if (winner is null)
                image.Show(Game.DefaultImage);
            else
                image.Show(winner.login_type, winner.username, winner.line_url);
        }
    }
}

/// <summary>A past draw: its number, and the day.</summary>
sealed class LottoRewardHistoryObject(LottoRewardHistory data, bool latest) : Component
{
    public const float Width = 82;

    protected override void Attached()
    {
        var ball = new LottoBall(latest ? "red" : "violet", 54);
        Node.Add(new Node("Ball", Place.Top(58, 60)) { ball });
        Node.Add(new Node("Date", Place.BottomBar(20)) { new Label(Look.Text(13, 700, latest ? Look.Amount : Look.Quieter), UILotto.DateOf(data.round)) });
        // Can follow the adding of the ball, since its label exists from construction on.
        ball.Number = data.number;
    }
}
