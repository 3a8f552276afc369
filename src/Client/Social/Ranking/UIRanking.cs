/*
 * Shows the rankings kept in Game's static lists as a podium for the first three and rows for the
 * rest. The week buttons and the tabs set currentWeekIsPresent and currentTab, and ShowRanking
 * picks the list from these two. Update watches the reset time: once it has passed, the lists are
 * cleared and asked for again. A list that is still null puts the window into waiting, and a timed
 * look back at the overall tab follows. Layout must run before a tab is selected, since it makes
 * the tab buttons.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The week's best, by chips won: overall, at each game, and the last tournament; this week or the last. The lists are the
/// server's. They are asked for anew when the week is over, and by who comes back after some minutes.
/// </summary>
public sealed class UIRanking : Component, IRankingScreen, IUpdate
{
    public const int TAB_ALL = 0, TAB_POKDENG = 1, TAB_NINEK = 2, TAB_KANG = 3, TAB_TAOPUPLA = 4, TAB_HILO = 5, TAB_CHICKEN = 6, TAB_TOURNAMENT_POKDENG = 7;

    /// <summary>An answer allows the next question: between two that nobody asked for there is some time.</summary>
    const double Patience = 5;

    /// <summary>
    /// Eight tabs with gaps of 8 take 8 * 60.5 + 7 * 8 = 540, so the column that begins at 48 ends
    /// at 588, inside the window's 616.
    /// </summary>
    const float TabHeight = 60.5f;

    /// <summary>
    /// The position in this table is the TAB_ number, so both must keep the same order: row 2
    /// belongs to TAB_NINEK. Name stands on the button, Title over the window.
    /// </summary>
    static readonly (string Name, string Title, string Icon)[] Tabs =
    [
        ("มหาเศรษฐี", "อันดับมหาเศรษฐีประจำสัปดาห์", "UI/Item/Other/chip_8"), ("ป๊อกเด้ง", "อันดับป๊อกเด้งประจำสัปดาห์", "UI/mail/pokdeng"),
        ("เก้าเก", "อันดับเก้าเกประจำสัปดาห์", "UI/mail/ninek"), ("ไพ่แคง", "อันดับไพ่แคงประจำสัปดาห์", "UI/mail/kang"),
        ("น้ำเต้าปูปลา", "อันดับน้ำเต้าปูปลาประจำสัปดาห์", "UI/mail/taopupla"), ("ไฮโล", "อันดับไฮโลประจำสัปดาห์", "UI/mail/hilo"),
        ("ไก่ชน", "อันดับไก่ชนประจำสัปดาห์", "UI/mail/chicken"), ("แข่งป๊อกเด้ง", "อันดับการแข่งขันป๊อกเด้งล่าสุด", "UI/icon/colour/cup"),
    ];

    readonly WindowFrame _frame = new("อันดับ", closes: true, titleWidth: 470);
    readonly ToggleGroup _tabs = new(), _weeks = new();
    readonly GameTab[] _tabButtons = new GameTab[Tabs.Length];
    readonly Tab _PresentText, _PassText;
    readonly Pair _textTimeLeft = new(Look.Text(19, 700) with { EvenDigits = true }, 28, Resources.Icon("clock")) { Tint = Look.GoldLight };
    readonly Node _TimeText = new("TimeLeft", Place.TopRight(316, 44, 30, 49));
    readonly Podium _podium = new();
    readonly LiveList<Ranked> _list = new(static player => player.Key, static _ => new RankRow(62), 7);

    /// <summary>
    /// requestReady allows one question when the time runs out; requestPast7Ready does the same for
    /// the first look at last week.
    /// </summary>
    bool requestReady = true, requestPast7Ready = true, currentWeekIsPresent = true;
    /// <summary>
    /// _waiting is the number of the newest wait, by which older ones know that they are out of
    /// date.
    /// </summary>
    int currentTab, _waiting;
    /// <summary>
    /// Starts at minus infinity, so that the first question passes the test against Patience.
    /// </summary>
    double _asked = double.NegativeInfinity;
    User? _asker;
    /// <summary>
    /// The countdown last written, so that the label is set when the text changes and not at every
    /// update.
    /// </summary>
    string _seconds = "";

    UIRanking()
    {
        _PresentText = new("อันดับสัปดาห์นี้", _weeks, on => Week(on, true), size: 19);
        _PassText = new("อันดับสัปดาห์ที่แล้ว", _weeks, on => Week(on, false), size: 19);

        void Week(bool on, bool present)
        {
            // A button that goes off has nothing to do here: the one that goes on selects the
            // week.
            if (on)
                SelectTabWeek(present);
        }
    }

    public static Node Template()
    {
        var ranking = new UIRanking();
        return new("CanvasRanking") { ranking, ranking.Layout() };
    }

    Node Layout()
    {
        _TimeText.Add(new Panel(Look.Pill));
        _TimeText.Add(new Node("Text", Place.Centre(10, 34)) { _textTimeLeft });
        var window = new Node("Window", Place.Centre(1080, 616, 0, -40))
        {
            _frame,
            new Node("Chips", RimBalance.On(36)) { new RimBalance(gold: false) },
            new Node("Gold", RimBalance.On(-40)) { new RimBalance(gold: true) },
            new Node("Present", Place.TopLeft(190, 46, 246, 48)) { _PresentText },
            new Node("Pass", Place.TopLeft(216, 46, 446, 48)) { _PassText },
            _TimeText,
            new Node("Podium", Place.TopLeft(404, 480, 246, 108)) { _podium },
            new Node("List", Place.TopLeft(388, 480, 662, 108)) { _list },
        };
        for (var i = 0; i < Tabs.Length; i++)
        {
            // Each handler needs a copy of its own; the loop variable is shared and would be 8 for
            // all of them after the loop.
            var tab = i;
            _tabButtons[i] = new(Tabs[i].Name, Resources.Sprite(Tabs[i].Icon), _tabs, on =>
            {
                if (on)
                    SelectTab(tab);
            });
            window.Add(new Node($"Tab{i}", Place.TopLeft(200, TabHeight, 30, 48 + i * (TabHeight + 8))) { _tabButtons[i] });
        }
        return window;
    }

    /// <summary>The lists are as old as the last look at them, here or in the lobby's drawer.</summary>
    protected override void Shown()
    {
        SelectTabWeek(true);
        // Asks here while the lists by game are still current but the overall one is due. Where
        // both are due, CheckExpire asks at the next update, and a question here would be a second
        // one.
        if (Game.Ranking_AllMaxChip_NextUpdate <= Clock.Local && Game.Ranking_AllGame_NextUpdate > Clock.Local)
            RequestAll();
    }

    // ---- when to ask

    public void Update() => CheckExpire();

    /// <summary>
    /// While time is left, this writes the countdown and keeps the next question allowed: 1 day, 2
    /// hours, 3 minutes and 4 seconds are written as 1 and 02:03:04. Once it has run out, the lists
    /// are dropped and asked for.
    /// </summary>
    void CheckExpire()
    {
        var rest = Game.Ranking_AllGame_NextUpdate - Clock.Local;
        if (rest > TimeSpan.Zero)
        {
            requestReady = true;
            var text = string.Format(LangDB._T("รีเซตในอีก {0}วัน {1}:{2}:{3}"), rest.Days, $"{rest.Hours:00}", $"{rest.Minutes:00}", $"{rest.Seconds:00}");
            if (text != _seconds)
                _textTimeLeft.Text.Text = _seconds = text;
            return;
        }
        requestPast7Ready = true;
        // The && binds first: no question where this same user has already asked, nor within 5
        // seconds of the last one. A new user after a sign-in gets past the first test but still
        // has to wait out the second.
        if (!requestReady && _asker == Game.GetUser() || Clock.Now - _asked < Patience)
            return;
        (requestReady, _asker, _asked) = (false, Game.GetUser(), Clock.Now);
        // Cleared before SelectTab, which then finds null and begins to wait instead of showing
        // the old week.
        Game.ClearRanking();
        RequestAll();
        SelectTab(TAB_ALL);
    }

    /// <summary>All three questions: overall, by game, and last week's.</summary>
    internal static void RequestAll()
    {
        // Without a line nothing is sent, yet CheckExpire has used up its question by then.
        // Another user or InitUserData allows the next.
        if (GameNetwork.Line is not { } line)
            return;
        line.SendUserRequestAllMaximumChip();
        line.SendUserRequestGameMaximumChip();
        line.SendUserRequestGameMaximumChipPast7();
    }

    /// <summary>
    /// The parameter hides the field of the same name, hence the "this". False gives back the right
    /// to ask; true leaves the field as it is. A redraw keeps the chosen week but goes to the
    /// overall tab.
    /// </summary>
    public void InitUserData(bool requestReady, bool showRanking)
    {
        if (!requestReady)
            this.requestReady = true;
        if (showRanking)
            SelectTabWeek(currentWeekIsPresent);
    }

    // ---- what to show

    /// <summary>Always on the overall list.</summary>
    public void SelectTabWeek(bool isPresentWeek)
    {
        // Set before SelectTab, which reads it for the clock and for the choice of list.
        currentWeekIsPresent = isPresentWeek;
        (isPresentWeek ? _PresentText : _PassText).SetSilently(true);
        if (!isPresentWeek && requestPast7Ready)
        {
            requestPast7Ready = false;
            GameNetwork.Line?.SendUserRequestGameMaximumChipPast7();
        }
        SelectTab(TAB_ALL);
    }

    /// <summary>
    /// Expects 0 to 7, the rows of Tabs; another number fails at the array. The countdown is hidden
    /// for the tournament and for last week.
    /// </summary>
    public void SelectTab(int numTab)
    {
        currentTab = numTab;
        _tabButtons[numTab].SetSilently(true);
        var tournament = numTab == TAB_TOURNAMENT_POKDENG;
        _frame.Title.Text = LangDB._T(Tabs[numTab].Title) + (tournament ? "" : Helper.VipRankMapper(Game.Me.VIPLevel));
        _TimeText.Active = !tournament && currentWeekIsPresent;
        _PresentText.Text.Text = LangDB._T(tournament ? "การแข่งขันรอบล่าสุด" : "อันดับสัปดาห์นี้");
        _PassText.Text.Text = LangDB._T(tournament ? "การแข่งขันรอบก่อนหน้า" : "อันดับสัปดาห์ที่แล้ว");
        ShowRanking();
    }

    void ShowRanking()
    {
        // The last two arms take TAB_ALL and whatever no arm above has named, so they must stay at
        // the end.
        var list = (currentTab, currentWeekIsPresent) switch
        {
            (TAB_POKDENG, true) => Game.Ranking_UserData_Pokdeng, (TAB_POKDENG, _) => Game.Ranking_UserData_Pokdeng_Past7,
            (TAB_NINEK, true) => Game.Ranking_UserData_NineK, (TAB_NINEK, _) => Game.Ranking_UserData_NineK_Past7,
            (TAB_KANG, true) => Game.Ranking_UserData_Kang, (TAB_KANG, _) => Game.Ranking_UserData_Kang_Past7,
            (TAB_TAOPUPLA, true) => Game.Ranking_UserData_Taopupla, (TAB_TAOPUPLA, _) => Game.Ranking_UserData_Taopupla_Past7,
            (TAB_HILO, true) => Game.Ranking_UserData_Hilo, (TAB_HILO, _) => Game.Ranking_UserData_Hilo_Past7,
            (TAB_CHICKEN, true) => Game.Ranking_UserData_Chicken, (TAB_CHICKEN, _) => Game.Ranking_UserData_Chicken_Past7,
            (TAB_TOURNAMENT_POKDENG, true) => Game.Ranking_UserData_Tournament_Pokdeng, (TAB_TOURNAMENT_POKDENG, _) => Game.Ranking_UserData_Tournament_Pass_Pokdeng,
            (_, true) => Game.Ranking_UserDataAll, _ => Game.Ranking_UserData_All_Past7,
        };
        var players = Rank(list).ToArray();
        _podium.Show(players);
        // The rows begin at the fourth place: of ten players, seven are listed here. With no list
        // yet, old rows are emptied first, unless the list is waiting already.
        if (list is not null || !_list.Waits)
            _list.Show(players.Skip(3));
        _list.ToStart();
        if (list is not null)
            return;
        _list.Show(null);
        Run(WaitForUpdateRanking(_waiting += 1));
    }

    /// <summary>A list that doesn't come leads back to the first one.</summary>
    IEnumerable<Wait> WaitForUpdateRanking(int waiting)
    {
        yield return Wait.Seconds(0.5f);
        // A newer wait or a list that has come ends this one quietly. On the overall tab SelectTab
        // starts the next wait, so Game's list is looked at again each half second until it is
        // there. The chosen week stays.
        if (waiting == _waiting && _list.Waits)
            SelectTab(TAB_ALL);
    }

    /// <summary>A game's sign at the left, and its name.</summary>
    sealed class GameTab(string name, Sprite? icon, ToggleGroup group, Action<bool> changed) : GoldToggle(group, changed)
    {
        readonly Label _name = new(Look.Text(19, 700) with { AlignX = AlignX.Left });
        readonly Node _icon = new("Icon", Place.Left(46, 46, 16)) { new Picture(icon) };

        protected override void Attached()
        {
            base.Attached();
            Node.Add(_icon);
            Node.Add(new Node("Text", Place.Inset(76, 0, 8, 0)) { _name, new DetectTextLang(name) });
        }

        protected override void Paint(SKColor colour) => (_name.Colour, _icon.Opacity) = (colour, On ? 1 : 0.5f);
    }

    /// <summary>
    /// The place is the position plus one, so the list must come sorted, best first. The UserID is
    /// the key by which the rows tell players apart. Null gives an empty ranking, which clears the
    /// podium.
    /// </summary>
    internal static IEnumerable<Ranked> Rank(List<User.UserEntry>? players) => (players ?? []).Select(static (player, i) =>
        new Ranked(i + 1, player.UserID, player.FirstName, player.Chip, player.LoginType, player.UserName, player.line_url, player.VIPLevel));
}
