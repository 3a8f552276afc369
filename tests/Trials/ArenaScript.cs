using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>Plays a server for an arena: the same fight again and again, without a server. Messages go the way of real ones from their handlers on.</summary>
public abstract class ArenaScript(int arenas, float cycle) : Component, IUpdate
{
    public const int Me = 7;

    static readonly string[] People = ["น้ำหวาน", "สมชาย", "เก่งกล้า", "ฟ้าใส"];
    static readonly long[] Chips = [1_250_000, 480_000, 3_100_000, 65_900];

    protected readonly Remote _line = new();
    protected readonly double[] _time = new double[arenas];

    /// <summary>What is told of one fight, and when.</summary>
    protected abstract IEnumerable<(float At, Action Send)> Fight(int arena);

    protected static void SignIn(long chips)
    {
        Game._BundleLoader ??= new LocalBundles();
        Game.NewUser(new() { UserID = Me, FirstName = "คุณ", Chip = chips, Image = Resources.Sprite("UI/Char/face01") });
        Scene.Define("LoadGameScene", static () => new Node("LoadGameScene"));
    }

    /// <summary>The scene stands, and from now on the server speaks.</summary>
    protected T Open<T>(string scene) where T : ArenaScene
    {
        Scene.Load(scene);
        Loop.Frame();
        Scene.Add(new Node("Server") { this });
        return Scene.Find<T>()!;
    }

    public void Update()
    {
        for (var arena = 0; arena < _time.Length; arena++)
        {
            var (from, to) = (_time[arena], _time[arena] + Clock.Delta);
            foreach (var (at, send) in Fight(arena))
                if (at >= from && at < to || at + cycle < to)
                    send();
            _time[arena] = to >= cycle ? to - cycle : to;
        }
    }

    /// <summary>One of the four beside the ring, from 0.</summary>
    protected static GamePlayer.GameChickenPlayerData Person(int seat) => new()
    {
        Seat = seat, UserID = 901 + seat, FirstName = People[seat], UserChip = Chips[seat], Vip = seat == 2 ? 6 : 0, Image = Resources.Sprite($"UI/Char/face{seat * 2 + 2:00}"),
    };

    /// <summary>Whoever is seen: the four, and the own player.</summary>
    public static int[] Everybody => [901, 902, 903, 904, Me];

    /// <summary>The same with long names and lucky items. The own player may have one of the places, and no item yet.</summary>
    public static GamePlayer.GameChickenPlayerData Patron(int seat, int own)
    {
        var person = Person(seat);
        (person.FirstName, person.LastName, person.Vip) = (person.FirstName + "ใจใหญ่ที่สุด", "บ้านดอนเมืองเหนือ", seat * 5);
        if (seat == own)
            (person.UserID, person.Image) = (Me, Game.Me.Image);
        else
            person.ListEquip.Add(new() { ItemID = 2012 + seat, Slot = 1 });
        return person;
    }
}
