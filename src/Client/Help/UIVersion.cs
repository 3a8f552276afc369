using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The version of the game, with a word beside it when the server has announced a newer one. A touch leads to the store.</summary>
public sealed class UIVersion : Component
{
    readonly Node _NoticeNewVersion = new("New", Place.TopRight(150, 26, 0, -28))
    {
        new Panel(new Surface { Body = Look.Red, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f }),
        new Node("Text", Place.Inset(8, 0, 8, 1)) { new Label(Look.Text(14, 700)), new DetectTextLang("มีเวอร์ชันใหม่") },
    };

    protected override void Attached()
    {
        Node.Add(new Label(Look.Outlined(13, 3, Look.Quieter) with { AlignX = AlignX.Right, Weight = 600 }));
        Node.Add(new DetectTextLang("เวอร์ชัน {0}", Game.BundleVersion));
        Node.Add(new Button(UpdateLink));
        Node.Add(_NoticeNewVersion);
    }

    protected override void Started() => _NoticeNewVersion.Active = Check();

    public static void UpdateLink() => Game.DoUpdateLink();

    /// <summary>Notes whether the server has announced a newer version, for everything that asks for "IsLatestVersion".</summary>
    public static bool Check()
    {
        if (!Preferences.Has("new_version"))
            return false;
        var old = IsNewer(Preferences.GetString("new_version"), Game.BundleVersion);
        Preferences.Set("IsLatestVersion", old ? 0 : 1);
        return old;
    }

    /// <summary>Place by place; missing ones count as 0. A text that is no version is not newer than anything.</summary>
    public static bool IsNewer(string announced, string own)
    {
        if (Places(announced) is not { } a || Places(own) is not { } b)
            return false;
        for (var i = 0; i < Math.Max(a.Length, b.Length); i++)
            if (a.ElementAtOrDefault(i) != b.ElementAtOrDefault(i))
                return a.ElementAtOrDefault(i) > b.ElementAtOrDefault(i);
        return false;
    }

    static int[]? Places(string version)
    {
        var places = version.Trim().Split('.').Select(static p => int.TryParse(p, out var number) && number >= 0 ? number : -1).ToArray();
        return places.Contains(-1) ? null : places;
    }
}
