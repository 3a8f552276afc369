using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>Knows how many chips have ever come to a table, and finds those that are missing.</summary>
sealed class ChipBook
{
    readonly HashSet<Player> _came = [];
    long _brought;

    /// <summary>Somebody sits down.</summary>
    public void Came(Seat seat)
    {
        if (_came.Add(seat.Player))
            _brought += seat.Chip + seat.Player.Chip;
    }

    /// <param name="elsewhere">Chips that lie in the pot, or that the house has taken.</param>
    public long Missing(long elsewhere) => _brought - _came.Sum(player => player.Chip + player.ChipAtTable) - elsewhere;
}
