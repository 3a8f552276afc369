using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own turn: a third card, or none. The server hears the first press.</summary>
public sealed class UIPlayCmdPokdeng(TablePokdeng table) : CmdPanel
{
    /// <summary>The choice before the own turn lies in the same places.</summary>
    public static readonly Place Stay = Place.BottomRight(190, 58, 229, 11), Hit = Place.BottomRight(190, 58, 26, 11);

    protected override void Attached()
    {
        Node.Add(new Node("Stay", Stay) { new GoldButton("อยู่", Look.Blue, () => Send(table.SendStay), 29) });
        Node.Add(new Node("Hit", Hit) { new GoldButton("จั่ว", Look.Green, () => Send(table.SendHit), 29) });
    }

    public override void Offer() { }

    static void Send(Action send)
    {
        SoundManager.Click();
        send();
        Qel.FirebaseAT.LogEvent("pokdeng_game_player_action");
    }
}
