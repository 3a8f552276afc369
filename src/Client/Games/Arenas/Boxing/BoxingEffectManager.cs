using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What is shown around the fight: how a new one opens, the rounds' banners, the records in the breaks, and the result.</summary>
public sealed class BoxingEffectManager(BoxingGameController room) : Component
{
    static readonly Surface Shade = new() { Body = new SkiaSharp.SKColor(0x0a, 0x05, 0x20, 117), Radius = 0 };
    static readonly Surface ResultGround = new()
    {
        Body = Gradient.Down((0, "#4a2f92"), (0.5f, "#2a1859"), (1, "#1c1043")), Rim = Look.Gold, RimWidth = 4, Radius = 30, Shadow = 5, Glow = new(0xff, 0xd7, 0x5e, 200),
    };

    const float OverHead = 185;

    /// <summary>What is left of the last phase when the result is told.</summary>
    const float ResultLasts = 8.5f;

    static IReadOnlyDictionary<string, Timeline>? _clips;

    // What they move never overlaps: records, banners, the result.
    readonly PanelMotion _BoxerStatus = new(), _Banner = new(), _ResultEffect = new();
    readonly BoxerStatusObject _BlueProperties = new(blue: true), _RedProperties = new(blue: false);
    readonly Plaque _round = new(40), _winner = new();
    readonly Picture _ResultTextImg = new();
    readonly Pair _amount = new(Look.Text(25, 800, Look.Amount), 30, Resources.Sprite("UI/chips/chip5"));
    readonly DetectTextLang _ResultChip = new();
    bool _statusShown;
    double _told;

    readonly Node _overLoser = new("Winner"), _light = new("glory", Place.Centre(560, 560, 0, 30));

    /// <summary>The light behind the winner; it stands in the hall, behind the boxers.</summary>
    public Node Glory { get; } = new("Glory");

    static BoxingFieldData Field => BoxingGameController.Field;
    static Timeline Clip(string name) => (_clips ??= Motions.Panels("boxing_timeline", "panels"))[name];
    static void Play(SoundManager.SoundType sound) => Game.GetSoundManager().playAudioClip(sound);

    protected override void Attached()
    {
        _light.Add(new SunRays());
        Glory.Add(_light);
        _overLoser.Add(new Node("winner", Plaque.Place(0, OverHead, 0.96f)) { _winner });
        Node.Add(new Node("Status")
        {
            _BoxerStatus,
            new Node("blue", BoxerStatusObject.Place(blue: true)) { _BlueProperties },
            new Node("red", BoxerStatusObject.Place(blue: false)) { _RedProperties },
        });
        Node.Add(new Node("Banner")
        {
            _Banner,
            new Node("shade") { new Panel(Shade) },
            new Node("plaque", Plaque.Place(80, 46))
            {
                new Node("Plaque") { _round },
                new Node("bell", Place.Centre(61, 71, -100, 40).WithPivot(0.5f, 0.94f)) { new Picture(Resources.Sprite("UI/arena/bell")) },
            },
            new Node("tarla", Place.Centre(368, 470, -310, -12)) { new Picture(Resources.Sprite("UI/title/hostess1")) },
            _overLoser,
        });
        Node.Add(new Node("Result")
        {
            _ResultEffect,
            new Node("panel", Place.Centre(456, 102, 0, -173).AtFoot())
            {
                new Panel(ResultGround),
                new Node("Headline", Place.Top(360, 56, 0, 6)) { _ResultTextImg },
                new Node("Text", Place.Bottom(10, 36, 0, 11)) { _amount },
            },
        });
        _amount.Text.Node.Add(_ResultChip);
        Node.Touchable = false;
        _Banner.Bind("glory", _light);
        foreach (var (motion, clip) in new[] { (_BoxerStatus, "show_status"), (_Banner, "tarla"), (_Banner, "winner"), (_ResultEffect, "result") })
        {
            motion.Play(Clip(clip));
            motion.Stop();
        }
    }

    protected override void Shown()
    {
        BoxingEvent.UpdateBoxerPropertiesBoxingEvent += UpdateBoxerProperties;
        UpdateBoxerProperties();
    }

    protected override void Hidden()
    {
        BoxingEvent.UpdateBoxerPropertiesBoxingEvent -= UpdateBoxerProperties;
        StopAll();
    }

    void UpdateBoxerProperties()
    {
        _RedProperties.Show(Field.redBoxer.propoties);
        _BlueProperties.Show(Field.blueBoxer.propoties);
    }

    // ---- a new fight

    /// <summary>What is left of the last one comes too late.</summary>
    public void PlayNewGame()
    {
        StopAll();
        Run(LoadingEffect());
    }

    IEnumerable<Wait> LoadingEffect()
    {
        _round.Show("red", "รอคู่ใหม่");
        _Banner.Play(Clip("loading"));
        yield return Wait.Seconds(2);
        HideStatus();
        room.Introduce();
        Play(SoundManager.SoundType.BOXING_OPENING);
        yield return Wait.Seconds(8);
        room.CloseBoxerStatusButton();
    }

    // ---- the rounds

    public void ShowBeginRoundEffect() => Run(DelayBeginRoundEffect());
    public void ShowEndRoundEffect() => Run(DelayEndRoundEffect());

    IEnumerable<Wait> DelayBeginRoundEffect()
    {
        if (_statusShown)
        {
            HideStatus();
            yield return Wait.Seconds(1);
        }
        Play(SoundManager.SoundType.BOXING_BELL);
        _round.Show("red", "ยก {0}", Field.currentRound.ToString());
        _Banner.Play(Clip("tarla"));
    }

    IEnumerable<Wait> DelayEndRoundEffect()
    {
        var round = Field.currentRound;
        Play(SoundManager.SoundType.BOXING_BELL);
        _round.Show("red", "หมดยก");
        _Banner.Play(Clip("bell"));
        yield return Wait.Seconds(3);
        if (round > 2 || Field.currentRound != round)
            yield break;
        _statusShown = true;
        _BoxerStatus.Play(Clip("show_status"));
        // They leave in the break's last second: the next round's banner would cover the first blows if it had to wait for them.
        yield return Wait.Until(() => Field.currentRound != round || Field.TimeLeft <= 1);
        if (Field.currentRound == round)
            HideStatus();
    }

    void HideStatus()
    {
        if (_statusShown)
            _BoxerStatus.Play(Clip("hide_status"));
        _statusShown = false;
    }

    // ---- the result

    /// <param name="result">What the player has won or lost on this fight.</param>
    public void ShowResult(Side color, long result)
    {
        _told = Clock.Time - (Field.TimeLeft > 0 ? Math.Max(0, ResultLasts - Field.TimeLeft) : 0);
        Qel.FirebaseAT.LogEvent("boxing_game_finish");
        Play(SoundManager.SoundType.BOXING_RESULT);
        Run(color == Side.Draw ? ShowDrawEffect() : ShowWinEffect(color));
        Run(ShowResultReward(result));
    }

    /// <summary>So long after everybody was told: who is back from a lost line sees what the others see.</summary>
    Wait At(float seconds) => Wait.Until(() => Clock.Time >= _told + seconds - 0.0001);

    IEnumerable<Wait> ShowWinEffect(Side color)
    {
        yield return At(1.5f);
        var red = color == Side.Red;
        _winner.Show(red ? "red" : "blue", red ? "ฝ่ายแดงชนะ" : "ฝ่ายน้ำเงินชนะ");
        (_overLoser.X, Glory.X) = red ? (-254, 129) : (254, -129);
        RaiseWinner();
        room.ShowWinner(color);
        _Banner.Play(Clip("winner"));
        yield return At(5.5f);
        room.GiftRewardChip(color);
        yield return At(7.9f);
        room.Leave();
    }

    IEnumerable<Wait> ShowDrawEffect()
    {
        yield return At(1.5f);
        _winner.Show("green", "เสมอ");
        _overLoser.X = 0;
        RaiseWinner();
        room.ShowWinner(Side.Draw);
        _Banner.Play(Clip("draw"));
        yield return At(5.5f);
        room.GiftRewardChip(Side.Draw);
        yield return At(7.9f);
        room.Leave();
    }

    /// <summary>Larger boxers reach higher; the plaque keeps its size, and leaves the players beside the ring free.</summary>
    void RaiseWinner() => _overLoser.Y = OverHead * (GrowsAlong.By(ArenaScene.LargestFight) - 1);

    IEnumerable<Wait> ShowResultReward(long result)
    {
        var (headline, text) = result > 0 ? ("text_win", "ได้รับ +{0} ชิป") : result < 0 ? ("text_lost", "เล่นเสีย {0} ชิป") : ("text_alway", "ไม่ได้ไม่เสีย");
        // The pictures of another language may be missing.
        LangDB._TImage(Game._BundleLoader?.Load<Sprite>("lang_th", headline), headline, null, picture => _ResultTextImg.Sprite = picture);
        _ResultChip.Setarg(text, Helper.ChipText(result));
        yield return At(4);
        _ResultEffect.Play(Clip("result"));
    }
}
