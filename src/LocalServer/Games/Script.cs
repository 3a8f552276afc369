namespace Velmora.LocalServer;

/// <summary>
/// Games that are played as written, so that a certain moment can be looked at again and again. A block for each game, with
/// an empty line between; whoever is not named gets cards by chance and plays as he likes:
/// <code>
/// dealer 2
/// 2 5s 6s 7s          cards of seat 2 (seats count from 0): A 2 ... 10 J Q K, and clubs, diamonds, hearts, spades
/// 5 raise 200         moves of computer players, each seat's in their order: fold check call raise
/// 7 fold
/// </code>
/// </summary>
public sealed class Script
{
    public sealed class Game
    {
        public int? Dealer;
        public readonly Dictionary<int, int[]> Cards = [];
        readonly List<(int Seat, NineKCommand Command, long Chips)> _moves = [];

        internal Game(IEnumerable<string> lines)
        {
            foreach (var line in lines)
                try
                {
                    Read(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
                }
                catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
                {
                    throw new FormatException($"\"{line}\" is neither cards nor a move", fault);
                }
        }

        /// <summary>The seat's next move, or null when it decides for itself.</summary>
        public (NineKCommand, long)? Move(int seat)
        {
            var next = _moves.FindIndex(move => move.Seat == seat);
            if (next < 0)
                return null;
            var (_, command, chips) = _moves[next];
            _moves.RemoveAt(next);
            return (command, chips);
        }

        void Read(string[] words)
        {
            if (words is ["dealer", var dealer])
                Dealer = int.Parse(dealer);
            else if (Enum.TryParse<NineKCommand>(words[1], ignoreCase: true, out var command))
                _moves.Add((int.Parse(words[0]), command, words.Length > 2 ? long.Parse(words[2]) : 0));
            else
                Cards[int.Parse(words[0])] = [.. words.Skip(1).Select(Card)];
        }

        static int Card(string name)
        {
            var rank = Array.IndexOf(["A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"], name[..^1]);
            var suit = "cdhs".IndexOf(name[^1]);
            return rank >= 0 && suit >= 0 ? rank * 4 + suit : throw new FormatException($"{name} is no card");
        }
    }

    readonly Queue<Game> _games = [];

    public Script(string text)
    {
        foreach (var block in text.ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries))
            _games.Enqueue(new Game(block.Split('\n', StringSplitOptions.RemoveEmptyEntries)));
    }

    public Game? Next() => _games.TryDequeue(out var game) ? game : null;
}
