using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The head of the ring: who fights, how it stands, and a clock that counts the round and then the break.</summary>
public sealed class BoxingProgressBar : Component, IUpdate
{
    /// <summary>Each point of difference moves the border by so many hundredths of the bar; it may run past the end.</summary>
    const float AMPLIFIED_DAMAGE = 1.7f;

    readonly FightBar _fighters = new(BoxerLooks.Bust);
    readonly ArenaClock _TimeLeft = new();

    /// <summary>What the clock says above the seconds: the round, 0 for the break.</summary>
    int? _round;

    /// <summary>What the clock's ring is full at, in the round and in the break.</summary>
    float _plays, _waits;

    static BoxingFieldData Field => BoxingGameController.Field;

    protected override void Attached()
    {
        Node.Add(new Node("Bar", ArenaLook.Top) { _fighters });
        Node.Add(new Node("Clock", ArenaClock.Place) { _TimeLeft });
    }

    public void UpdateObject()
    {
        Name(_fighters.RedName, Field.redBoxer.data);
        Name(_fighters.BlueName, Field.blueBoxer.data);
        UpdateHP();
        _waits = Field.fullTime;

        static void Name(DetectTextLang label, BoxerData? who) => label.Setarg("{0}{1} {2}", who?.prefix ?? "", who?.firstName ?? "", who?.lastName ?? "");
    }

    public void UpdateHP() => _fighters.Gauge.Push(0.5f - AMPLIFIED_DAMAGE * (Field.redBoxer.hp - Field.blueBoxer.hp) / 100);

    /// <param name="length">That of all the round shows. What the phase has beyond it comes last.</param>
    public void UpdatePlayTime(float length) => (_plays, _waits) = (length, Field.fullTime - length);

    /// <summary>The faces are taken of the same figures that fight.</summary>
    public void CaptureBoxer()
    {
        foreach (var (face, boxer) in new[] { (_fighters.Red, Field.redBoxer), (_fighters.Blue, Field.blueBoxer) })
        {
            BoxerLooks.Dress(face.Figure, boxer.components);
            face.Take();
        }
    }

    public void Update()
    {
        var left = Field.TimeLeft;
        if (left <= 0)
        {
            _TimeLeft.Hide();
        }
        else if (left > _waits)
        {
            UpdateRound(Field.currentRound);
            _TimeLeft.Show(left - _waits, _plays);
        }
        else
        {
            UpdateRound(0);
            _TimeLeft.Show(left, _waits);
        }
    }

    void UpdateRound(int round)
    {
        if (round == _round)
            return;
        _round = round;
        if (round <= 0)
            _TimeLeft.ShowRound("รอ");
        else
            _TimeLeft.ShowRound("{0}:{1}", "ยก", round.ToString());
    }
}
