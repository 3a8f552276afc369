using System.Text.RegularExpressions;
using SDL;
using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;
using static SDL.SDL3;
using Clock = Velmora.Engine.Clock;
using WebRequest = Velmora.Client.WebRequest;

namespace Velmora.Tests;

/// <summary>
/// The main road as a player takes it: the whole game in a real window, a server of its own behind it, touches and keys from
/// the system. Its pictures lie in artifacts/tour.
/// </summary>
public sealed class RoadTests : ScreenTest, IAsyncLifetime
{
    const string Email = "somchai@velmora.test", Password = "Sabaidee1";
    const double Patience = 60;

    static readonly string Pictures = Path.Combine(Root(AppContext.BaseDirectory), "artifacts", "tour");

    readonly string _folder = Directory.CreateTempSubdirectory("velmora-tour").FullName;
    readonly List<string> _mail = [];
    readonly HttpClient _http = new();
    GameServer _server = null!;
    string _step = "";
    int _number;

    static string Root(string folder) => File.Exists(Path.Combine(folder, "Velmora.slnx")) ? folder : Root(Path.GetDirectoryName(folder)!);

    public async ValueTask InitializeAsync()
    {
        _server = new(new() { Ports = [0], WebPort = 0, Folder = _folder }, line =>
        {
            lock (_mail)
                _mail.Add(line);
        });
        await _server.Start();
        Game.ServerSelect = 0;
        Game.SetServerConfig(0, new("127.0.0.1", _server.Ports[0], "local"));
        Packet.NewConnection = static () => new PacketConnection();
        WebRequest.Send = (message, end) =>
        {
            message.RequestUri = new UriBuilder(message.RequestUri!) { Port = _server.WebPort }.Uri;
            return _http.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, end);
        };
        Scenes.Define();
        Directory.CreateDirectory(Pictures);
        if (Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            SDL_SetHint("SDL_VIDEO_DRIVER", "dummy");
    }

    public async ValueTask DisposeAsync()
    {
        Main.Quit();
        Game.ServerSelect = 1;
        LangDB.SelectLangCode(LangCode.TH);
        Dispose();
        await _server.DisposeAsync();
        _http.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_new_player_registers_and_comes_back_with_one_press()
    {
        Play(FirstTime());
        Preferences.Reload();
        Play(Again());
        Assert.Equal(1_000_000, Game.Me.Chip);
    }

    IEnumerable<Wait> FirstTime()
    {
        yield return Press("CanvasTermOfServiceDialog", "Confirm");
        yield return Press("CanvasSettingsLanguageFirstTime", "ไทย");
        yield return Press("FirstPlay", "signin_mail");
        yield return Press("LoginWithOTP", "RegisterButton");

        yield return Write("RegisterID", Email);
        string code = "";
        yield return Wait.Until(() =>
        {
            lock (_mail)
                code = _mail.Select(static line => Regex.Match(line, "([A-Z0-9]{4}) is your code to register")).LastOrDefault(static m => m.Success)?.Groups[1].Value ?? "";
            return code != "";
        });
        yield return Write("RegisterConfirm", code, Password, Password);
        yield return Press("Registersuccessresult", "GotoLoginButton");
        yield return Press("LoginWithOTP", "LoginPasswordButton");
        yield return Write("LoginWithPassword", Email, Password);
        yield return Arrive();
    }

    IEnumerable<Wait> Again()
    {
        yield return Press("LoginPlay", "Play");
        yield return Arrive();
    }

    Routine Arrive()
    {
        return Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            _step = "the lobby";
            yield return Wait.Until(static () => Scene.Name == "Lobby" && Game.GetUser() is not null);
            yield return Wait.Seconds(1);
            yield return Photograph("lobby");
            WindowLoop.Quit();
        }
    }

    /// <summary>One run of the program, from its start until it is closed.</summary>
    void Play(IEnumerable<Wait> road)
    {
        Scene.Clear();
        Scene.Load("Init");
        Loop.End();
        Main.Start();
        Routine.Start(road);
        var end = Clock.Now + Patience;
        var late = false;
        WindowLoop.Run(new("Velmora's tour") { DrawWith = DrawWith.Memory }, () =>
        {
            late = Clock.Now > end;
            if (late)
                WindowLoop.Quit();
        });
        Main.Quit();
        Assert.False(late, $"The way ends before {_step}");
    }

    Routine Press(string screen, string button)
    {
        return Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            _step = $"{screen}/{button}";
            yield return Wait.Until(() => Scene.Find(screen)?.FindBelow(button) is { Shown: true });
            yield return Wait.Seconds(0.5f);
            yield return Photograph(screen);
            var node = Scene.Find(screen)!.FindBelow(button)!;
            var at = node.ToScreen(new(node.Box.MidX, -node.Box.MidY)) / Screen.Size;
            Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, at.X + 0.5f, 0.5f - at.Y);
            yield return Wait.Seconds(0.1f);
            Touch(SDL_EventType.SDL_EVENT_FINGER_UP, at.X + 0.5f, 0.5f - at.Y);
        }
    }

    /// <summary>Fills a page by keyboard alone; Return in the last field sends it.</summary>
    Routine Write(string page, params string[] texts)
    {
        return Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            _step = page;
            yield return Wait.Until(() => Scene.Find(page)?.FindBelow("Window") is { Shown: true });
            yield return Wait.Seconds(0.5f);
            foreach (var text in texts)
            {
                Strike(SDL_Keycode.SDLK_TAB);
                yield return Wait.Seconds(0.1f);
                Input.TextTyped(text);
                yield return Wait.Seconds(0.1f);
            }
            yield return Photograph(page);
            Strike(SDL_Keycode.SDLK_RETURN);
        }
    }

    Routine Photograph(string what)
    {
        return Routine.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            var file = Path.Combine(Pictures, $"{++_number:00}-{what}.png");
            File.Delete(file);
            WindowLoop.Window!.Screenshot(file);
            yield return Wait.Until(() => File.Exists(file));
        }
    }

    static void Touch(SDL_EventType type, float x, float y) =>
        Push(new() { tfinger = new() { type = type, fingerID = (SDL_FingerID)1, x = x, y = y } });

    static void Strike(SDL_Keycode key) => Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, down = true } });

    static unsafe void Push(SDL_Event e) => SDL_PushEvent(&e);
}
