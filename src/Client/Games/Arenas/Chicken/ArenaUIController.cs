using Velmora.Engine;
using static Velmora.Client.ChickenGameData;

namespace Velmora.Client;

/// <summary>
/// One arena on the screen: the two cocks, the gauge over them, and all that a phase shows. The server's phases are turned into steps that
/// follow each other; a newer phase makes the running steps stale.
/// </summary>
public sealed partial class ArenaUIController : Component
{
    const float Size = 0.96f, Ground = -166;

    /// <summary>Where the bar over the ring stands; it moves by a part of that.</summary>
    const float BarIn = 296, BarPutIn = 322, BarOut = 522, BarWay = 0.54f, BarSeconds = 0.7f;

    readonly ChickenGameController _room;
    readonly FightRing _ring = new(Motions.Cocks, apart: 300);
    readonly FightBar _fighters = new(ChickenComponentList.Bust);
    readonly ChickenStatus _BlueStatus = new(AlignX.Left), _RedStatus = new(AlignX.Right);
    readonly ArenaClock _Timer = new();
    readonly Baskets _WaitObject = new();
    readonly HilightSlotController _HilightSlotController;
    readonly ChickenPropertiesObject _Properties = new(small: true);

    readonly Node _statistics = new("Statistics");
    readonly Node _bar = new("Bar", ArenaLook.Top), _CanvasChicken = new("Chicken", Place.Centre(0, 0, 0, Ground)) { Active = false };

    public ArenaUIController(ChickenGameController room, int arena)
    {
        (_room, _ArenaId) = (room, arena);
        _HilightSlotController = new(place =>
        {
            if (HasBetPanel)
                room.ShowHilight(place);
        });
        _WaitObject.Covers += covered => _CanvasChicken.Opacity = covered ? 0 : 1;
        _BetBar = new(SelectedBet);
        _ring.Sounded += sound =>
        {
            if (IsFocus)
                ArenaSound.Play("arena_" + sound);
        };
    }

    public int _ArenaId { get; }

    /// <summary>The arena that is looked at. The others go on unseen and unheard.</summary>
    public bool IsFocus { get; set; }

    /// <summary>Bet panel and presses are for this one. While arenas slide, two are looked at.</summary>
    bool HasBetPanel => _room.GetFocusArena() == this;

    /// <summary>What lies in the ring; it moves with the rest, but the people before the ring stand in front of it.</summary>
    public Node Fight { get; } = new("Fight");

    public ChickenArenaData GetArenaData() => GetInstance().ArenaData[_ArenaId];
    public HilightSlotController GetPlayerSlot() => _HilightSlotController;

    protected override void Attached()
    {
        _CanvasChicken.Scale = new(Size);
        _CanvasChicken.Add(_ring);
        _glory.Add(new Picture(Resources.Sprite("UI/effect/win_sunburst")));
        Fight.Add(new GrowsAlong(ArenaScene.LargestFight));
        Fight.Add(_glory);
        Fight.Add(_CanvasChicken);
        Fight.Add(new Node("Wait") { _WaitObject });

        Node.Add(new Node("Slots") { _HilightSlotController });
        Node.Add(_bar);
        LayOutBar();
        Node.Add(new Node("Clock", ArenaClock.Place) { _Timer });
        _statistics.Add(new Node("stats", Place.Centre(232, 272, 0, -12)) { _Properties });
        // Under the cocks, and between the arrows for beginners.
        _statistics.Add(new Node("Breeds")
        {
            new GrowsAlong(ArenaScene.LargestFight),
            new Node("blue_breed", Place.Centre(196, 46, -328, -199)) { _Properties.Breed(Side.Blue) },
            new Node("red_breed", Place.Centre(196, 46, 328, -199)) { _Properties.Breed(Side.Red) },
        });
        Node.Add(_statistics);
        LayOutBets();
        LayOutPhases();
        MoveProgressBarOutScene();
    }

    void LayOutBar()
    {
        _bar.Add(_fighters);
        _bar.Add(new Node("BlueHP", Place.Centre(90, 34, -401, 299)) { _BlueStatus.HPText });
        _bar.Add(new Node("RedHP", Place.Centre(90, 34, 401, 299)) { _RedStatus.HPText });
    }

    // ---- a new pair

    /// <summary>Dresses the fighters and names them; once a fight.</summary>
    public void SetUpArenaAndShow()
    {
        var data = GetArenaData();
        SetGaugePositionToCurrentHP();
        HideStatsAtOnce();
        Dress(_ring.Blue, _fighters.Blue, data.BlueChickenComponent);
        Dress(_ring.Red, _fighters.Red, data.RedChickenComponent);
        // The statistics push them apart.
        _UITimeline.Bind("blue", _ring.Blue.Node);
        _UITimeline.Bind("red", _ring.Red.Node);
        _WaitObject.Dress(data);
        ShowFighters();
        _CanvasChicken.StopMotion();
        (_CanvasChicken.Active, _CanvasChicken.Opacity) = (true, _WaitObject.IsShown ? 0 : 1);
        _ring.Play(_ring.Blue, Cock("stand"));
        _ring.Play(_ring.Red, Cock("stand"));
        data.IsSetUp = true;
    }

    /// <summary>In the ring, and as far as he is seen in his round picture.</summary>
    static void Dress(Figure cock, FighterFace face, ChickenComponent looks)
    {
        ChickenComponentList.GetInstance().Dress(cock, looks);
        ChickenComponentList.GetInstance().Portray(face, looks);
    }

    public void ShowFighters()
    {
        _Properties.SetupNormal(GetArenaData());
        Show(_fighters.BlueName, GetArenaData().BlueChickenDescription);
        Show(_fighters.RedName, GetArenaData().RedChickenDescription);

        static void Show(DetectTextLang label, ChickenDescription? who) =>
            label.Setarg("{0}{1}{2}", who?.Prefix ?? "", who?.FirstName ?? "", who?.LastName ?? "");
    }

    /// <summary>Each phase takes the last winner away: who comes back from a lost line may have missed the beginning.</summary>
    void SetBasicUI()
    {
        _Timer.ShowRound(GetArenaData().CurrentRound);
        _BetBar.Winner = Side.None;
        _room.GetSheetRecord().HideResultHilight(_ArenaId);
    }

    // ---- strength

    /// <summary>As the server has told it last: the numbers, and the gauge at once.</summary>
    public void SetGaugePositionToCurrentHP()
    {
        var data = GetArenaData();
        _BlueStatus.SetMaxHP(data.BlueHP);
        _RedStatus.SetMaxHP(data.RedHP);
        _fighters.Gauge.Show(ShareOf(data.BlueHP, data.RedHP));
    }

    // ---- the bar over the ring leaves when there is nothing to see on it

    float _barY = BarOut;
    Tween? _barMoves;

    bool _IsProgressHide => _barY >= BarOut;

    void MoveProgressBarToScene() => PutBar(BarPutIn);
    void MoveProgressBarOutScene() => PutBar(BarOut);
    void LerpProgressBarToScene() => MoveBar(BarIn);
    void LerpProgressBarOutScene() => MoveBar(BarOut);

    void MoveBar(float y)
    {
        _barMoves?.Stop();
        _barMoves = Tween.Value(this, _barY, y, BarSeconds, SetBar).With(Eases.Linear);
    }

    void PutBar(float y)
    {
        _barMoves?.Stop();
        SetBar(y);
    }

    void SetBar(float y)
    {
        _barY = y;
        _bar.Y = (y - BarIn) * BarWay;
        _bar.Opacity = Math.Clamp((BarOut - y) / 60, 0, 1);
    }

    // ---- focus, and the slide from arena to arena

    /// <summary>The player has chosen this arena. A clip or a blow that runs is not joined in its middle.</summary>
    public void ActivateFocus()
    {
        if (IsFocus)
            return;
        if (_State is PlayPhase.PlayFight or PlayPhase.PlayUIStartGame)
            _WaitObject.Show();
        IsFocus = true;
        if (_State == PlayPhase.PlayUIStatIn)
        {
            if (!_IsStatIn)
                HoldStats(true);
        }
        else if (_IsStatIn)
        {
            HoldStats(false);
        }
        else if (_State == PlayPhase.PlayFight && _IsProgressHide)
        {
            MoveProgressBarToScene();
        }
        ShowBetPanel();
    }

    /// <summary>The statistics give way to the open bet panel.</summary>
    public void MakeRoom(bool forPanel) => _statistics.FadeTo(forPanel ? 0 : 1, 0.2f);

    /// <summary>Notice or panel, as this arena stands.</summary>
    void ShowBetPanel()
    {
        var (panel, round) = (_room.GetBetCMD(), GetArenaData().CurrentRound);
        if (_State == PlayPhase.PlayUIResult)
        {
            panel.CloseTabNotification();
            panel.DisableBetCmd();
        }
        else if (panel.IsSelectedPoolBet(_ArenaId))
        {
            panel.CloseTabNotification();
            if (round >= 3)
                panel.DisableBetCmd();
        }
        else if (round <= 2 && _State != PlayPhase.None)
        {
            panel.OpenTabNotification(ChickenBetCmd.ChooseSide);
        }
        else
        {
            panel.DisableBetCmd();
        }
    }

    public void SetHorizonTransformMoveableObject(float x) => Node.X = Fight.X = x;
}

/// <summary>A fighter's strength as a number. It may fall below zero.</summary>
sealed class ChickenStatus(AlignX side)
{
    int _HP;

    public Label HPText { get; } = new(Look.Outlined(22) with { AlignX = side, EvenDigits = true });

    public void SetMaxHP(int hp) => HPText.Text = (_HP = hp).ToString();
    public void Damaged(int damage) => SetMaxHP(_HP - damage);
}
