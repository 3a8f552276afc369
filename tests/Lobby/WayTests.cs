/*
 * Lets the server send a player from the lobby into a room through EnterRoom, and checks both the
 * way to the table and the way out when its pictures cannot be had.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>From the lobby to a table and back.</summary>
public class WayTests : LobbyTest
{
    [Fact]
    public void The_room_entry_leads_to_the_table_and_what_came_with_it_is_not_lost()
    {
        Scene.Define("Game", () => new Node("Canvas") { new SceneGameNineK() });
        EnterLobby();
        EnterRoom(Game.PlayGame.NINEK);
        // The cost comes right behind the entry, before any time has passed for the table to load,
        // so the room must keep it until then.
        Line.Say(Packet.PacketId.SC_GAME_TONG_UPDATE, w => w.WriteInt32(777));
        Loop.Pass(1);
        Assert.Equal("Game", Scene.Name);
        Assert.Equal(777, Game.GetRoom()!.Data.Cost);
        Assert.Equal(7, Preferences.GetInt("tutorial"));

        EnterLobby();
        Assert.Equal("Lobby", Scene.Name);
        Assert.Null(Game.GetSceneGame());
    }

    [Fact]
    public void A_table_that_can_not_be_had_is_left_again()
    {
        EnterLobby();
        Bundles.Missing.Add("game_kang");
        EnterRoom(Game.PlayGame.KANG);
        Loop.Pass(0.5);
        Bundles.Missing.Clear();
        Assert.Equal("การรับข้อมูลล้มเหลว", DialogText);
        // Emptying the record leaves only what OK sends, a message without a body.
        Sent();
        Press("OK");
        Assert.Equal("17:", Sent());
    }

    void EnterRoom(Game.PlayGame game) => Line.Say(Packet.PacketId.SC_USER_ENTER_ROOM, w =>
    {
        w.WriteUInt32(100);
        w.WriteUInt64(1000);
        w.WriteUInt64(10_000);
        w.WriteUInt8(9);
        w.WriteUInt8(2);
        w.WriteUInt8(0);
        w.WriteUInt8((int)game + 1);
        w.WriteUInt8(1);
    });
}
