namespace Velmora.LocalServer;

/// <summary>Something that a fighter can do. Damages are those that it may cause, the likely ones several times.</summary>
public sealed record Attack(double Length, double Hit, int[] Damages);

/// <summary>One attack as it happened. The HP are those after it; Cheer is one of the crowd's shouts, or -1 for none.</summary>
public readonly record struct Move(int Index, Side Attacker, double Length, double Hit, int Damage, int RedHp, int BlueHp, int Cheer);

/// <summary>The blows of a round. They are thrown by chance until they lead where the story wants them, and the liveliest are taken.</summary>
public static class Round
{
    /// <summary>Beyond this difference the gauge is full.</summary>
    const int MostLead = 25;
    const int Drafts = 8;
    const int Cheers = 3;

    public static List<Move> Write(Random random, IReadOnlyList<Attack> attacks, (double Least, double Most) length, int red, int blue, int lead)
    {
        var best = (Moves: new List<Move>(), Life: -1);
        for (var found = 0; found < Drafts;)
        {
            if (Draft(random, attacks, length, red, blue) is not { } moves || moves[^1].BlueHp - moves[^1].RedHp != lead)
                continue;
            found++;
            if (Life(moves) is var life && life > best.Life)
                best = (moves, life);
        }
        var silent = random.Next(best.Moves.Count);
        best.Moves[silent] = best.Moves[silent] with { Cheer = -1 };
        return best.Moves;
    }

    static List<Move>? Draft(Random random, IReadOnlyList<Attack> attacks, (double Least, double Most) length, int red, int blue)
    {
        var moves = new List<Move>();
        var last = -1;
        for (var time = 0.0; time < length.Least; time += attacks[last].Length)
        {
            // never the same twice in a row
            var index = random.Next(attacks.Count - 1);
            last = index < last || last < 0 ? index : index + 1;
            var attack = attacks[last];
            var damage = attack.Damages[random.Next(attack.Damages.Length)];
            var attacker = random.Next(2) == 0 ? Side.BLUE : Side.RED;
            if (attacker == Side.BLUE)
                red -= damage;
            else
                blue -= damage;
            if (Math.Abs(blue - red) >= MostLead || time + attack.Length > length.Most)
                return null;
            moves.Add(new(last, attacker, attack.Length, attack.Hit, damage, red, blue, random.Next(Cheers)));
        }
        return moves;
    }

    /// <summary>The lead should change, and late.</summary>
    static int Life(List<Move> moves)
    {
        var (life, ahead) = (0, 0);
        for (var i = 0; i < moves.Count; i++)
        {
            var now = Math.Sign(moves[i].BlueHp - moves[i].RedHp);
            if (now != 0 && now != ahead)
                (life, ahead) = (life + 1 + i, now);
        }
        return life;
    }
}
