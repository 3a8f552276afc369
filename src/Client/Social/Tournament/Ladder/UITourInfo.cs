/*
 * Builds and fills a window that explains one ladder tournament. Template makes the component, its
 * window and the tabs, and wires each tab to ChangeTab. SetTourData takes the tournament from
 * TournamentDB, sets the picture and texts and rebuilds the reward rows, while ChangeUIMode
 * switches the lower edge between joining and waiting. A call that cannot be made yet waits in
 * Pending under a key, and Shown asks for both keys, the player count first.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What a ladder demands and brings, on four tabs. Only a developer's key speaks to it so far.</summary>
public sealed class UITourInfo : Component
{
    const string Players = "TourUpdatePlayer", PlayerCount = "TourUpdatePlayerCount";

    static readonly string[] TabNames = ["ข้อมูล", "กติกา", "รางวัล", "ประวัติ"];

    /// <summary>
    /// Entry 0 has no price and no rungs, so the field can be read before SetTourData has run.
    /// </summary>
    TournamentEntry _Data = TournamentDB.GetTournament(0);
    readonly Picture _RoomImg = new(Ladders.Cup(1));
    readonly DetectTextLang _Rule = new(), _Hilight = new(), _TimeRoom = new();
    readonly Label _ProgressValue = new(Look.Counter, "0");
    readonly Node _ButtonJoin = new("ButtonJoin", Place.Bottom(240, 66, 0, 26)), _ButtonCancel = new("ButtonCancel", Place.Bottom(240, 66, 0, 26)) { Active = false };
    readonly Node _ProgressText = new("ProgressText", Place.Bottom(300, 34, -60, 104)) { Active = false }, _Progress = new("ProgressValue", Place.Bottom(90, 34, 110, 104)) { Active = false };
    readonly Node _rungs = new("Rungs");
    readonly Node[] _tabs = [.. TabNames.Select(static (_, tab) => new Node($"Tab{tab}", Place.Inset(30, 112, 30, 150)) { Active = tab == 0 })];

    public static Node Template()
    {
        var info = new UITourInfo();
        var group = new ToggleGroup();
        var window = new Node("Window", Place.Centre(760, 540, 0, -20)) { new WindowFrame("ทัวร์นาเมนต์", closes: true), info._ButtonJoin, info._ButtonCancel, info._ProgressText, info._Progress };
        for (var i = 0; i < TabNames.Length; i++)
        {
            // The lambda needs its own copy. Otherwise all four would share i, which is 4 after
            // the loop, and ChangeTab(4) would hide every tab.
            var tab = i;
            // Tabs 165 wide at a pitch of 177 run from 32 to 728, which leaves 32 at the right of
            // the 760 wide window too. Switching off is ignored, as ChangeTab hides the other tabs
            // itself.
            window.Add(new Node($"Choice{tab}", Place.TopLeft(165, 46, 32 + tab * 177, 52)) { new Tab(TabNames[tab], group, on => { if (on) info.ChangeTab(tab); }, tab == 0, 19) });
            window.Add(info._tabs[tab]);
        }
        info._tabs[0].Add(new Node("Room", Place.Left(180, 212, 20)) { info._RoomImg });
        info._tabs[0].Add(new Node("Hilight", Place.Inset(220, 20, 10, 150)) { new Label(Look.Message) { Wraps = true }, info._Hilight });
        info._tabs[0].Add(new Node("Time", Place.Inset(220, 150, 10, 20)) { new Label(Look.Body), info._TimeRoom });
        info._tabs[1].Add(new Node("Rule") { new Label(Look.Message) { Wraps = true }, info._Rule });
        info._tabs[2].Add(ScrollList.Make(info._rungs, 0));
        info._tabs[3].Add(EmptyList.Make("ranking", "ยังไม่มีประวัติการแข่งขันค่ะ"));
        info._ButtonJoin.Add(new GoldButton("เข้าร่วม", Look.Green, RegisterTour, 27));
        info._ButtonCancel.Add(new GoldButton("ยกเลิก", Look.Violet, CancelTour, 27));
        info._ProgressText.Add(new Label(Look.Body));
        info._ProgressText.Add(new DetectTextLang("กำลังจับคู่ผู้เล่น"));
        info._Progress.Add(info._ProgressValue);
        return new("CanvasTourInfo") { info, window };
    }

    protected override void Shown()
    {
        Pending.Call(PlayerCount, this);
        Pending.Call(Players, this);
    }

    /// <summary>Back to the state before a sign-up, now or as soon as the panel is there.</summary>
    public static void Reset()
    {
        // If calls already wait under this key, a direct change would come before them and could
        // be undone by them, so this one waits as well.
        if (Scene.Find<UITourInfo>() is { } open && !Pending.HasKey(Players))
            open.ChangeUIMode(0);
        else
            Pending.Add<UITourInfo>(Players, "ChangeUIMode", static info => info.ChangeUIMode(0));
    }

    public void SetTourData(int id)
    {
        Game.TournamentIndex = id;
        _Data = TournamentDB.GetTournament(id);
        _RoomImg.Sprite = Ladders.Cup(id);
        // Entry 0 is free, and an unknown id gets it too.
        if (_Data is { RequestChip: 0, RequestGold: 0, RequestTicket: 0 })
        {
            _Rule.Setarg("เล่นฟรี ไม่มีเงื่อนไข");
            _Hilight.Setarg("เล่นฟรี ไม่มีเงื่อนไข");
        }
        else if (_Data.RequestTicket == 1)
        {
            _Rule.Setarg("ใช้ตั๋วพรีเมี่ยม {0} ใบ", $"{_Data.RequestTicket}");
            _Hilight.Setarg("ใช้ตั๋วพรีเมี่ยม {0} ใบ", $"{_Data.RequestTicket}");
        }
        _TimeRoom.Setarg("ห้องเปิดตลอดเวลา");
        ShowRewards();
    }

    /// <summary>What each number of wins brings.</summary>
    void ShowRewards()
    {
        const float pitch = 84;
        // The rows of the tournament shown before have to go first, or they would stay among the
        // new ones.
        _rungs.RemoveChildrenNow();
        foreach (var (wins, rung) in _Data.Reward.Index())
        {
            // Wins count from 0, so the first row is for a player without a win. A row is 76 high
            // with a gap of 8 below it: Win 2 starts at 168.
            var row = new Node($"WIN{wins}", Place.TopBar(pitch - 8, pitch * wins)) { new Panel(Look.Row), new Node("Text", Place.Left(110, 40, 20)) { new Label(Look.Body, $"Win {wins}") } };
            foreach (var (i, (item, quantity)) in rung.RewardEntry.Index())
                row.Add(UITourRank.Bag(item, quantity, 62, Place.Left(62, 62, 160 + 165 * i)));
            _rungs.Add(row);
        }
        // The content is as high as its rows, 420 for the five of tournament 2.
        _rungs.Resize(new(_rungs.Size.X, pitch * _Data.Reward.Count));
    }

    /// <param name="mode">1 while the player waits for a match, 0 otherwise.</param>
    public void ChangeUIMode(int mode)
    {
        // Join and Cancel lie at the same place, so just one of them is active. Another mode
        // changes nothing.
        if (mode is 0 or 1)
            (_ButtonJoin.Active, _ButtonCancel.Active, _ProgressText.Active, _Progress.Active) = (mode == 0, mode == 1, mode == 1, mode == 1);
    }

    public void ChangeTab(int tab)
    {
        for (var i = 0; i < _tabs.Length; i++)
            _tabs[i].Active = i == tab;
    }

    // The ladder's own page does this.
    static void RegisterTour() { }
    static void CancelTour() { }
}
