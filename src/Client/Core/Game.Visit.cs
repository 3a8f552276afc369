using Velmora.Engine;

namespace Velmora.Client;

// What a visit of the tables has brought. It begins when the player comes from the lobby, goes on over other tables, other games and lost
// lines, and ends when the lobby has shown it. A game counts once, when it is over for the player.
public static partial class Game
{
    static long _TotalResultChip, _TotalTempChip, _TotalResultGames;

    /// <summary>What the server has counted of all games before this visit. None until it has told.</summary>
    static (long Chips, long Games)? _Earlier;

    public static long GetResultChip() => _TotalResultChip;
    public static long GetTempChip() => _TotalTempChip;
    public static long GetResultGames() => _TotalResultGames;
    public static void UpdateResultChip(long chips) => _TotalResultChip += chips;
    public static void SetTempChip(long chips) => _TotalTempChip = chips;
    public static void UpdateTempChip(long chips) => _TotalTempChip += chips;
    public static void UpdateResultGames() => _TotalResultGames++;

    /// <summary>A game is over for the player.</summary>
    public static void CountGame(long chips)
    {
        if (IsForPoints)
            return;
        UpdateTempChip(chips);
        UpdateResultGames();
    }

    /// <summary>A game brings something before it is over.</summary>
    public static void CountChips(long chips)
    {
        if (!IsForPoints)
            UpdateTempChip(chips);
    }

    /// <summary>A tournament's chips can't be taken out.</summary>
    static bool IsForPoints => GetSceneGame<SceneGame>() is { } table && (table.IsTournament || TourInfo is not null);

    /// <summary>
    /// The server tells what it has counted of all games. An end that nobody could see here, as the line was down or the table still loading, is
    /// in there: it counts now, and is told in words.
    /// </summary>
    public static void CompareGames(long won, long games)
    {
        var here = (Chips: _TotalResultChip + _TotalTempChip, Games: _TotalResultGames);
        if (_Earlier is not { } earlier || Scene.Find<ILobbyScreen>() is not null)
        {
            _Earlier = (won - here.Chips, games - here.Games);
            return;
        }
        (won, games) = (won - earlier.Chips - here.Chips, games - earlier.Games - here.Games);
        // One that the player has left goes on there.
        if (games < 0)
            return;
        UpdateTempChip(won);
        _TotalResultGames += games;
        if (games > 0)
            ShowNotify(string.Format(LangDB._T(won > 0 ? "เกมที่จบไปเมื่อครู่ คุณได้รับ {0} ชิปค่ะ" : won < 0 ? "เกมที่จบไปเมื่อครู่ คุณเสีย {0} ชิปค่ะ" : "เกมที่จบไปเมื่อครู่ คุณเสมอตัวค่ะ"), $"{Math.Abs(won):n0}"));
    }

    public static void ClearResult()
    {
        if (_Earlier is { } earlier)
            _Earlier = (earlier.Chips + _TotalResultChip + _TotalTempChip, earlier.Games + _TotalResultGames);
        _TotalResultChip = _TotalTempChip = _TotalResultGames = 0;
    }

    static void ForgetResult()
    {
        ClearResult();
        _Earlier = null;
    }
}
