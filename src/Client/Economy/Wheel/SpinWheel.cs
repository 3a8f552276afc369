using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The wheel itself. It gathers speed, turns on until the server has decided, runs out, hesitates at a rib, and falls back into the
/// middle of its field. The arrow knocks at each rib.
/// </summary>
sealed class SpinWheel : Component, IUpdate
{
    const float Field = 45, FirstRib = 23.5f, RestsAt = 22;
    const float RunSeconds = 2, RunTurns = 10, RunsOut = 3, Hesitates = 1, FallsBack = 1;
    const double Patience = 10;

    /// <summary>How far before a rib the arrow is lifted, and how far.</summary>
    const float Lift = 7, Lifted = -17;

    /// <summary>At most so often can a tick be told from the next.</summary>
    const float TickEvery = 1 / 30f;

    /// <summary>By segment: where its field begins under the arrow.</summary>
    static readonly float[] ROTATE = [0, 24, 69, 114, 159, 204, 249, 294, 339];

    readonly Node _Wheel = Part("face", 448, 448), _Arrow = new("Arrow", Place.Centre(52, 76, 0, 247).WithPivot(0.5f, 50 / 76f)) { new Picture(Resources.Sprite("UI/wheel/pointer")) };
    readonly Node _lamps = Part("lights", 512, 512), _won = new("Won", Place.Centre(180, 230, 0, 111)) { new Picture(Resources.Sprite("UI/wheel/won")) };
    readonly Node _coins = new("Coins", Place.Centre(0, 0));
    Action _ended = static () => { };
    float _fall, _sinceTick;
    int _rib;

    public bool Rolls { get; private set; }

    static Node Part(string name, float width, float height) => new(name, Place.Centre(width, height)) { new Picture(Resources.Sprite("UI/wheel/" + name)) };

    protected override void Attached()
    {
        Node.Add(_Wheel);
        _won.Opacity = 0;
        Node.Add(_won);
        Node.Add(Part("rim", 512, 512));
        Node.Add(_lamps);
        Node.Add(Part("hub", 92, 94));
        Node.Add(_Arrow);
        Node.Add(_coins);
        _rib = Rib;
    }

    // ---- turning

    /// <param name="answer">The segment that the server has chosen; none while it is awaited.</param>
    /// <param name="ended">Called once, also when the server has not answered.</param>
    public void Roll(Func<int?> answer, Action ended)
    {
        (Rolls, _ended, _Wheel.Rotation, _won.Opacity) = (true, ended, 0, 0);
        Run(Turn(answer));
    }

    IEnumerable<Wait> Turn(Func<int?> answer)
    {
        var late = Clock.Now + Patience;
        _Wheel.RotateBy(RunTurns * 360, RunSeconds).With(GathersSpeed);
        yield return Wait.Seconds(RunSeconds);
        while (answer() is null && Clock.Now < late)
        {
            _Wheel.RotateBy(360, TurnSeconds).With(Eases.Linear);
            yield return Wait.Seconds(TurnSeconds);
        }
        var result = answer() ?? 0;
        float into = Random.Shared.Next((int)Field);
        _Wheel.RotateBy(720 + ROTATE[result] + into, RunsOut).With(Eases.OutExpo);
        yield return Wait.Seconds(RunsOut + Hesitates);
        Game.GetSoundManager().playAudioClip("show_wheel_stop");
        // Without a result no field is promised.
        _Wheel.RotateBy((result > 0 ? RestsAt : FirstRib) - into, FallsBack).With(Eases.OutElastic);
        yield return Wait.Seconds(FallsBack);
        End();
        if (result > 0)
            Shine();
    }

    const float Gathering = 0.5f, TurnSeconds = RunSeconds / RunTurns * (1 - Gathering / 2);

    /// <summary>Heavy at first, then steady.</summary>
    static float GathersSpeed(float t) => (t < Gathering ? t * t / (2 * Gathering) : t - Gathering / 2) / (1 - Gathering / 2);

    void End()
    {
        if (!Rolls)
            return;
        Rolls = false;
        _ended();
    }

    /// <summary>The field under the arrow lights up twice, and coins fly.</summary>
    void Shine()
    {
        for (var i = 0; i < 2; i++)
        {
            _won.FadeTo(1, 0.15f).After(i * 0.5f);
            _won.FadeTo(0, 0.3f).After(0.2f + i * 0.5f);
        }
        WinnerEffect.Burst(_coins, 16);
    }

    /// <summary>Stands on a segment at once.</summary>
    public void Rest(int segment)
    {
        _Wheel.StopMotion();
        _Wheel.Rotation = ROTATE[segment] + RestsAt;
        _rib = Rib;
    }

    /// <summary>Out of sight the turn is over.</summary>
    protected override void Hidden()
    {
        _Wheel.StopMotion();
        End();
    }

    // ---- arrow and lamps

    int Rib => (int)MathF.Floor((_Wheel.Rotation - FirstRib) / Field);

    public void Update()
    {
        _lamps.Rotation = (long)(Rolls ? Clock.Time * 10 : Clock.Slow * 2) % 2 * 11.25f;
        if (!Rolls && _fall == 0)
            return;
        _sinceTick += Clock.Delta;
        if (Rib != _rib && _sinceTick >= TickEvery)
        {
            _sinceTick = 0;
            Game.GetSoundManager().playAudioClip("show_wheel_tick");
        }
        _rib = Rib;
        var toNext = (_rib + 1) * Field + FirstRib - _Wheel.Rotation;
        _fall = MathF.Max(MathF.Max(0, 1 - toNext / Lift), MathF.Max(0, _fall - Clock.Delta * 9));
        _Arrow.Rotation = _fall * Lifted;
    }
}
