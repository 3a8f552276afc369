/*
 * Brings up the windows and screens around the game without any outside server. Each trial calls
 * one of the helpers below, which builds the scene, feeds it and lets the loop run until there is
 * something to see; some then press on. News and notices get their content through
 * WebRequest.Send, which Serve replaces, so Serve has to come before their Setup.
 */
using System.Text;
using Velmora.Client;
using Velmora.Client.Qel;
using Velmora.Desktop;
using Velmora.Engine;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Trials;

/// <summary>What lies around the game: other sign-ins, the film in place of ads, news and notices, consoles.</summary>
static class AroundTrials
{
    /// <summary>
    /// The film is one trial for each listed moment, named after it, such as "film/00.8", and it
    /// starts from the beginning every time.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("sign in/Facebook", () => SignIn("facebook", "Facebook")),
        new("sign in/LINE refuses", () =>
        {
            SignIn("line", "LINE");
            Scene.Find("Name")!.GetBelow<WritingField>()!.Text = "ภูผา";
            Press("OK");
            Loop.Pass(0.2);
        }),
        .. new[] { 0.8f, 1.6f, 3.2f, 5.6f, 6.9f, 7.7f, 9f, 10.2f, 13f, 15.6f }.Select(at => new Trial($"film/{at:00.0}", Film, at)),
        new("news/first", News),
        new("news/last", () => { News(); Press("2"); Loop.Pass(1.2); }),
        new("notice/pages", () => Notice("default")),
        new("notice/carousel", () => Notice("slider")),
        new("console/log", () => Console()),
        new("console/stack", () => { Console(); Scene.Find("Lines")!.Children[2].Get<Button>()!.Click(); }),
        new("console/small", () => { Console(); Scene.Find<LogController>()!.DoMinimize(); Scene.Find<LogController>()!.DoMinimize(); }),
        new("console/filter", () => { Console(); Scene.Find<LogController>()!.DoOption(); }),
        new("console/admin", () =>
        {
            LoginTrials.Title();
            Scene.Add(BenchMark.Template());
            AdminCommand.AddAdminServerSelect();
        }, 1.6f),
    ];

    /// <summary>
    /// The callback drops the result, so the trial ends at the window and no sign-in follows.
    /// </summary>
    static void SignIn(string service, string name)
    {
        Scene.Add(TitleScenery.Make());
        SignInWindow.Open(service, name, "http://127.0.0.1/", static _ => { });
    }

    static void Film()
    {
        Game._BundleLoader = new LocalBundles();
        // The namespace is needed: in this class the plain name Film means the method. The same
        // holds for News and Notice below.
        Desktop.Film.Play(rewarded: true, static () => { }, static () => { });
    }

    static void News()
    {
        Lobby();
        Serve("news");
        // The news are held statically, so what an earlier trial has loaded is cleared before the
        // new address is set.
        Client.Qel.News.Clear();
        Client.Qel.News.Setup("http://127.0.0.1/news-beta.json");
        // Loading goes on beside the loop; opened before this, the news might have nothing to
        // show.
        Offline.Until(static () => Client.Qel.News.IsReady);
        Scene.Find<SceneLobby>()!.OpenNews();
        Loop.Pass(0.3);
    }

    static void Notice(string style)
    {
        Lobby();
        // These lines go in front of the YAML file. Each ends with a line break, so the file's own
        // first line stays whole.
        Serve("news", $"style: {style}\n" + "window: [{button: {anchor: top-right, x: -150, y: -80, width: 46, height: 46, image: cross.png, action: [close]}}]\n");
        Client.Qel.Notice.Clear();
        Client.Qel.Notice.Setup("http://127.0.0.1/notice.json");
        Client.Qel.Notice.Show();
        // Here the wait follows Show, other than with the news, as it is the showing itself that
        // has to get ready.
        Offline.Until(static () => Client.Qel.Notice.IsShowReady);
        Loop.Pass(0.6);
    }

    static void Console()
    {
        Lobby();
        LogManager.Setup();
        Log.ToTerminal = false;
        LogController.Open();
        // Switched on before the entries are written, and opened only after them, so the list is
        // filled when it appears.
        Scene.Find<LogController>()!.DoEnabled(true);
        Log.Info("Firebase init success");
        Log.Warning("No picture lies at http://127.0.0.1:12080/pictures/text.png");
        // The exception is made but not thrown, so it brings a type and a message and no stack
        // trace of its own.
        Log.Error("The settings can't be stored", new IOException("No space left on device"));
        Log.Info("deeplink_result key=[token] value=[***]");
        Scene.Find<LogController>()!.DoOpen();
        Loop.Pass(0.2);
    }

    static void Lobby()
    {
        LobbyTrials.Lobby();
        Loop.Pass(0.3);
    }

    /// <summary>The files of a folder of the content, as the maker's server would send them.</summary>
    static void Serve(string folder, string more = "") => WebRequest.Send = (message, _) =>
    {
        // Only the last part of the address counts, so folders and queries in it make no
        // difference.
        var name = message.RequestUri!.Segments[^1];
        var file = Path.Combine(AppContext.BaseDirectory, folder, name);
        // Any .json gets the same short answer, whether such a file exists or not. A .yaml is read
        // from the folder with the extra lines before it. Anything else, such as cross.png, comes
        // from the folder or else from the icons, and throws if it is in neither.
        var bytes = name.EndsWith(".json") ? """{ "android": "http://127.0.0.1" }"""u8.ToArray()
            : name.EndsWith(".yaml") ? Encoding.UTF8.GetBytes(more + File.ReadAllText(file))
            : File.ReadAllBytes(File.Exists(file) ? file : Path.Combine(Resources.Folder, "UI", "icon", name));
        return Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent(bytes) });
    };

    static void Press(string name)
    {
        // The button may lie below the named node. A wrong name fails here at once, and the short
        // pass lets the click take effect.
        Scene.Find(name)!.GetBelow<Button>()!.Click();
        Loop.Pass(0.2);
    }
}
