using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own turn: a third card, or none. The server hears the first press.</summary>
public sealed class UIPlayCmdPokdeng : CmdPanel
{
    /// <summary>The choice before the own turn lies in the same places.</summary>
    public static readonly Place Stay = Place.BottomRight(190, 58, 229, 11), Hit = Place.BottomRight(190, 58, 26, 11);

    protected override void Attached()
    {
        Node.Add(new Node("Stay", Stay) { new GoldButton("อยู่", Look.Blue, () => Send(static table => table.SendStay()), 29) });
        Node.Add(new Node("Hit", Hit) { new GoldButton("จั่ว", Look.Green, () => Send(static table => table.SendHit()), 29) });
    }

    public override void Offer() { }

    static void Send(Action<TablePokdeng> send)
    {
        SoundManager.Click();
        if (Game.GetSceneGame<SceneGamePokdeng>()?.Model is { } table)
            send(table);
        Qel.FirebaseAT.LogEvent("pokdeng_game_player_action");
    }
}
