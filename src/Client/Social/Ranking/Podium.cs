using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Somebody with a place, in any ranking.</summary>
/// <param name="Key">What tells players apart.</param>
/// <param name="Vip">-1 where it is not shown.</param>
/// <param name="Portrait">For those who are no players: one of the game's own pictures.</param>
public sealed record Ranked(int Rank, object Key, string Name, long Amount, string LoginType = "", string UserName = "", string LineUrl = "", int Vip = -1, Sprite? Portrait = null);

/// <summary>The place of somebody: a medal for the first three, else the number; a dash for none.</summary>
public sealed class RankingIcon(float size = 23) : Component
{
    readonly Picture _RankImage = new();
    readonly Label _RankTxt = new(Look.Text(size, 800, Look.Quiet));

    protected override void Attached()
    {
        Node.Add(_RankImage);
        Node.Add(_RankTxt);
    }

    public void Show(int rank)
    {
        _RankImage.Sprite = rank is >= 1 and <= 3 ? Resources.Sprite($"UI/place/place{rank}") : null;
        _RankTxt.Text = rank < 1 ? "-" : rank <= 3 ? "" : $"{rank}";
    }
}

/// <summary>The first three on their steps, in a golden frame. They rise one after the other when the podium is shown.</summary>
public sealed class Podium : Component
{
    static readonly WareGround Ground = new(Gradient.Down((0, "#3f1f96"), (0.5f, "#7a45d6"), (1, "#3a1a80")), 0.3f);

    /// <summary>From so far below they rise.</summary>
    const float Depth = 180;

    /// <param name="Top">How far down its upper side lies.</param>
    readonly record struct Step(int Place, float X, float Top, float Width, float Face);

    readonly Node _scene = new("Scene", Place.Inset(3, 3, 3, 3)) { Clips = true, ClipRadius = 19 };
    readonly Dictionary<int, (Node Steps, Node Who, Face Face, Picture Emblem, Label Name, Label Amount)> _places = [];
    readonly Dictionary<Node, float> _rest = [];
    readonly float _low;
    readonly bool _amounts;
    Ranked[]? _shown;

    /// <param name="low">The steps stand so much lower.</param>
    /// <param name="amounts">Below the names.</param>
    public Podium(float low = 0, bool amounts = true) => (_low, _amounts) = (low, amounts);

    protected override void Attached()
    {
        Node.Add(new Panel(Ground));
        Node.Add(_scene);
        _scene.Add(new Node("Confetti") { new Confetti(40, Node.Size.X, 260) });
        var side = (Node.Size.X - 6 - 136) / 2;
        // The first one stands in front of the others.
        foreach (var step in new Step[] { new(2, -68 - side / 2, 297, side + 2, 44), new(3, 68 + side / 2, 329, side + 2, 44), new(1, 0, 237, 136, 58) })
            Add(step);
    }

    void Add(Step step)
    {
        var first = step.Place == 1;
        var top = step.Top + (first ? _low : _low * 1.2f);
        var steps = new Node($"Step{step.Place}", Place.Top(step.Width, 314, step.X, top - 8));
        steps.Add(new Picture(Resources.Sprite($"UI/place/step{step.Place}"), PictureFit.Stretch));
        steps.Add(new Node("Medal", Place.Top(first ? 64 : 52, first ? 72 : 58, 0, first ? 32 : 16)) { new Picture(Resources.Sprite($"UI/place/place{step.Place}")) });
        var name = new Label(Look.Outlined(first ? 24 : 21, 4)) { MinSize = 15 };
        var amount = new Label(Look.Outlined(first ? 20 : 17, 4, Look.Amount));
        steps.Add(new Node("Name", Place.TopBar(36, first ? 108 : 74, 6)) { name });
        steps.Add(new Node("Amount", Place.TopBar(26, first ? 140 : 99, 6)) { amount });

        var size = step.Face * 2 + 10;
        var (face, emblem) = (new Face(5), new Picture());
        var who = new Node("Who", Place.Top(size, size, step.X, top - size - 4));
        if (first)
            who.Add(new Node("Laurel", Place.Centre(250, 250)) { new Picture(Resources.Sprite("UI/effect/win_laurel")) });
        who.Add(new Node("Face") { face });
        if (first)
            who.Add(new Node("Crown", Place.Top(98, 78, 0, -62)) { new Picture(Resources.Sprite("UI/effect/win_crown")) });
        who.Add(new Node("Emblem", Place.BottomRight(first ? 56 : 48, first ? 56 : 48, -14, -6)) { emblem });
        _scene.Add(steps);
        _scene.Add(who);
        _rest[steps] = steps.Y;
        steps.Y -= Depth;
        who.Active = false;
        _places[step.Place] = (steps, who, face, emblem, name, amount);
    }

    /// <summary>The first three of a ranking, or fewer: a step that nobody stands on stays empty. Before the first call there are no steps.</summary>
    public void Show(IEnumerable<Ranked> players)
    {
        Ranked[] now = [.. players.Where(static player => player.Rank <= 3)];
        var same = _shown is not null && now.SequenceEqual(_shown);
        _shown = now;
        foreach (var (place, (steps, who, face, emblem, name, amount)) in _places)
        {
            var player = Array.Find(now, player => player.Rank == place);
            who.Active = player is not null;
            (name.Text, amount.Text) = (player?.Name ?? "", player is null || !_amounts ? "" : $"{player.Amount:n0}");
            if (player is not null)
                face.Show(player.LoginType, player.UserName, player.LineUrl);
            emblem.Sprite = player is { Vip: >= 0 } ? Resources.Sprite($"UI/vip/level{VIPBenefit.Row(player.Vip):00}") : null;
            if (!same)
                Rise(steps, who, (3 - place) * 0.2f);
        }
    }

    void Rise(Node steps, Node who, float delay)
    {
        var rest = _rest[steps];
        steps.Y = rest - Depth;
        steps.MoveTo(steps.X, rest, 0.25f).With(Eases.OutBack).After(delay);
        who.Opacity = 0;
        who.FadeTo(1, 0.15f).After(delay + 0.2f);
        who.Scale = new(0.7f);
        who.ScaleTo(1, 0.3f).With(Eases.OutBack).After(delay + 0.2f);
    }
}
