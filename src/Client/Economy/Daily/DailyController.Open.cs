using Velmora.Engine;

namespace Velmora.Client;

public partial class DailyController
{
    /// <summary>Opens today's card game when one is waiting. False: there was nothing to show.</summary>
    public static bool DoOpen()
    {
        if (Scene.Find("CanvasGameShow") is not null)
            return true;
        if (!Waits || Templates.Make("Prefabs/CanvasGameShow") is not { } show)
            return false;
        Game.GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.BACKGROUND_BONUS);
        Scene.Add(show);
        Qel.ActivityCollector.SendUserActivity("daily_reward_complete");
        return true;
    }
}
