using System.Text.Json;

namespace Velmora.LocalServer;

/// <summary>What outlives the server: accounts with their balances, sign-in tokens, lotto draws, donations.</summary>
public sealed class State
{
    public int LastUserId { get; set; } = 1000;
    public long LastMail { get; set; }
    public int Starts { get; set; }
    public List<Player> Players { get; set; } = [];
    /// <summary>By e-mail address: rounds, salt and hash.</summary>
    public Dictionary<string, string> Passwords { get; set; } = [];
    public List<Purchase> Purchases { get; set; } = [];
    /// <summary>People of the other sign-ins, "fb:" or "ln:" with their id.</summary>
    public Dictionary<string, Profile> Profiles { get; set; } = [];
    public Dictionary<string, Tokens.Entry> Tokens { get; set; } = [];
    public SortedDictionary<long, int> LottoDraws { get; set; } = [];
    public List<Donation> Donations { get; set; } = [];
    public Dictionary<int, BoxerBook> Boxers { get; set; } = [];
    public Race Race { get; set; } = new();
    /// <summary>Where the newest accounts lie when none could be read, until somebody has signed in anew.</summary>
    public string? Lost { get; set; }

    /// <summary>They take about a second.</summary>
    const int PatientTries = 40;

    public static string FileOf(string folder) => Path.Combine(folder, "state.json");

    /// <summary>
    /// Reads the newest whole state. A file that cannot be read is set aside, never overwritten. One that is only in use throws: an older
    /// one must not count in its place.
    /// </summary>
    public static State Load(string folder, Action<string> log)
    {
        foreach (var file in new[] { FileOf(folder), Path.Combine(folder, "state.old.json") })
        {
            if (!File.Exists(file))
                continue;
            try
            {
                var state = JsonSerializer.Deserialize<State>(File.ReadAllBytes(file))!;
                foreach (var player in state.Players)
                {
                    player.Chip = player.Chips;
                    (player.ChipAtTable, player.ChipInGame) = (0, 0);
                }
                return state;
            }
            catch (Exception fault) when (fault is JsonException or IOException && !IsInUse(fault))
            {
                var aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
                File.Move(file, aside, overwrite: true);
                log($"The accounts in {file} could not be read ({fault.Message}). The file was set aside as {Path.GetFileName(aside)}.");
            }
        }
        return new State { Lost = Directory.GetFiles(folder, "state.json.damaged-*").Max() };
    }

    /// <summary>Somebody else has the file open, or a part of it locked, as Windows, Linux and macOS say it.</summary>
    public static bool IsInUse(Exception fault) => fault.HResult is unchecked((int)0x80070020) or unchecked((int)0x80070021) or 11 or 35;

    public byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(this);

    /// <summary>The new file takes the old one's place as a whole, and the old one stays beside it.</summary>
    /// <param name="isPatient">Waits for whoever has the old file open.</param>
    public static void Save(string folder, byte[] bytes, bool isPatient = true)
    {
        var file = FileOf(folder);
        using (var next = Create(file + ".new"))
        {
            next.Write(bytes);
            next.Flush(flushToDisk: true);
        }
        Insist(isPatient ? PatientTries : 1, () =>
        {
            // A try that failed may have put the old file aside already.
            if (File.Exists(file))
                File.Replace(file + ".new", file, Path.Combine(folder, "state.old.json"));
            else
                File.Move(file + ".new", file);
        });
    }

    /// <summary>Windows lets nobody write to a file that somebody has open; who only looks into it, as a virus scanner does, is done in a moment.</summary>
    public static void Insist(int tries, Action write)
    {
        for (var tried = 1; ; tried++)
            try
            {
                write();
                return;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException && tried < tries)
            {
                Thread.Sleep(20);
            }
    }

    /// <summary>A new file that nobody else on this machine can read.</summary>
    public static FileStream Create(string file)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(file, options);
    }
}
