/*
 * Runs the donation window with its two tabs, the ranking of donors and the player's own history.
 * Template builds the node tree; Shown goes back to the ranking tab, puts both lists into their
 * waiting state and sends both requests through _question. The replies come in through
 * OnReceivedRanking and OnReceivedHistory, which fill the podium, the lists and the sum. The
 * donate button only opens UIDonateInput, where the amount is chosen and sent.
 */
using System.Globalization;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Chips given away with a word: who gave most this month, and what the player has given.</summary>
public sealed class UIDonate : Component, IDonateWindow
{
    readonly ToggleGroup _group = new();
    readonly Question _question = new();
    readonly Tab _rankingTab, _historyTab;
    /// <summary>
    /// _SumChip must stay Rich, as ShowSum puts size and colour tags into its text.
    /// </summary>
    readonly Label _MonthText = new(Look.Text(22, 800, Look.OnFelt) with { AlignX = AlignX.Right }), _SumChip = new(Look.Text(20, 600, Look.Quiet) with { AlignX = AlignX.Left }) { Rich = true };
    readonly Node _Ranking = new("Ranking", Place.TopLeft(1020, 400, 30, 110)), _History = new("History", Place.TopLeft(1020, 400, 30, 110));
    readonly Podium _podium = new(low: -45);
    readonly LiveList<Ranked> _ranks = new(static donor => donor.Key, static _ => new RankRow(74, wide: true), 6);
    readonly LiveList<(int Number, User.DonateData Data)> _rows = new(static row => row.Number, static _ => new DonateHistoryObject(), 6)
    {
        Empty = EmptyList.Make("history", "ยังไม่มีประวัติการบริจาคค่ะ"),
    };

    UIDonate()
    {
        // One handler serves both tabs: choosing the other tab of the group switches this one off,
        // so on gives page 0 and off gives page 1. That is why the history tab has none.
        _rankingTab = new("อันดับผู้บริจาค", _group, on => OnValueChange(on ? 0 : 1), size: 21);
        _historyTab = new("ประวัติของฉัน", _group, size: 21);
    }

    public static Node Template()
    {
        // The constructor is private, so a UIDonate comes into being only here, together with its
        // question and its window.
        var donate = new UIDonate();
        return new("CanvasDonate") { donate, donate._question, donate.Layout() };
    }

    Node Layout()
    {
        _Ranking.Add(new Node("Podium", Place.TopLeft(470, 400)) { _podium });
        _Ranking.Add(new Node("List", Place.TopRight(538, 400)) { _ranks });
        _History.Add(new Node("List") { _rows });
        return new("Window", Place.Centre(1080, 616, 0, -40))
        {
            new WindowFrame("บริจาค", closes: true, titleWidth: 230),
            new Node("Chips", RimBalance.On(46)) { new RimBalance(gold: false) },
            new Node("Gold", RimBalance.On(-60)) { new RimBalance(gold: true) },
            new Node("Tab0", Place.TopLeft(206, 48, 30, 48)) { _rankingTab },
            new Node("Tab1", Place.TopLeft(206, 48, 246, 48)) { _historyTab },
            new Node("Month", Place.TopRight(420, 40, 30, 50)) { _MonthText },
            _Ranking,
            _History,
            new Node("Sum", Place.TopLeft(1020, 66, 30, 524))
            {
                new Panel(Look.Well),
                new Node("Icon", Place.Left(42, 42, 15)) { new Picture(Resources.Icon("colour/donate")) },
                new Node("Text", Place.Inset(68, 0, 260, 0)) { _SumChip },
                new Node("Donate", Place.Right(228, 56, 10)) { new SignButton("บริจาคชิป", Look.Green, Resources.Icon("colour/donate"), Donate, 25) },
            },
        };
    }

    protected override void Shown()
    {
        // SetSilently does not run the tab's handler, so the pages are switched by hand in the
        // next step. Without that, a window closed on the history would open with the ranking tab
        // marked above the history page.
        _rankingTab.SetSilently(true);
        OnValueChange(0);
        _MonthText.Text = string.Format(LangDB._T("ยอดบริจาคเดือน {0}"), LangDB._T(Helper.GetMonth(Clock.Local.Month)));
        // Only a label that is still empty gets the 0. On later openings the last known sum stays
        // until the new history brings a fresh one.
        if (_SumChip.Text == "")
            ShowSum(0);
        // Null means "not here yet", which differs from an empty list: that one brings up the
        // Empty notice.
        _ranks.Show(null);
        _rows.Show(null);
        _question.Ask(static line =>
        {
            line.SendRequestDonateRanking();
            line.SendRequestDonateHistory();
        });
    }

    /// <summary>0 the ranking, 1 the own history.</summary>
    public void OnValueChange(int type) => (_Ranking.Active, _History.Active, _MonthText.Node.Active) = (type == 0, type == 1, type == 0);

    public void Donate()
    {
        SoundManager.Click();
        UIDonateInput.Open();
    }

    /// <summary>
    /// The reply is turned into an array because it is read twice, by the podium and by the list.
    /// Order matters: the place is the position in the data plus one, so the first record is place
    /// 1.
    /// </summary>
    public void OnReceivedRanking(List<User.DonateData> data)
    {
        // The wire has one byte for the id, so the place tells them apart.
        var donors = data.Select(static (donor, i) => new Ranked(i + 1, i, $"{donor.first_name} {donor.last_name}".Trim(), donor.chip, donor.login_type, donor.username, donor.line_url)).ToArray();
        _podium.Show(donors);
        // The first three are left to the podium. With five donors the list holds places 4 and 5;
        // with three or fewer it is empty, but no longer waiting.
        _ranks.Show(donors.Skip(3));
    }

    public void OnReceivedHistory(List<User.DonateData> data, long sum_chip)
    {
        // The question counts as answered with the history, which is the later of the two
        // requests.
        _question.Answered();
        // The position serves as the list's key, so two donations with the same amount and words
        // remain two rows.
        _rows.Show(data.Select(static (row, i) => (i, row)));
        ShowSum(sum_chip);
    }

    /// <summary>
    /// Up to and including 100,000,000,000 the sum is written out in full, as in 1,500,000; above
    /// that Helper.ChipText writes it. The pattern is translated first and the tagged number put in
    /// afterwards, so the translation needs to keep its {0}.
    /// </summary>
    void ShowSum(long sum) => _SumChip.Text = string.Format(LangDB._T("คุณบริจาคไปแล้ว {0} ชิป"), $"<size=25><color=#ffd75e><b>{(sum > 100_000_000_000 ? Helper.ChipText(sum) : $"{sum:n0}")}</b></color></size>");

    /// <summary>One donation of the player's own.</summary>
    sealed class DonateHistoryObject : ListRow<(int Number, User.DonateData Data)>
    {
        readonly Face _Profile = new(3);
        readonly Label _Name = new(Look.Text(20, 700) with { AlignX = AlignX.Left }), _Message = new(Look.Text(18, 600, Look.Quieter) with { AlignX = AlignX.Left });
        readonly Label _Date = new(Look.Text(17, 600, Look.Quieter) with { AlignX = AlignX.Right });
        readonly Pair _Chip = new(Look.Text(24, 800, Look.Amount), 28, Resources.Sprite("UI/chips/chip5"));

        protected override void Attached()
        {
            Node.Resize(new(Node.Size.X, 94));
            Node.Add(new Panel(Look.Row));
            Node.Add(new Node("Profile", Place.Left(74, 74, 17)) { _Profile });
            Node.Add(new Node("Name", Place.TopLeft(460, 34, 107, 14)) { _Name });
            Node.Add(new Node("Message", Place.TopLeft(640, 30, 107, 47)) { _Message });
            Node.Add(new Node("Chip", Place.TopRight(220, 36, 24, 14)) { new Node("Amount", Place.Right(10, 34)) { _Chip } });
            Node.Add(new Node("Date", Place.TopRight(220, 28, 24, 51)) { _Date });
        }

        /// <summary>
        /// The history holds only the player's own donations, so face and name come from Game.Me
        /// and just amount, message and date from the record.
        /// </summary>
        public override void Setup((int Number, User.DonateData Data) row)
        {
            _Profile.Show(Game.Me.Image ?? Game.DefaultImage);
            _Name.Text = $"{Game.Me.FirstName} {Game.Me.LastName}";
            _Chip.Text.Text = $"{row.Data.chip:n0}";
            _Message.Text = row.Data.message;
            // Two forms are understood, and both end as day/month/year with hours and minutes; the
            // second loses its seconds. A text in neither form is shown as it came.
            _Date.Text = DateTime.TryParseExact(row.Data.date, ["dd/MM/yyyy HH:mm", "yyyy-MM-dd HH:mm:ss"], CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
                ? date.ToString("dd/MM/yyyy HH:mm", CultureInfo.InvariantCulture) : row.Data.date;
        }
    }
}
