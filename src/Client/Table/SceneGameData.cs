namespace Velmora.Client;

/// <summary>Who sits where in the room that was entered; the table scene takes it when it starts.</summary>
public static class SceneGameData
{
    public static Dictionary<int, GamePlayer.GamePlayerData> TablePlayer { get; set; } = [];

    public static void Forget() => TablePlayer = [];
}
