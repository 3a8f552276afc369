using Velmora.Client;

namespace Velmora.Trials;

/// <summary>The talk of a whole table or arena, for pictures that show whose words are covered.</summary>
public static class Talk
{
    /// <summary>So long after the first word all bubbles stand at their places, and none has gone.</summary>
    public const float AllSaid = 3;

    static readonly string[] Lines = ["ขอให้โชคดีกันทุกคนนะจ๊ะ รอบนี้ใครชนะเลี้ยงข้าวด้วย", "รอบนี้มาแน่นอน", "5555", "ใจเย็นๆ นะ ค่อยๆ เล่น"];

    /// <summary>All who sit at a table.</summary>
    public static void EverybodySpeaks(this SceneGame table) => table.EverybodySpeaks(table.Model!.GetPlayers().OfType<GamePlayer.GamePlayerData>().Select(static p => p.UserID));

    /// <summary>One after the other: in the order of the seats, each bubble meets its neighbour's.</summary>
    public static void EverybodySpeaks(this PlayScene scene, IEnumerable<int> users)
    {
        const float each = 0.15f;
        foreach (var (i, user) in users.Index())
            scene.After(i * each, () => scene.ChatText(user, $"{user}", 1, Lines[i % Lines.Length], UIChat.ChatType.NORMAL));
    }
}
