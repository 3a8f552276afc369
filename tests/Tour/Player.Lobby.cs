using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Tests.Tour;

// What every tour does: the way into the lobby, and through what greets the player there.
sealed partial class Player
{
    /// <summary>Who plays. The server has accounts of several levels ready.</summary>
    public string Email { get; set; } = "level8@velmora.test";

    /// <summary>Somebody of level 8 in the lobby, where a tour begins.</summary>
    public static Player InLobby(string tour, string script = "")
    {
        var player = new Player(tour, script);
        try
        {
            player.ComeIn("lobby");
        }
        catch
        {
            player.Dispose();   // nobody else has it yet
            throw;
        }
        return player;
    }

    /// <summary>Starts the program and signs in, without the way through the forms.</summary>
    public void ComeIn(string photograph)
    {
        SignIn();
        ArriveInLobby(photograph);
    }

    /// <summary>As far as the windows that greet the player.</summary>
    public void SignIn()
    {
        Start();
        Enter();
    }

    /// <summary>The same from the title screen of a program that runs.</summary>
    public void Enter()
    {
        Until("the title screen stands", () => Scene == "Login");
        Until("the server lets the player in", () => Ask(_host is null ? $"enter {Email}" : $"enter {Email} {_host.Ask($"token {Email}")}") == "enters");
    }

    public void ArriveInLobby(string photograph)
    {
        Until("the lobby lies open", () =>
        {
            if (Scene != "Lobby")
                return false;
            CloseGreeting();
            return CanPress("HUD > settings");
        });
        Look();
        Photograph(photograph);
    }

    /// <summary>Presses something of the lobby as soon as nothing that greets the player there lies over it.</summary>
    public void PressInLobby(string what) => Until($"\"{what}\" can be pressed", () =>
    {
        CloseGreeting();
        return TryPress(what);
    });

    /// <summary>What leads past the windows that open by themselves.</summary>
    static readonly string[] PastGreetings = ["CanvasSocialLogin > Skip", "Window > Close"];

    void CloseGreeting()
    {
        if (PastGreetings.FirstOrDefault(CanPress) is not { } way)
            return;
        Look();
        Photograph("greeting");
        TryPress(way);
    }

    /// <summary>What the lobby shows, once it is what the server has.</summary>
    public long Chips()
    {
        var chips = -1L;
        Until("the lobby shows what the server has", () =>
            long.TryParse(Text("HUD > Chip"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out chips) && chips == Balance());
        return chips;
    }

    /// <summary>The first of these that is on the list of tables. People come and go there.</summary>
    public void ChooseTable(IEnumerable<string> tables)
    {
        Until("there are tables", () => tables.Any(CanPress));
        Look();
        Photograph("tables");
        Until("a table is chosen", () => tables.Any(TryPress));
    }

    /// <summary>On the first free seat, with the buy-in that is offered. Somebody else may be faster.</summary>
    public void SitDown() => Until("the player sits", () =>
    {
        if (CanPress("CanvasChipIn > OK") || TryPress("Seats > Free") && Comes(() => CanPress("CanvasChipIn > OK"), 3))
        {
            Look();
            Photograph("buy-in");
            TryPress("CanvasChipIn > OK");
        }
        return Comes(() => Sees("HUD > BtnStand"), 5);
    });

    static readonly string[] Seats = [.. Enumerable.Range(1, 9).Select(static seat => $"Seats > Slot{seat}")];

    /// <summary>Where somebody sits at a card table.</summary>
    public string Seat(string name)
    {
        string? seat = null;
        Until($"{name} has a seat", () => (seat = Seats.FirstOrDefault(seat => Text(seat) == name)) is not null);
        return seat!;
    }

    /// <summary>Somebody else at the table, if anybody is there.</summary>
    public string? Neighbour(string name) => Seats.FirstOrDefault(seat => Text(seat) is var other && other != "" && other != name);

    public void SitAtRing() => Until("the player sits at the ring", () =>
    {
        TryPress("CanvasOwn > Sit");
        return Comes(() => Sees("CanvasOwn > Player"), 1);
    });

    /// <summary>Half of the largest bet. Who is too slow for one fight bets on the next.</summary>
    public void BetAtRing(string side) => Until("the bet counts", () =>
    {
        if (!TryPress($"{side} > Face") || !Comes(() => TryPress("CanvasOwn > Half"), 3))
            return false;
        Look();
        Photograph("bet");
        return TryPress("CanvasOwn > Confirm") && Comes(() => Sees($"{side} > ของคุณ 250K"), 20);
    });

    /// <summary>Says whether a game was on, which may go on with his chips.</summary>
    public bool StandUp()
    {
        var playing = false;
        Until("the player has stood up", () =>
        {
            // In the middle of a game a dialog asks first.
            if (TryPress("CanvasDialog > OK"))
                playing = true;
            else
                TryPress("HUD > BtnStand");
            return Sees("HUD > BtnChangeRoom");
        });
        return playing;
    }

    /// <summary>At NineK: checks or calls if it is the player's turn.</summary>
    public void GoAlong()
    {
        if (Sees("CanvasPlayCmd > Fold") && !TryPress("CanvasPlayCmd > Check"))
            TryPress("CanvasPlayCmd > Call");
    }

    /// <summary>Leaves a table or an arena and ends the program. The lobby has to tell what became of the chips; gives those there are now.</summary>
    public long GoHome(long before)
    {
        var result = Leave();
        ArriveInLobby("lobby-after");
        var after = Chips();
        Assert.Equal(before + result, after);
        Close();
        return after;
    }

    /// <summary>The result that the lobby tells.</summary>
    long Leave()
    {
        Press("Buttons > Menu", "leaving");
        Press("CanvasOptions > Lobby", "menu");
        Until("the lobby tells how it went", () => Sees("CanvasResult > TextChip"));
        var result = Regex.Match(Text("CanvasResult > TextChip"), @"[-+][\d,]+").Value;
        Press("CanvasResult > OK", "result");
        return long.Parse(result, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }

    /// <summary>A game master's command for the player, by the server's console.</summary>
    public string Tell(string command) => Ask($"server {command}");
}
