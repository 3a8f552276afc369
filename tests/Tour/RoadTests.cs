using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Tests.Tour;

/// <summary>The main road, from the first start to the second, as a newcomer takes it.</summary>
public sealed class RoadTests
{
    const string Name = "somchai", Password = "Sabaidee1";
    const string Vibration = "CanvasSettings > Vibration > Switch";
    const int Rounds = 3;

    /// <summary>The computer players stay in, so that every game ends with open cards.</summary>
    static readonly string Games = string.Concat(Enumerable.Repeat(string.Concat(Enumerable.Range(0, 36).Select(static i => $"{i % 9} call\n")) + "\n", 30));

    [Fact]
    public void A_new_player_comes_plays_and_comes_back()
    {
        using var player = new Player("road", Games) { Email = Name + "@velmora.test" };
        Register(player);
        player.ArriveInLobby("lobby");
        SwitchVibration(player, "on", "off");
        var before = player.Chips();

        var seat = Sit(player);
        var played = 0;
        for (var games = 0; played < Rounds; games++)
        {
            if (games == 5 * Rounds)
                throw player.Lost("Game after game the player has no turn");
            if (PlayRound(player, seat, played + 1))
                played++;
        }
        Talk(player);
        Throw(player);
        player.StandUp();
        var after = player.GoHome(before);

        player.Start();
        player.Press("LoginPlay > Play", "title-again");
        player.ArriveInLobby("lobby-again");
        // The game that he left may have been under way still when the server ended: then he has his bets back.
        Assert.InRange(player.Chips(), after, after + 20_000);
        SwitchVibration(player, "off", "on");
        player.Close();
    }

    static void Register(Player player)
    {
        player.Start();
        // On a busy machine the bar may have come and gone between two looks.
        player.Until("there is a bar for the content", () => player.Sees("SceneInit > Bar") || player.CanPress("CanvasTermOfServiceDialog > Confirm"));
        player.Photograph("start");
        player.Press("CanvasTermOfServiceDialog > Confirm", "terms");
        player.Press("CanvasSettingsLanguageFirstTime > ไทย", "language");
        player.Press("FirstPlay > signin_mail", "title");
        player.Press("LoginWithOTP > RegisterButton", "sign-in");

        player.Write("RegisterID > อีเมล", player.Email);
        player.Return();
        player.Press("Mail > ใส่รหัสนี้", "mail");
        player.Write("RegisterConfirm > รหัสผ่านใหม่", Password);
        player.Write("RegisterConfirm > ยืนยันรหัสผ่าน", Password);
        player.Photograph("registration");
        // The second press of a double one makes no second account, and leads past nothing that has to be read.
        player.Return();
        player.Return();
        player.Press("Registersuccessresult > GotoLoginButton", "registered");

        player.Press("LoginWithOTP > LoginPasswordButton");
        player.Write("LoginWithPassword > รหัสผ่าน", Password);
        player.Press("LoginWithPassword > LoginButton", "password");
    }

    static void SwitchVibration(Player player, string from, string to)
    {
        player.PressInLobby("HUD > settings");
        player.Until($"vibration is {from}", () => player.Text(Vibration) == from);
        player.Press(Vibration, "settings-" + from);
        player.Until($"vibration is {to}", () => player.Text(Vibration) == to);
        player.Press("CanvasSettings > Close");
    }

    // ---- at the table

    /// <summary>A newcomer can't choose a room yet: the game leads to a table, and shows what to do there.</summary>
    static string Sit(Player player)
    {
        player.PressInLobby("Foot > Play");
        player.Until("the table stands", () => player.Scene == "Game" && player.Sees("Table > Seats"));
        player.Look();
        player.Photograph("table");
        player.SitDown();
        player.Until("a hint helps", () => player.Sees("CanvasTutorial"));
        player.Photograph("hint");
        return player.Seat(Name);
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

    /// <summary>The next game is under way meanwhile, and the own turn closes the talk whenever it comes.</summary>
    static void Talk(Player player)
    {
        player.Until("the line stands beside the player", () =>
        {
            if (!player.Sees("CanvasChat"))
                player.Press("Buttons > Chat");
            if (!player.TryPress("CanvasChat > Input"))
                return false;
            player.Type("sawasdee!");
            player.Return();
            return player.Comes(() => player.Sees("ChatBubble > sawasdee!"), 5);
        });
        player.Photograph("chat");
        player.Until("the talk is closed", () => !player.Sees("CanvasChat") || player.TryPress("CanvasChat > Close"));
    }

    static void Throw(Player player)
    {
        player.Until("something flies to a neighbour", () =>
        {
            // A neighbour may leave in this moment. The computer players don't throw this one.
            if (!player.CanPress("CanvasPlayerInfo > Emote20")
                && !(player.Neighbour(Name) is { } seat && player.TryPress(seat) && player.Comes(() => player.CanPress("CanvasPlayerInfo > Emote20"), 5)))
                return false;
            player.Look();
            player.Photograph("player");
            return player.TryPress("CanvasPlayerInfo > Emote20") && player.Comes(() => player.Sees("Emote20 > Hit"), 5);
        });
        player.Until("it hits", () => !player.Sees("Emote20 > Fly"));
        player.Photograph("emote");
    }
}
