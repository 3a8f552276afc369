using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What runs in every frame, whatever scene is open: the line to the server first, then keys for developers.</summary>
public static class Main
{
    static bool _Runs;

    public static event Action? Quitting;

    public static void Start()
    {
        if (_Runs)
            return;
        _Runs = true;
        Game.LoadDefaultImages();
        Loop.Driver += Update;
    }

    /// <summary>Shows a picture of a content bundle, now or when it has arrived.</summary>
    public static void GetImage(Picture picture, string bundle, string asset)
    {
        picture.Sprite = Here();
        if (picture.Sprite is null)
            Game._BundleLoader?.Load<Sprite>(bundle, asset, found =>
            {
                if (!picture.Gone)
                    picture.Sprite = found;
            });

        Sprite? Here()
        {
            try
            {
                return Game._BundleLoader?.Load<Sprite>(bundle, asset);
            }
            catch (Qel.QelException)
            {
                return null;   // the bundle is still to come
            }
        }
    }

    /// <summary>The program ends: hang up.</summary>
    public static void Quit()
    {
        if (_Runs)
            Loop.Driver -= Update;
        _Runs = false;
        GameNetwork.ClearRemote();
    }

    static void Update()
    {
        GameNetwork.ProcessNetworkEvents();
        if (Input.Focus is null && Settings.Get("developer", 0) == 1)
            DeveloperKeys();
    }

    /// <summary>They wipe the settings and fake messages: nobody has them without a line in settings.json.</summary>
    static void DeveloperKeys()
    {
        if (Input.Pressed(Key.Delete))
        {
            Preferences.DeleteAll();
            Quitting?.Invoke();
        }
        var remote = GameNetwork.GetRemote();
        if (Pressed(Key.W))
            remote?.Packet.SendVIPLevelUpByDev();
        if (Pressed(Key.E))
            remote?.DoTableStand(8);
        if (Pressed(Key.X))
            remote?.Packet.SendPlayerChip(2, 1);
        if (Pressed(Key.D) && Scene.Name == "Game")
            remote?.Packet.SendUserFreeChip();
        if (Pressed(Key.A))
            Game.GetSoundManager().playTalkClip(SoundManager.PlayerTalkType.TALK_P_MALE_FOLD_1, 15, 0);
        if (Pressed(Key.S))
            Game.GetSoundManager().playTalkClip(SoundManager.PlayerTalkType.TALK_P_MALE_FOLD_1, 15, 1);
        if (Pressed(Key.Y))
            UITourInfo.Reset();
        if (Scene.Find<ITableTricks>() is { } table)
            foreach (var key in new[] { Key.Q, Key.Z, Key.C, Key.V, Key.B, Key.N, Key.M })
                if (Pressed(key))
                    table.Play(key);
    }

    static bool Pressed(Key key) => Input.Pressed(key, KeyModifiers.LeftControl | KeyModifiers.LeftAlt);
}

/// <summary>A table view that can show its effects on demand: payout, emote flight, score effects.</summary>
public interface ITableTricks
{
    void Play(Key key);
}
