/*
 * Lists the seated players of the current table, filled anew from the table's model each time the
 * window is shown or SetData is called.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The window with everybody who plays at a table that has more players than places on the screen.</summary>
public sealed class UITablePlayers : Component
{
    readonly UIUIPlayer _list = new();

    public static Node Template()
    {
        var players = new UITablePlayers();
        return new Node("CanvasUIPlayer")
        {
            new Node("Window", Place.Centre(360, 570, 0, -10))
            {
                new WindowFrame("ผู้เล่น", titleWidth: 120, closes: true), new Node("Players", Place.Inset(24, 44, 24, 24)) { players._list }, players,
            },
        };
    }

    protected override void Shown() => SetData();

    public void SetData()
    {
        // Emptied first, or a second call would list everybody twice.
        _list.Clear();
        var players = Game.GetSceneGame<SceneGame>()?.Model?.GetPlayers() ?? [];
        // The index is the seat number, so free seats are skipped but still counted: [A, null, B]
        // gives seats 0 and 2.
        for (var seat = 0; seat < players.Length; seat++)
            if (players[seat] is { } player)
                _list.DoPlayerSit(seat, player);
    }
}
