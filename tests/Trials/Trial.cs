using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>A small scene that shows a widget or a screen with sample data.</summary>
/// <param name="Name">Subject and state, like "dialog/long text".</param>
/// <param name="Build">Opens it. The screen is empty before.</param>
/// <param name="Seconds">How long it runs before its picture is taken.</param>
public sealed record Trial(string Name, Action Build, float Seconds = 1)
{
    /// <summary>For a scene that is one root.</summary>
    public Trial(string name, Func<Node> build, float seconds = 1) : this(name, () => { Scene.Add(build()); }, seconds) { }

    /// <summary>All of them, in the order in which ./look lists them.</summary>
    public static IReadOnlyList<Trial> All { get; } =
    [
        .. ToolkitTrials.All,
        .. StartTrials.All,
        .. LoginTrials.All,
        .. LobbyTrials.All,
        .. SocialTrials.All,
        .. EconomyTrials.All,
        .. ProfileTrials.All,
        .. OfferTrials.All,
        .. TournamentTrials.All,
        .. DailyTrials.All,
        .. SettingsTrials.All,
        .. AroundTrials.All,
        .. Sheets.All,
        .. MotionTrials.All,
        .. ArenaTrials.All,
        .. BoxingTrials.All,
        .. SoundTrials.All,
        .. TableTrials.All,
        .. KangTrials.All,
        .. PokdengTrials.All,
        .. PanelTrials.All,
        .. DiceTrials.All,
    ];

    public static Trial Named(string name) => All.Single(trial => trial.Name == name);

    /// <summary>Opens it on an empty screen. What another one has left would be seen here, too: a race with its clock and its rules, the result of its games.</summary>
    public void Begin()
    {
        Scene.Clear();
        Game.LeaveTournament();
        Tournament.Forget();
        Game.ClearResult();
        Game.DefaultImage ??= Resources.Sprite("UI/Facebook/user100x100");
        Build();
    }

    /// <summary>And lets it run.</summary>
    public void Open()
    {
        Begin();
        Loop.Pass(Seconds);
    }
}
