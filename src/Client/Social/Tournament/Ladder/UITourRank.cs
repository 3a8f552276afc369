using Velmora.Engine;

namespace Velmora.Client;

/// <summary>One rung of a ladder: its number of wins, and the bags that they bring.</summary>
public sealed class UITourRank : Component
{
    public const float Width = 752, Height = 140;

    const int FirstBag = 9001, FirstSurprise = 9010, Grades = 5;

    static readonly Surface Light = new() { Body = Look.GoldLight, Radius = -0.5f, Glow = Look.GoldLight };

    readonly Dictionary<int, int> _Temp = [];
    readonly Picture _ground = new(LobbyArt.Get("ladder/rung"));
    readonly Node _reward = new("reward"), _Curtain = new("Curtain") { Active = false };
    readonly Face _face = new(5);
    readonly Node _Pic = new("Pic", Middle(100, 622)) { Active = false };

    /// <summary>Of something on the rung, around the middle of its free room.</summary>
    static Place Middle(float size, float x) => Place.TopLeft(size, size, x - size / 2, 57 - size / 2);

    public static Node Make(int id, int rung)
    {
        var rank = new UITourRank();
        var row = new Node($"WIN{rung}", Place.Bottom(Width, Height, 0, rung * Height))
        {
            rank,
            new Node("Ground") { rank._ground },
            new Node("Text", Place.TopLeft(120, 46, 58, 34)) { new Label(Look.Outlined(28, 4), $"Win {rung}") },
            rank._reward,
            rank._Curtain,
            rank._Pic,
        };
        rank._Pic.Add(new Panel(Light));
        rank._Pic.Add(new Node("Face") { rank._face });
        rank._Curtain.Add(new Picture(LobbyArt.Get("ladder/curtain")));
        rank.SetData(id, rung);
        return row;
    }

    /// <summary>Bags with a surprise of the same grade count together, whatever their number.</summary>
    public void SetData(int id, int rung)
    {
        _Temp.Clear();
        foreach (var (item, quantity) in TournamentDB.GetTournament(id).Reward[rung].RewardEntry)
            if (item is >= FirstBag and < FirstSurprise)
                _Temp[item] = quantity;
            else if (item >= FirstSurprise && item % 10 is >= 1 and <= Grades and var grade)
                _Temp[FirstSurprise + grade] = _Temp.GetValueOrDefault(FirstSurprise + grade) + quantity;
        _reward.RemoveChildrenNow();
        foreach (var (item, quantity) in _Temp)
            _reward.Add(Bag(item, quantity, 98, Middle(98, 276 + 164 * _reward.Children.Count)));
    }

    /// <summary>A bag with its number beside it.</summary>
    public static Node Bag(int item, int quantity, float size, Place place) => new($"egg{item}", place)
    {
        new Node("Shade", Place.Centre(size * 0.8f, size * 0.14f, 0, -size * 0.44f)) { new Panel(new SoftLight(SkiaSharp.SKColors.Black, 0.7f)) },
        new Picture(ItemsDB.GetIcon(item)),
        new Node("Quantity", Place.Centre(64, 40, size * 0.46f + 32, -size * 0.27f)) { new Label(Look.Outlined(25, 5) with { AlignX = AlignX.Left }, $"x{quantity}") },
    };

    /// <summary>The player stands here; he has climbed so many rungs since he was last seen.</summary>
    public void ShowHilight(int climbed = 0)
    {
        _ground.Sprite = LobbyArt.Get("ladder/rung_here");
        _face.Show(Game.Me.Image ?? Game.DefaultImage);
        _Pic.Active = true;
        if (climbed <= 0)
            return;
        var y = _Pic.Y;
        _Pic.Y -= climbed * Height;
        _Pic.MoveTo(_Pic.X, y, 0.6f).With(Eases.OutBack).After(0.6f);
    }

    public void LockRank() => _Curtain.Active = true;
}
