/*
 * Turns typed command lines into changes to one player or to the server's faults. Run splits the
 * line and offers it first to Misbehave, which needs no player, then to Happen, which acts on the
 * given one. Each returns null for a command it does not take, and Run then answers with Help.
 * IfMaster checks the account for requests in the table; Run itself does not, so a caller acting
 * for a client has to ask Is first.
 */
using System.Globalization;

namespace Velmora.LocalServer;

/// <summary>
/// Commands that make happen what otherwise needs a third party or a bad line. They come from the client's console, if the
/// settings give the account the right, and from the window in which the server runs.
/// </summary>
static class GameMaster
{
    /// <summary>
    /// Only text: a new command needs a case in one of the two switches as well as its line here.
    /// </summary>
    const string Help = """
        The player:
        chip 5000 | gold 10 | level 8 | vip 3 | paid 300      change the player's record
        dialog TEXT | announce TEXT | ticker TEXT             say something
        friend ID | invite ID | mail TEXT                     as if that person did it
        bankrupt | lobby | console | debug                    offers and windows
        loses on|off                                          every game, to see what that looks like
        deal 1|2|3 SECONDS                                    a hot deal: three of the day, three by name, nine tiles
        tomorrow                                              a new day with its calendar and cards, in the lobby
        early SECONDS|off                                     a shorter pause between games at this table
        close TEXT | update TEXT LINK | drop                  end the connection
        The server:
        refusal TEXT | outdated TEXT LINK                     what every login gets from now on; without a text it is let in again
        deaf MESSAGE | last MESSAGE | raw ID LENGTH           one message unanswered, the link cut behind one, a senseless one sent
        silent on|off | shut on|off | refuse SECONDS          nothing is said, everybody is hung up on, nobody listens
        cut N | join MS                                       frames in pieces, many frames in one
        full on|off                                           no other table to change to, and nobody for a ladder's match
        race SECONDS|off                                      a quick tournament begins now, or is over
        weak on|off                                           tournaments are easily won
        draw [NUMBER]                                         the lotto's draw is held now
        result SECONDS|none|off                               how long after the last blow an arena tells who has won
        short on|off                                          an arena's phases are shorter than their clips
        web SERVICE ok|deaf|fails|missing|broken|slow [N]     faults of a web service, N times or until "ok"
        """;

    /// <summary>
    /// The VIP request builds a command line for Run, so the bound of 15 holds for it too.
    /// CS_LOST_ALL flips the flag and sends the new value.
    /// </summary>
    public static readonly Dictionary<string, Answer> Answers = new()
    {
        ["CS_REQUEST_OPEN_GM_CMD"] = IfMaster((_, player, _) => player.Send("SC_OPEN_GM_CMD")),
        ["CS_VIP_LEVEL_UP_BY_DEV"] = IfMaster((world, player, _) => Run(world, player, $"vip {player.VIPLevel + 1}")),
        ["CS_LOST_ALL"] = IfMaster((_, player, _) => player.Send("SC_LOST_CHIP_ENABLE", ("on", player.LosesAlways = !player.LosesAlways))),
    };

    /// <summary>
    /// The right is checked at each request, not when the table is built; without it there is no
    /// reply.
    /// </summary>
    static Answer IfMaster(Answer answer) => (world, player, request) =>
    {
        if (Is(world, player))
            answer(world, player, request);
    };

    public static bool Is(World world, Player player) => player.Logins.Any(world.Settings.GameMasters.Contains);

    /// <summary>Without a player only what concerns the server itself.</summary>
    public static string Run(World world, Player? player, string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        if (words.Count > 0 && words[0] is "/gm" or "/dev")
            words.RemoveAt(0);
        if (words.Count == 0)
            return Help;
        var text = string.Join(' ', words.Skip(1));
        // The second word as a whole number, with a sign if wanted. It is 0 when missing or
        // unreadable, as in "chip 1.5", so each case that uses it has to cope with 0.
        var number = long.TryParse(words.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var given) ? given : 0;
        // Null means "not taken", so the next one is tried. With nobody signed in, a player's
        // command ends in the notice and the help.
        return Misbehave(world, words, text, number)
            ?? (player != null ? Happen(world, player, words, text, number) : null)
            ?? (player != null ? Help : "Nobody is signed in.\n" + Help);
    }

    /// <summary>
    /// "ok" says that the command was taken, not that it had an effect. A case whose "when" fails
    /// falls to the default and so leads to the help.
    /// </summary>
    static string? Happen(World world, Player player, List<string> words, string text, long number)
    {
        switch (words[0])
        {
            // The number is a change, not the new balance, and takes at most what is there: with
            // 300 chips, "chip -500" leaves 0.
            case "chip": player.AddChip(Math.Max(number, -player.Chip)); break;
            // Bounded at both ends, so that the sum stays between 0 and int.MaxValue.
            case "gold": player.AddGold(Math.Clamp(number, -player.Gold, int.MaxValue - player.Gold)); break;
            case "level":
                // Unlike chips, the level is set outright; "level" without a number gives 1.
                player.Level = (int)Math.Clamp(number, 1, 200);
                player.EXP = 0;
                player.Send("SC_USER_UPDATE_LEVEL", ("level", player.Level));
                player.Send("SC_USER_UPDATE_EXP_MAX", ("exp", player.EXPMax));
                break;
            case "vip":
                player.VIPLevel = (int)Math.Clamp(number, 0, 15);
                Bonuses.TellVip(player);
                break;
            case "paid": Shop.Paid(world, player, Math.Clamp(number, 0, 1_000_000)); break;
            case "dialog": player.Send("SC_DIALOG", ("message", text)); break;
            case "announce": player.Send("SC_ANNOUNCE", ("message", text), ("channel", 0)); break;
            case "ticker": player.Send("SC_MOVING_ANNOUNCE", ("text", text)); break;
            // The named person asks and the player is asked; an unknown id leads to the help.
            case "friend" when world.Find(number) is { } other: Friends.Ask(world, other, player); break;
            case "invite" when world.Find(number) is { } host: Lives.Invite(world, host, player); break;
            case "mail": Mails.Post(world, player, new Mail { Type = "normal", Text = text }); break;
            case "bankrupt": player.Send("SC_FREE_CHIP_V2", ("count", 0), ("max", world.Contents.Help.PerDay)); break;
            // Both numbers are needed: "deal 2 600" opens kind 2 with 600 seconds, while "deal 2"
            // leads to the help.
            case "deal" when number is >= 1 and <= 3 && int.TryParse(words.ElementAtOrDefault(2), out var seconds):
                Deals.Open(world, player, (int)number, Math.Clamp(seconds, 1, ushort.MaxValue));
                break;
            case "loses": player.LosesAlways = text == "on"; break;
            case "tomorrow": Days.MoveBack(player, 1); break;
            case "lobby": Lobby.Enter(world, player); break;
            case "console": player.Send("SC_OPEN_GM_CMD"); break;
            case "debug": player.Send("SC_DIALOG_BETA", ("message", text == "" ? "Debug?" : text)); break;
            // Taken only while the player is at a table; "off" sets null, and a word that is no
            // number counts as 0.
            case "early" when player.Room is TableRoom room: room.NextGameAfter = text == "off" ? null : number; break;
            case "close":
                // The text has to go out before the link is cut.
                player.Send("SC_DIALOG_ERROR", ("message", text));
                player.Hangup?.Invoke();
                break;
            case "update":
                // The last word is the link, and the words between it and the command are the
                // message.
                player.Send("SC_FORCE_UPDATE", ("message", string.Join(' ', words.Skip(1).SkipLast(1))), ("link", words[^1]));
                player.Hangup?.Invoke();
                break;
            case "drop": player.Hangup?.Invoke(); break;
            default: return null;
        }
        return "ok";
    }

    static string? Misbehave(World world, List<string> words, string text, long number)
    {
        var faults = world.Faults;
        switch (words[0])
        {
            case "race":
                // The seconds are held between 10 and 86,400, so "race" alone means 10.
                if (text == "off")
                    Tournaments.Close(world);
                else
                    Tournaments.Open(world, (int)Math.Clamp(number, 10, 86_400));
                break;
            case "weak": faults.WeakOpponents = text == "on"; break;
            case "draw": Lotto.Draw(world, int.TryParse(text, out var drawn) && drawn is >= 0 and < 100 ? drawn : null); break;
            case "full": faults.NoOtherRoom = text == "on"; break;
            // Both fields are set each time, so that an earlier command leaves nothing behind:
            // "2.5" gives 2.5 and false, "none" null and true, "off" null and false.
            case "result": (faults.ResultAfter, faults.NoResult) = (double.TryParse(text, CultureInfo.InvariantCulture, out var late) ? late : null, text == "none"); break;
            case "short": faults.ShortPhases = text == "on"; break;
            case "refusal": faults.RefuseLogin = text == "" ? null : text; break;
            // Without both a text and a link the notice is cleared.
            case "outdated": faults.NewVersion = words.Count < 3 ? null : (string.Join(' ', words.Skip(1).SkipLast(1)), words[^1]); break;
            case "deaf":
                // The same command given again takes the message off the list.
                if (!faults.Unanswered.Remove(text))
                    faults.Unanswered.Add(text);
                break;
            case "last": faults.DropAfter = text == "" ? null : text; break;
            // The body is all zeros and at most 65,535 bytes, as the frame has two bytes for its
            // length; without a length it is empty.
            case "raw": faults.Send?.Invoke((int)number, new byte[int.TryParse(words.ElementAtOrDefault(2), out var length) ? Math.Clamp(length, 0, ushort.MaxValue) : 0]); break;
            case "silent": faults.Silent = text == "on"; break;
            case "shut": faults.CloseOnAccept = text == "on"; break;
            // The pause is held between 1 and 600 seconds, and "ok" does not wait for its end.
            case "refuse": faults.Refuse?.Invoke(TimeSpan.FromSeconds(Math.Clamp(number, 1, 600))); break;
            case "cut": faults.CutEvery = (int)Math.Clamp(number, 0, 65535); break;
            case "join": faults.JoinFor = TimeSpan.FromMilliseconds(Math.Clamp(number, 0, 60_000)); break;
            case "web": return WebServices.Switch(world, words);
            default: return null;
        }
        return "ok";
    }
}
