using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// Hints that point a new player at the table's controls. <see cref="Const.TUTORIAL_STATE"/> keeps how far the player is: 1 the table's steps
/// are due, 2 and 3 one of the steps 02 and 05 was shown, 4 both, 6 the buy-in is still to be explained, 7 done.
/// </summary>
public sealed class UITutorial : Component
{
    const float ShownFor = 3;

    readonly Node?[] _steps = new Node?[7];
    GamePlayer.GamePlayerData? _player;

    // ---- one for the table, made when it is needed

    public static UITutorial? Find() => Scene.Find<UITutorial>();

    /// <summary>None without a table.</summary>
    public static UITutorial? Open()
    {
        if (Find() is { } open)
            return open;
        if (Game.GetSceneGame() is null)
            return null;
        var tutorial = new UITutorial();
        Scene.Add(new Node("CanvasTutorial") { tutorial }.OnTop(Popups.Order + 5)).Touchable = false;
        return tutorial;
    }

    public static void Close() => Find()?.Node.Remove();

    static int Step
    {
        get => Preferences.GetInt(Const.TUTORIAL_STATE);
        set => Preferences.Set(Const.TUTORIAL_STATE, value);
    }

    static bool Seated => Game.GetSceneGame()?.GetTablePlayerSeat() is >= 0;

    // ---- the steps

    /// <summary>The own seat, for the first step.</summary>
    public void SetPlayerData(GamePlayer.GamePlayerData player)
    {
        if (Step == 1)
            _player = player;
    }

    public void ShowGame01()
    {
        if (Step != 1 || !Seated || _player is null)
            return;
        Show(1, "นี่คือที่นั่งของคุณ\nชิปที่นำเข้าโต๊ะอยู่ใต้ชื่อ", new(0, -165));
        if (Scene.Find<TableView>()?.NewPlayer() is not { } sample)
            return;
        _steps[1]!.Add(new Node("player", Place.Centre(0, 0, 0, -230)) { sample });
        sample.SetData(_player);
        sample.SetPlayerFrame(CardTable.FrameType.PLAYER);
        EndLater(static fade => fade.FadeOutGametuto01());
    }

    public void ShowGame02()
    {
        if (!Seated || Step is not (1 or 3))
            return;
        Show(2, "ชิปที่คุณลงเดิมพันอยู่ตรงนี้\nไพ่สูงสุดได้กองกลางไป", new(-30, -78), 90);
        Step = Step == 1 ? 2 : 4;
        EndLater(static fade => fade.FadeOutGametuto02());
    }

    public void ShowGame03()
    {
        if (Game.Me.Level <= Const.MAX_LEVEL_NEWBIE && Seated)
            Show(3, "เลื่อนเพื่อเลือกจำนวนชิป\nหรือแตะจำนวนด่วนด้านล่าง", RightCorner + new Vector2(-70, 290), 90);
    }

    public void ShowGame04()
    {
        if (Game.Me.Level <= Const.MAX_LEVEL_NEWBIE && Seated)
            Show(4, "กด “เพิ่ม” อีกครั้งเพื่อยืนยัน", RightCorner + new Vector2(-100, 70));
    }

    public void ShowGame05()
    {
        if (!Seated || Step is not (1 or 2))
            return;
        Show(5, "แตะที่นั่งว่างเพื่อเล่นต่อ", new(0, -160));
        Step = Step == 1 ? 3 : 4;
        EndLater(static fade => fade.FadeOutGametuto05());
    }

    public void ShowGame06()
    {
        if (Seated || Game.Me.Level > Const.MAX_LEVEL_NEWBIE && Step != 6)
            return;
        HideAll();
        After(1, () => Show(6, "เลือกจำนวนชิปที่จะนำเข้าโต๊ะ\nแล้วกด ตกลง", new(0, -192), 180));
    }

    public void HideGame04Tuto() => Hide(4);

    /// <summary>The panel that steps 03 and 04 are about is gone. What else is shown stays.</summary>
    public void HideRaiseTuto()
    {
        Hide(3);
        Hide(4);
    }

    public void HideGame06Tuto()
    {
        Hide(6);
        if (Step == 6)
            Step = 7;
    }

    // ---- showing them

    /// <summary>The panel of the own turn stands there, however wide the window is.</summary>
    static Vector2 RightCorner => new(Screen.Width / 2, -Screen.Height / 2);

    void HideAll()
    {
        StopAll();
        for (var step = 1; step < _steps.Length - 1; step++)
            Hide(step);
        HideGame06Tuto();
    }

    void Hide(int step)
    {
        _steps[step]?.RemoveNow();
        _steps[step] = null;
    }

    /// <param name="target">What the arrow's tip touches.</param>
    /// <param name="turn">0 points down, 90 to the right.</param>
    void Show(int step, string text, Vector2 target, float turn = 0)
    {
        if (step != 6)
            HideAll();
        const float arrow = 56, nod = 10;
        var label = new Label(Look.Text(20, 700), LangDB._T(text)) { Wraps = true };
        var words = new Node("Text", Place.Centre(330, 80)) { label };
        var bubble = new Node("Bubble", Place.Centre(360, 84)) { new Panel(Look.Toast.With(rim: Look.Gold)), words };
        var back = new Vector2(-MathF.Sin(turn * MathF.PI / 180), MathF.Cos(turn * MathF.PI / 180));
        var hand = new Node("Arrow", Place.Centre(52, arrow)) { new Picture(Resources.Sprite("UI/seat/sit")) };
        hand.Rotation = turn;
        hand.Position = target + back * (arrow / 2 + 2);
        bubble.Position = target + back * (arrow + nod + 8) + back * new Vector2(180, 42);
        // The buttons at the right edge stay in sight.
        bubble.X = Math.Clamp(bubble.X, -RightCorner.X + 250, RightCorner.X - 250);
        _steps[step] = new("Step" + step) { new UIFade(3), hand, bubble };
        _steps[step]!.Opacity = 0;
        Node.Add(_steps[step]!);
        hand.MoveBy(back.X * nod, back.Y * nod, 0.45f).With(Eases.InOutSine).PingPong();
    }

    void EndLater(Func<UIFade, IEnumerable<Wait>> fade_out)
    {
        var fade = _steps.First(static s => s is not null)!.Get<UIFade>()!;
        After(ShownFor, () => fade.Run(fade_out(fade)));
    }
}
