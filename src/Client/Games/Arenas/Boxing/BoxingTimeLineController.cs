using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The two in the ring. The server has decided every blow; this plays the round's moves back to back, takes off what each blow takes, and
/// keeps the boxers moving between the rounds.
/// </summary>
public sealed class BoxingTimeLineController(BoxingGameController room) : Component
{
    enum MOVE { BLUE = 1, RED }

    /// <summary>A blow of more than this makes the hall roar.</summary>
    const int Fair = 3;

    /// <summary>By their numbers, for both corners.</summary>
    static readonly string[] Moves = ["jab", "cross", "low_kick", "combo", "knee", "miss"];

    readonly FightRing _ring = new(Motions.Boxers, apart: 280);
    Routine? _plays;

    static Timeline _IdleIn => Motions.Boxers.Timelines["idle_in"];
    static Timeline _IdleOut => Motions.Boxers.Timelines["idle_out"];
    static BoxingFieldData Field => BoxingGameController.Field;

    protected override void Attached()
    {
        Node.Add(_ring);
        Node.Add(new BoxingCharacter(_ring.Blue, isRed: false));
        Node.Add(new BoxingCharacter(_ring.Red, isRed: true));
        _ring.Sounded += static sound => ArenaSound.Play("arena_" + sound);
        PlayWait();
    }

    /// <summary>None for a move beyond the table, or by neither corner.</summary>
    public static Timeline? GetBoxingMove(int index, int attacker) =>
        Enum.IsDefined((MOVE)attacker) && (uint)index < (uint)Moves.Length ? Motions.Boxers.Timelines[Moves[index]] : null;

    // ---- a round

    /// <summary>A round begins, or the line is back in the middle of one.</summary>
    public void BeginPlay()
    {
        if (Field.fullTime - Field.remainTime > _IdleIn.Length)
        {
            ResumePlay();
            return;
        }
        room.ShowBeginRound();
        Play(0, idleIn: true);
    }

    /// <summary>For who comes while a round may be fought: the move that runs is left out, and the next one starts.</summary>
    public void ResumePlay()
    {
        if (Field.state != BoxingFieldData.GameState.Play)
            return;
        var gone = Field.fullTime - Field.TimeLeft - _IdleIn.Length;
        if (gone < 0)
        {
            Play(0, idleIn: true);
            return;
        }
        var next = 0;
        while (gone >= 0 && next < Field.MoveList.Count)
            gone -= LengthOf(Field.MoveList[next++]);
        if (next > 0)
            Land(Field.MoveList[next - 1]);
        if (gone < 0)
            Play(next, idleIn: false);
        else
            MakeTimeFight();
    }

    void Play(int first, bool idleIn)
    {
        _plays?.Stop();
        MakeTimeFight();
        _plays = Run(Round(Field.MoveList, first, idleIn));
    }

    static float LengthOf(MoveData move) => GetBoxingMove(move.Index, move.Attacker)?.Length ?? 0;

    /// <summary>The clock counts what is shown of the round, and then what is left of the phase.</summary>
    void MakeTimeFight() => room.UpdatePlayTime(_IdleIn.Length + _IdleOut.Length + Field.MoveList.Sum(LengthOf));

    /// <summary>Counted from its start, so that many short waits don't add up to a late end.</summary>
    IEnumerable<Wait> Round(List<MoveData> moves, int first, bool idleIn)
    {
        var time = Clock.Time;
        Wait Until(double moment) => Wait.Until(() => Clock.Time >= moment - 0.0001);

        if (idleIn)
        {
            Both(_IdleIn);
            yield return Until(time += _IdleIn.Length);
        }
        foreach (var move in moves.Skip(first))
        {
            if (GetBoxingMove(move.Index, move.Attacker) is { } line)
            {
                var redAttacks = move.Attacker == (int)MOVE.RED;
                _ring.Attack(redAttacks ? _ring.Red : _ring.Blue, line);
                var (red, blue) = (Field.redBoxer.hp, Field.blueBoxer.hp);
                foreach (var blow in line.Cues.Where(static cue => cue.Blow))
                {
                    yield return Until(time + blow.At);
                    (red, blue) = redAttacks ? (move.RedHp, blue - blow.Hp) : (red - blow.Hp, move.BlueHp);
                    BoxingGameController.UpdateHP(BoxingGameController.GetCurrentField(), red, blue);
                }
                if (move.Damage > 0)
                    room.Cheer(move.Damage > Fair ? 0 : 1, Random.Shared.Next(3));
                Land(move);
                yield return Until(time += line.Length);
            }
            else
            {
                Land(move);
            }
        }
        Both(_IdleOut);
        room.ShowEndRound();
        yield return Until(time + _IdleOut.Length);
        PlayWait();
    }

    /// <summary>What the server has counted stands at a move's end.</summary>
    static void Land(MoveData move) => BoxingGameController.UpdateHP(BoxingGameController.GetCurrentField(), move.RedHp, move.BlueHp);

    void Both(Timeline line)
    {
        _ring.Play(_ring.Blue, line);
        _ring.Play(_ring.Red, line);
    }

    // ---- between the rounds

    /// <summary>The next two, when the waiting for them is over.</summary>
    public void ComeIn(bool atOnce)
    {
        _plays?.Stop();
        PlayWait();
        Node.StopMotion();
        Node.Opacity = atOnce ? 1 : 0;
        if (atOnce)
            return;
        Node.FadeTo(1, 0.4f).With(Eases.OutQuad).After(1.8f);
    }

    /// <summary>The two of the last fight, before the next ones are dressed.</summary>
    public void Leave() => Node.FadeTo(0, 0.4f).With(Eases.InQuad);

    /// <summary>Each in a rhythm of his own.</summary>
    void PlayWait()
    {
        var idle = Motions.Boxers.Timelines["idle"];
        Both(idle);
        _ring.Blue.Show(idle.Length * Random.Shared.NextSingle());
        _ring.Red.Show(idle.Length * Random.Shared.NextSingle());
    }

    /// <summary>One jumps for joy, the other sits down, until the next fight.</summary>
    public void ShowWinner(Side color)
    {
        _plays?.Stop();
        var (winner, beaten) = color == Side.Red ? (_ring.Red, _ring.Blue) : (_ring.Blue, _ring.Red);
        _ring.Play(winner, Motions.Boxers.Timelines["winner"]);
        _ring.Play(beaten, Motions.Boxers.Timelines["beaten"]);
    }
}
