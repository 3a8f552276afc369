using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Tests.Tour;

/// <summary>
/// The main road as a player takes it, in the real program's window. ./test plays it, since it needs a display that nobody
/// else uses; its pictures lie in artifacts/tour.
/// </summary>
public sealed class RoadTests
{
    const string Name = "somchai", Email = Name + "@velmora.test", Password = "Sabaidee1";
    const string Vibration = "CanvasSettings > Vibration > Switch";
    const int Rounds = 3;

    /// <summary>Set by ./test.</summary>
    internal static readonly string? Program = Environment.GetEnvironmentVariable("VELMORA_TOUR");

    [Fact]
    public void A_new_player_comes_plays_and_comes_back()
    {
        Assert.SkipWhen(Program is null, "./test plays the tour, on a display of its own");
        using var player = new Player(Program!, Path.Combine(Repository.Folder, "artifacts", "tour"));
        Register(player);
        ArriveInLobby(player, "lobby");
        SwitchVibration(player, "on", "off");
        var before = Chips(player);

        var seat = Sit(player);
        var played = 0;
        for (var games = 0; played < Rounds; games++)
        {
            if (games == 2 * Rounds)
                throw player.Lost("Game after game the player has no turn");
            if (PlayRound(player, seat, played + 1))
                played++;
        }
        Talk(player);
        Throw(player);
        var result = GoBack(player);
        ArriveInLobby(player, "lobby-after");
        var after = Chips(player);
        Assert.Equal(before + result, after);
        player.Close();

        player.Start();
        player.Press("LoginPlay > Play", "title-again");
        ArriveInLobby(player, "lobby-again");
        Assert.Equal(after, Chips(player));
        SwitchVibration(player, "off", "on");
        player.Close();
        Assert.Empty(player.Errors());
    }

    internal static void Register(Player player)
    {
        player.Start();
        player.Until("there is a bar for the content", () => player.Sees("SceneInit > Bar"));
        player.Photograph("start");
        player.Press("CanvasTermOfServiceDialog > Confirm", "terms");
        player.Press("CanvasSettingsLanguageFirstTime > ไทย", "language");
        player.Press("FirstPlay > signin_mail", "title");
        player.Press("LoginWithOTP > RegisterButton", "sign-in");

        player.Write("RegisterID > อีเมล", Email);
        player.Return();
        var code = player.Read("([A-Z0-9]{4}) is your code to register");
        player.Write("RegisterConfirm > รหัส OTP", code);
        player.Write("RegisterConfirm > รหัสผ่านใหม่", Password);
        player.Write("RegisterConfirm > ยืนยันรหัสผ่าน", Password);
        player.Photograph("registration");
        player.Return();
        player.Press("Registersuccessresult > GotoLoginButton", "registered");

        player.Press("LoginWithOTP > LoginPasswordButton");
        player.Write("LoginWithPassword > อีเมล", Email);
        player.Write("LoginWithPassword > รหัสผ่าน", Password);
        player.Press("LoginWithPassword > LoginButton", "password");
    }

    internal static void ArriveInLobby(Player player, string photograph)
    {
        player.Until("the lobby lies open", () =>
        {
            if (player.Scene != "Lobby")
                return false;
            CloseGreeting(player);
            return player.CanPress("NINEK > Choose");
        });
        player.Look();
        player.Photograph(photograph);
    }

    /// <summary>Presses something of the lobby as soon as nothing that greets the player there lies over it.</summary>
    internal static void PressInLobby(Player player, string what) => player.Until($"\"{what}\" can be pressed", () =>
    {
        CloseGreeting(player);
        return player.TryPress(what);
    });

    static void CloseGreeting(Player player)
    {
        const string close = "Window > Close";
        if (player.CanPress(close))
            player.Press(close, "greeting");
    }

    internal static long Chips(Player player)
    {
        var chips = -1L;
        player.Until("the lobby shows what the server has", () =>
            long.TryParse(player.Text("HUD > Chip"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out chips) && chips == player.Balance("g2:" + Email));
        return chips;
    }

    static void SwitchVibration(Player player, string from, string to)
    {
        PressInLobby(player, "HUD > settings");
        player.Until($"vibration is {from}", () => player.Text(Vibration) == from);
        player.Press(Vibration, "settings-" + from);
        player.Until($"vibration is {to}", () => player.Text(Vibration) == to);
        player.Press("CanvasSettings > Close");
    }

    // ---- at the table

    static readonly string[] Seats = [.. Enumerable.Range(1, 9).Select(static seat => $"Seats > Slot{seat}")];

    static string Sit(Player player)
    {
        PressInLobby(player, "NINEK > Choose");
        player.Press("CanvasSelectRoom > Basic", "kinds-of-rooms");
        player.Press("CanvasRoom > 500", "stakes");
        player.Until("there are tables", () => player.Sees("CanvasRoom > 101"));
        // not too many, for the rounds take long, and not too few, or the seats are taken at once
        player.Press(new[] { 5, 6, 4, 7, 8, 3, 2, 1 }.Select(static seated => $"CanvasRoom > {seated}/9").First(player.Sees), "tables");
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Seats > Free"));
        player.Look();
        player.Photograph("table");
        player.Until("the player sits", () =>
        {
            // Somebody else may have been faster.
            player.Press("Seats > Free");
            player.Press("CanvasChipIn > Plus");
            player.Press("CanvasChipIn > OK", "buy-in");
            return player.Comes(() => player.Sees($"Seats > {Name}"), 5);
        });
        return Seats.First(seat => player.Text(seat) == Name);
    }

    /// <summary>
    /// Waits for cards, calls or checks whenever it is the player's turn, and raises once in the first round. False if there was
    /// no turn.
    /// </summary>
    static bool PlayRound(Player player, string seat, int round)
    {
        var raised = round > 1;
        // Who sat down in the middle of a game waits for the next one; his status says so.
        player.Until($"round {round}: cards are dealt", () => player.Sees("Table > CardDeal") && !player.Sees($"{seat} > Status"), 90);
        player.Photograph($"round{round}-deal");
        var turns = 0;
        player.Until($"round {round}: the cards are open", () =>
        {
            if (player.CanPress("CanvasPlayCmd > Fold"))
            {
                if (turns == 0)
                {
                    player.Look();
                    player.Photograph($"round{round}-turn");
                }
                if (!raised)
                    raised = Raise(player);
                else if (player.TryPress("CanvasPlayCmd > Check") || player.TryPress("CanvasPlayCmd > Call"))
                    player.Until("the turn is over", () => !player.Sees("CanvasPlayCmd > Fold"));
                turns++;
            }
            return player.Count("Seats > Score") + player.Count("Seats > ScoreEffect") > 1;
        }, 120);
        player.Look();
        player.Photograph($"round{round}-showdown");
        player.Until($"round {round}: somebody is paid", () => player.Sees("Seats > Winner"));
        player.Look();
        player.Photograph($"round{round}-payout");
        return turns > 0;
    }

    static bool Raise(Player player)
    {
        if (!player.TryPress("CanvasPlayCmd > Raise") || !player.Comes(() => player.TryPress("UIRaise > Plus"), 3))
            return false;
        player.Look();
        player.Photograph("raise");
        if (!player.TryPress("CanvasPlayCmd > Raise"))
            return false;
        player.Until("the turn is over", () => !player.Sees("CanvasPlayCmd > Fold"));
        return true;
    }

    static void Talk(Player player)
    {
        player.Press("Buttons > Chat");
        player.Press("CanvasChat > Input");
        player.Type("sawasdee!");
        player.Return();
        player.Until("the line stands beside the player", () => player.Sees("ChatBubble > sawasdee!"));
        player.Photograph("chat");
        player.Press("CanvasChat > Close");
    }

    static void Throw(Player player)
    {
        player.Until("something flies to a neighbour", () =>
        {
            // A neighbour may leave in this moment. The computer players don't throw this one.
            if (!player.TryPress(Seats.First(seat => player.Text(seat) is not ("" or Name))) || !player.Comes(() => player.CanPress("CanvasPlayerInfo > Emote20"), 5))
                return false;
            player.Press("CanvasPlayerInfo > Emote20", "player");
            return player.Comes(() => player.Sees("Emote20 > Hit"), 5);
        });
        player.Until("it hits", () => !player.Sees("Emote20 > Fly"));
        player.Photograph("emote");
    }

    static long GoBack(Player player)
    {
        player.Until("the player has stood up", () =>
        {
            // In the middle of a game a dialog asks first.
            if (!player.TryPress("CanvasDialog > OK"))
                player.TryPress("HUD > BtnStand");
            return player.Sees("HUD > BtnChangeRoom");
        });
        return Leave(player);
    }

    /// <summary>Gives the result that the lobby tells.</summary>
    internal static long Leave(Player player)
    {
        player.Press("Buttons > Menu", "leaving");
        player.Press("CanvasOptions > Lobby", "menu");
        player.Until("the lobby tells how it went", () => player.Sees("CanvasResult > TextChip"));
        var result = Regex.Match(player.Text("CanvasResult > TextChip"), @"[-+][\d,]+").Value;
        player.Press("CanvasResult > OK", "result");
        return long.Parse(result, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }
}
