using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What players throw at each other: the list of all emotes, and how one flies from seat to seat.</summary>
public static class Emotes
{
    public enum Mode { NONE, WARP, DIR }

    const int Gifts = 5;

    /// <summary>A line of the list; it says itself what its fields mean.</summary>
    public sealed class Emote
    {
        public int Id { get; set; }
        public string Flight { get; set; } = "";
        public Mode Mode { get; set; }
        public string Front { get; set; } = "";
        public float Delay { get; set; }
        public float Move { get; set; }
        public float[] Hit { get; set; } = [];
        public float End { get; set; }
        public SoundManager.SoundType Sound { get; set; }

        public Sprite? Flies => Resources.Sprite($"UI/emote/fly{Id:00}");
        public Sprite? Stays => Resources.Sprite($"UI/emote/stay{Id:00}");
    }

    sealed class Listed
    {
        public List<Emote> Emotes { get; set; } = [];
    }

    static readonly Lazy<List<Emote>> All = new(static () => Resources.Data<Listed>("UI/emote/emotes.yaml").Emotes);

    /// <summary>None for a number that another player's client made up.</summary>
    public static Emote? Find(int id)
    {
        var emote = All.Value.Find(e => e.Id == id);
        if (emote is null)
            Log.Once($"There is no emote {id}");
        return emote;
    }

    /// <summary>Degrees, against the clock, that something which points upwards must turn to fly from here to there.</summary>
    public static float Angle(Vector2 from, Vector2 to)
    {
        var angle = MathF.Atan2(from.Y - to.Y, from.X - to.X) * 57.29578f + 90;
        return angle > 180 ? angle - 360 : angle;
    }

    /// <summary>A gift of chips flies from one place of the canvas to another.</summary>
    public static Node? Give(int gift, Node parent, Vector2 from, Vector2 to)
    {
        if (gift is < 0 or >= Gifts)
        {
            Log.Once($"There is no gift {gift}");
            return null;
        }
        var fly = new Node("SendChip", Place.Centre(100, 100)) { new Picture(Resources.Sprite($"UI/chips/gift{gift}")) };
        parent.Add(fly);
        fly.ScreenPosition = from;
        fly.Scale = new(0.4f);
        fly.ScaleTo(0.9f, 0.5f).With(Eases.OutBack);
        fly.FlyTo(to, 2.5f).With(Eases.InOutExpo).Arc(60);
        fly.Remove(2.5f);
        return fly;
    }

    /// <summary>Throws it from one place of the canvas to another. It ends by itself.</summary>
    /// <param name="turns">False: what points somewhere keeps its direction, like the dealer's answers.</param>
    public static Node Throw(Emote emote, Node parent, Vector2 from, Vector2 to, bool turns = true)
    {
        var fly = new Node("Fly", Place.Centre(72, 72)) { new Picture(emote.Flies) };
        var hit = new Node("Hit", Place.Centre(120, 120))
        {
            new Picture(), new Flipbook([.. emote.Hit.Select((_, i) => Resources.Sprite($"UI/emote/hit{emote.Id:00}_{i + 1}"))], emote.Hit, emote.End),
        };
        var effect = new Node($"Emote{emote.Id}", Place.Centre(0, 0)) { fly, hit };
        parent.Add(effect);
        effect.ScreenPosition = to;
        effect.Remove(emote.End + 0.1f);
        fly.ScreenPosition = from;

        var strikes = emote.Hit.Length > 0 ? emote.Hit[0] : emote.Delay + emote.Move;
        fly.Remove(strikes);
        Routine.Start(Helper.HelperSound(emote.Sound, strikes));

        if (emote.Mode == Mode.WARP)
        {
            const float height = 130;
            fly.Position = new(0, height);
            fly.Opacity = 0;
            fly.FadeTo(1, 0.15f).After(emote.Delay);
            fly.MoveTo(0, 0, strikes - emote.Delay).With(Eases.InQuart).After(emote.Delay);
            return effect;
        }
        var angle = emote.Mode == Mode.DIR && turns ? Angle(from, to) : 0;
        if (emote.Front == "up")
            fly.Rotation = angle;
        else if (angle > 0)
            fly.Scale = new(-1, 1);
        fly.MoveTo(0, 0, emote.Move).Arc(emote.Flight == "arc" ? 90 : 0).After(emote.Delay);
        if (emote.Flight == "spin")
            fly.RotateBy(from.X < to.X ? -720 : 720, emote.Move).After(emote.Delay);
        return effect;
    }
}
