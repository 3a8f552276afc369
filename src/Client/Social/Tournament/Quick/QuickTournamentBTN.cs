using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The button of the quick tournament, there only while a period lasts. At a tournament's table it opens the live ranking, anywhere
/// else it leads to such a table.
/// </summary>
public sealed class QuickTournamentBTN : PeriodClock
{
    static readonly Surface Pill = new() { Body = new SkiaSharp.SKColor(0x12, 0x0a, 0x2c, 225), Rim = Look.Gold, RimWidth = 2, Radius = -0.5f, Shadow = 4 };

    Node? _BTN;
    Label? _label;

    /// <summary>What is written on it.</summary>
    public string Time { get; private set; } = "";

    /// <summary>The button itself, in the place that it has in the lobby.</summary>
    public Node? Button { get => _BTN; init => _BTN = value; }

    /// <summary>For a table: a dark pill with the cup and the time.</summary>
    public static Node AtTable(Place place)
    {
        var button = new QuickTournamentBTN();
        var pill = new GlossyButton(Pill, button.OnClick);
        button._label = new(Look.Text(16, 700, Look.Amount) with { AlignX = AlignX.Left, EvenDigits = true });
        pill.Face.Add(new Node("Cup", Place.Left(32, 32, 6)) { new Picture(Resources.Icon("colour/cup")) });
        pill.Face.Add(new Node("Time", Place.Inset(42, 0, 8, 0)) { button._label });
        button._BTN = new("BtnQuickTournament") { pill };
        return new("QuickTournament", place) { button, button._BTN };
    }

    protected override void Evaluate()
    {
        // a ladder's match is not left by accident
        var open = Tournament.IsRunning && Game.TournamentIndex <= 0;
        _BTN!.Active = open;
        if (open)
            CountDown(REMAIN_TEXT, _TournamentData.endTime);
        else
            Stop();
    }

    protected override void Write(string prefix, string time)
    {
        Time = prefix + time;
        if (_label is not null)
            _label.Text = Time;
    }

    public void OnClick()
    {
        var scene = Game.GetSceneGame<SceneGame>();
        if (scene is { TournamentIsOpen: true })
        {
            UIQuickTourRank.Open();
            return;
        }
        Qel.FirebaseAT.LogEvent("Quick_Tournament_Quick_Join_Game");
        const string question = "คุณต้องการไปที่ห้องการแข่งขัน ใช่หรือไม่\n<size=32><color=yellow>การแข่งขันแบบใหม่\nจะไม่สามารถนำชิปที่เอาเข้าไปเล่นออกมาได้</color></size>";
        if (scene?.Model is { IsPlayerSited: true } table)
            table.AskToGo(question, GoThere);
        else
            Game.ShowDialog(question, GoThere, type: UIDialog.Type.OK_CANCEL);
    }

    /// <summary>By way of the lobby, from wherever the player is. Nobody gives up his seat for a period that has ended while he was asked.</summary>
    static void GoThere()
    {
        if (!Tournament.IsRunning)
        {
            Game.ShowDialog("การแข่งขันรอบนี้จบแล้วค่ะ");
            return;
        }
        Qel.FirebaseAT.LogEvent("Quick_Tournament_Quick_Join_Game_Accept");
        if (GameNetwork.Line is not { } line)
            return;
        Game.IsStandLeaveRoom = true;
        SceneLobby.SetLoadedAction(static () =>
        {
            Game.CurrentGame = Tournament.GetData().game;
            GameNetwork.Line?.SendEnterQuickTournamentRoom();
            Game.IsStandLeaveRoom = false;
        });
        line.SendUserLeaveRoom();
        if (Game.GetSceneGame() is not null)
            line.SendPlayerStand();
    }
}
