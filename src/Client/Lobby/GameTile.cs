using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A game of the lobby: its emblem, its name and how many play it. It leads to the choice of a room. While that is locked
/// for a beginner, the same touch goes through to the button below, which finds a seat at once.
/// </summary>
public sealed class GameTile : Component, IUpdateLanguage
{
    static readonly Surface Light = new() { Body = SKColors.Transparent, Radius = 24, Glow = new SKColor(0xff, 0xd7, 0x5e, 150) };

    readonly Game.PlayGame _game;
    readonly string _title;
    readonly Node _face = new("Face");
    readonly Panel _light = new(null);
    int? _players;

    public GameTile(Game.PlayGame game, string title, Action<Game.PlayGame> choose, Action<Game.PlayGame> join)
    {
        (_game, _title) = (game, title);
        Choose = new(() => choose(game));
        Join = new(() => join(game));
    }

    /// <summary>To the rooms of the game; for players of some experience only.</summary>
    public Button Choose { get; }

    /// <summary>To any free seat.</summary>
    public Button Join { get; }

    public Label Players { get; } = new(Look.Text(14, 600, Look.Amount));

    bool Large => _game == Game.PlayGame.NINEK;

    protected override void Attached()
    {
        var strip = Large ? 62 : 58;
        var ground = _game switch
        {
            Game.PlayGame.NINEK => "large",
            Game.PlayGame.POKDENG or Game.PlayGame.CHICKEN => "red",
            Game.PlayGame.HILO => "blue",
            Game.PlayGame.BOXING => "green",
            _ => "violet",
        };
        _face.Add(_light);
        _face.Add(new Node("Shadow") { new Panel(new Surface { Body = Look.Dark, Radius = 24, Shadow = 5 }) });
        _face.Add(new Node("Ground") { new Picture(LobbyArt.Get("tile/" + ground)) });
        _face.Add(Emblem(strip));
        _face.Add(new Node("Title", Place.BottomBar(34, strip - 37, 10)) { new Label(Look.Text(23, 800)), new DetectTextLang(_title) });
        var count = new Node("Players", Place.Bottom(150, 22, 6, 5)) { Players, new Node("Dot", Place.Left(8, 8, -4)) { new Panel(new Surface { Body = new SKColor(0x5f, 0xe0, 0x7a), Radius = -0.5f }) } };
        _face.Add(count);
        Node.Add(_face);

        Node.Add(new Node("Join") { Join });
        Node.Add(new Node("Choose") { Choose });
        Join.LookChanged += Follow;
        Choose.LookChanged += Follow;
    }

    /// <summary>How many play; a dash where nobody counts.</summary>
    public void ShowPlayers(int? players)
    {
        _players = players;
        OnUpdateLanguage();
    }

    public void OnUpdateLanguage()
    {
        LangDB.Setup(Players);
        Players.Text = string.Format(LangDB._T("ผู้เล่น {0} คน"), _players is { } n ? $"{n:n0}" : "-");
        // The dot stands beside the text, however long that is.
        Players.Node.Resize(new(Players.TextWidth + 22, Players.Node.Size.Y));
    }

    void Follow(Button button)
    {
        if (button == Choose)
            Choose.Node.Touchable = Choose.Enabled;
        _light.Material = button.Hovered && !button.Held ? Light : null;
        _face.Scale = new Vector2(button.Held ? 0.97f : button.Hovered ? 1.015f : 1);
    }

    /// <summary>The game's emblem for other places, at rest, to fill a node of 220 x 160 or its like.</summary>
    public static Node Cover(Game.PlayGame game)
    {
        string[] layers = game switch
        {
            Game.PlayGame.NINEK => [],
            Game.PlayGame.HILO => ["hilo_tray", "hilo_dome"],
            Game.PlayGame.CHICKEN => ["chicken_ground", "chicken_blue", "chicken_red", "chicken_air"],
            Game.PlayGame.BOXING => ["boxing_ground", "boxing_blue", "boxing_red", "boxing_air"],
            _ => [game.ToString().ToLowerInvariant()],
        };
        var cover = new Node("Emblem");
        foreach (var layer in layers)
            cover.Add(new Node(layer) { new Picture(LobbyArt.Ready ? LobbyArt.Get("game/" + layer) : null) });
        if (game == Game.PlayGame.NINEK)
            cover.Add(new Node("Cards") { Scale = new(0.68f) }.Holding(UISelectRoom.Fan([32, 45, 50])));
        return cover;
    }

    /// <summary>What tells the game apart, with a little life in it.</summary>
    Node Emblem(float strip)
    {
        Node Part(string name, params Component[] life)
        {
            var part = new Node(name) { new Picture(LobbyArt.Get("game/" + name)) };
            foreach (var one in life)
                part.Add(one);
            return part;
        }
        var size = Large ? new Vector2(290, 390) : new Vector2(220, 160);
        var emblem = new Node("Emblem", Place.Bottom(size.X, size.Y, y: strip));
        Node[] parts = _game switch
        {
            Game.PlayGame.NINEK => [Part("ninek"), Part("ninek_blink", new Blinking())],
            Game.PlayGame.POKDENG => [Part("pokdeng", Life.Float(2.5f, 3.7f))],
            Game.PlayGame.KANG => [Part("kang", new Life(static (node, t) => node.Rotation = 2.5f * MathF.Sin(t * 1.3f)))],
            Game.PlayGame.TAOPUPLA => [Part("taopupla", Life.Float(2.5f, 3.1f, 0.4f))],
            // The dome is lifted, as if somebody wanted to look.
            Game.PlayGame.HILO => [Part("hilo_tray"), Part("hilo_dome", new Life(static (node, t) => (node.Y, node.Rotation) = (14 * Life.Pulse(t, 6.1f, 1.5f), -4 * Life.Pulse(t, 6.1f, 1.5f))))],
            Game.PlayGame.CHICKEN =>
            [
                Part("chicken_ground"),
                Part("chicken_blue", new Life(static (node, t) => (node.X, node.Y) = (7 * Life.Pulse(t, 4.3f, 0.5f), 3 * Life.Pulse(t, 2.15f, 0.4f)))),
                Part("chicken_red", new Life(static (node, t) => (node.X, node.Y) = (-7 * Life.Pulse(t + 0.15f, 4.3f, 0.5f), 3 * Life.Pulse(t + 1, 2.15f, 0.4f)))),
                Part("chicken_air", Life.Float(3, 2.6f)),
            ],
            Game.PlayGame.BOXING =>
            [
                Part("boxing_ground"),
                Part("boxing_blue", new Life(static (node, t) => node.X = -9 * Life.Pulse(t, 3.7f, 0.7f))),
                Part("boxing_red", new Life(static (node, t) => node.X = 9 * Life.Pulse(t, 3.7f, 0.7f))),
                Part("boxing_air", new Life(static (node, t) => node.Opacity = 0.55f + 0.45f * MathF.Sin(t * 2.4f))),
            ],
            _ => [],
        };
        foreach (var part in parts)
            emblem.Add(part);
        return emblem;
    }
}
