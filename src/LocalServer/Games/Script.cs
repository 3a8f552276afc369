namespace Velmora.LocalServer;

/// <summary>
/// Games that are played as written, so that a certain moment can be looked at again and again. A block for each game, with
/// an empty line between; whoever is not named gets cards by chance and plays as he likes:
/// <code>
/// dealer 2
/// 2 5s 6s 7s          cards of seat 2 (seats count from 0): A 2 ... 10 J Q K, and clubs, diamonds, hearts, spades
/// 5 raise 200         moves of computer players, each seat's in their order: a command of the game and what belongs to it
/// 7 fold
///
/// kang                the blocks from here on are for tables of this game, not for NineK's
/// 0 Ac As 2c 2s 3h
///
/// pokdeng
/// 9 Kd 6s             the bank's cards
/// 2 bet 700           then hit or stay
///
/// hilo
/// dice 1 2 3
/// 5 bet 0 10000       the number of the field, and the chips
/// </code>
/// </summary>
public sealed class Script
{
    public sealed class Game
    {
        public int? Dealer;
        public int[] Dice = [];
        public readonly Dictionary<int, int[]> Cards = [];
        readonly Dictionary<int, int> _dealt = [];
        readonly List<(int Seat, string[] Words)> _moves = [];

        /// <summary>The next card that is written for this place, if there is one.</summary>
        public int? NextCard(int place)
        {
            var dealt = _dealt.GetValueOrDefault(place);
            if (!Cards.TryGetValue(place, out var cards) || dealt == cards.Length)
                return null;
            _dealt[place] = dealt + 1;
            return cards[dealt];
        }

        /// <summary>The seat's next move, or null when it decides for itself.</summary>
        public string[]? Move(int seat)
        {
            var next = _moves.FindIndex(move => move.Seat == seat);
            if (next < 0)
                return null;
            var (_, words) = _moves[next];
            _moves.RemoveAt(next);
            return words;
        }

        /// <summary>All that are left of them, for games in which everybody moves at once.</summary>
        public IEnumerable<string[]> Moves(int seat)
        {
            while (Move(seat) is { } words)
                yield return words;
        }

        internal void Read(string line)
        {
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words is ["dealer", var dealer])
                    Dealer = int.Parse(dealer);
                else if (words is ["dice", .. var dice])
                    Dice = [.. dice.Select(int.Parse)];
                else if (words[1].All(char.IsAsciiLetterLower))
                    _moves.Add((int.Parse(words[0]), words[1..]));
                else
                    Cards[int.Parse(words[0])] = [.. words.Skip(1).Select(Card)];
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"\"{line}\" is neither cards nor a move", fault);
            }
        }

        static int Card(string name)
        {
            var rank = Array.IndexOf(["A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"], name[..^1]);
            var suit = "cdhs".IndexOf(name[^1]);
            return rank >= 0 && suit >= 0 ? rank * 4 + suit : throw new FormatException($"{name} is no card");
        }
    }

    readonly Queue<Game> _games = [];

    /// <summary>The blocks that are for one game.</summary>
    public Script(string text, PlayGame of = PlayGame.NINEK)
    {
        var current = PlayGame.NINEK;
        foreach (var block in text.ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries))
        {
            var game = new Game();
            foreach (var line in block.Split('\n', StringSplitOptions.RemoveEmptyEntries))
                if (Enum.TryParse<PlayGame>(line.Trim(), ignoreCase: true, out var named))
                    current = named;
                else
                    game.Read(line);
            if (current == of)
                _games.Enqueue(game);
        }
    }

    public Game? Next() => _games.TryDequeue(out var game) ? game : null;
}
