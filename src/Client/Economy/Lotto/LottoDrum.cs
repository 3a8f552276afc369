using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One digit of the number: a drum that rolls to the next one, or past many.</summary>
sealed class LottoReel : Component
{
    const float Height = 112, StepSeconds = 0.22f;

    readonly Picture[] _digits = [new(), new()];
    readonly Node[] _places;
    float _at;
    int _target;

    public LottoReel(int digit)
    {
        (_target, _at) = (digit, digit);
        _places = Array.ConvertAll(_digits, static digit => new Node("Digit", Place.Centre(100, 112)) { digit });
    }

    /// <summary>0 to 9, also while it rolls there.</summary>
    public int Digit => (_target % 10 + 10) % 10;

    protected override void Attached()
    {
        Node.Add(new Picture(LobbyArt.Get("lotto/reel")));
        Node.Add(new Node("Window", Place.Inset(7, 7, 7, 7)) { Clips = true, ClipRadius = 18 }.Holding(_places[0]).Holding(_places[1]));
        Node.Add(new Node("Front") { new Picture(LobbyArt.Get("lotto/reel_front")) });
        Show(_at);
    }

    public void Step(int by) => Roll(_target + by, StepSeconds);

    /// <summary>Twice around, and on to that digit.</summary>
    public void RollTo(int digit, float seconds) => Roll(_target - Digit + 20 + digit, seconds);

    void Roll(int to, float seconds)
    {
        var from = _at;
        _target = to;
        Tween.Value(this, from, to, seconds, at =>
        {
            if (_target == to)
                Show(at);
        }).With(Eases.OutCubic);
    }

    /// <summary>Hidden, it stands where it was going.</summary>
    protected override void Shown() => Show(_target);

    void Show(float at)
    {
        _at = at;
        var below = MathF.Floor(at);
        for (var i = 0; i < 2; i++)
        {
            _places[i].Y = (at - below - i) * -Height;
            _digits[i].Sprite = LobbyArt.Get($"lotto/digit{(((int)below + i) % 10 + 10) % 10}");
        }
    }
}

/// <summary>The glass drum with its balls; they jump while a number is drawn.</summary>
sealed class LottoDrum : Component
{
    static readonly (int Number, float X, float Y)[] Balls = [(4, -46, 48), (8, 6, 70), (6, 50, 40), (1, -26, 10), (9, 24, 14), (5, -48, -22), (2, 48, -20), (7, 0, -32)];

    readonly Node[] _balls = Array.ConvertAll(Balls, static ball => new Node("Ball", Place.Centre(48, 50, ball.X, ball.Y)) { new Picture(LobbyArt.Get($"lotto/ball{ball.Number}")) });

    protected override void Attached()
    {
        Node.Add(new Picture(LobbyArt.Get("lotto/drum")));
        foreach (var ball in _balls)
            Node.Add(ball);
        Node.Add(new Node("Front") { new Picture(LobbyArt.Get("lotto/drum_front")) });
    }

    /// <summary>From place to place, and home at the end.</summary>
    public void Jump(float seconds)
    {
        const int Jumps = 4;
        var order = Enumerable.Range(0, _balls.Length).ToArray();
        for (var jump = 0; jump < Jumps; jump++)
        {
            Random.Shared.Shuffle(order);
            for (var i = 0; i < _balls.Length; i++)
            {
                var to = Balls[jump == Jumps - 1 ? i : order[i]];
                _balls[i].MoveTo(new Vector2(to.X, to.Y), seconds / Jumps).With(Eases.InOutQuad).After(jump * seconds / Jumps);
            }
        }
    }
}

/// <summary>A ball with a number of two digits; a dash while there is none.</summary>
sealed class LottoBall(string colour, float size = 50) : Component
{
    readonly Label _number = new(Look.Text(size * 0.46f, 800, new(0x2a, 0x10, 0x40)), "-");

    public int? Number { set => _number.Text = value is { } number ? $"{number:00}" : "-"; }

    protected override void Attached()
    {
        Node.Add(new Picture(LobbyArt.Get($"lotto/ball_{colour}")));
        Node.Add(new Node("Number", Place.Centre(size, size, 0, -size * 0.02f)) { _number });
    }
}
