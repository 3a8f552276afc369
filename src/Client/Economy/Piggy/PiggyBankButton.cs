using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The pig among the lobby's offers. It lets the pig fill between two messages of the server, for the window, too; what
/// comes in beside that falls into it.
/// </summary>
public sealed class PiggyBankButton : Component, IPiggyBankButton, IUpdate
{
    const float Day = 86_400;

    readonly Node _PigFull = new("Full", Place.TopRight(58, 24, 6, 6)) { new Panel(Look.Tag), new Node("Text") { new Label(Look.Text(14, 800, Look.Amount)), new DetectTextLang("เต็มแล้ว") } };

    /// <summary>In its last day the button tells the time.</summary>
    public static string? LastDay() => PiggyBank.Data is { time: > 0 and < Day } ? PiggyBank.GetTimeText() : null;

    protected override void Attached()
    {
        _PigFull.Active = false;
        Node.Add(_PigFull);
    }

    protected override void Created() => PigFull(PiggyBank.Data is { Full: true });

    public void Update()
    {
        if (PiggyBank.Data is not { } pig)
            return;
        // It was broken, and another one begins.
        if (!pig.Full)
            PigFull(false);
        if (pig.time <= 0)
        {
            pig.time = 0;
            return;
        }
        // The machine may have slept.
        var seconds = (long)(Clock.Now - pig.Counted);
        if (seconds < 1)
            return;
        pig.Counted += seconds;
        pig.cur_chip = Math.Max(pig.cur_chip, Math.Min(pig.cur_chip + pig.cps * seconds, pig.max_chip));
        pig.time = Math.Max(0, pig.time - seconds);
    }

    public void PigFull(bool full)
    {
        if (full && !_PigFull.Active)
            Qel.FirebaseAT.LogEvent("piggybank_full");
        _PigFull.Active = full;
    }

    /// <summary>Chips fall into the pig; into a full one they don't.</summary>
    public void PlayStateRecive(long chip)
    {
        if (chip <= 0 || PiggyBank.Data is { Full: true })
        {
            PlayStateFull();
            return;
        }
        Game.GetSoundManager().playAudioClip("show_pig_coin");
        for (var i = 0; i < 3; i++)
        {
            var coin = new Node("Coin", Place.Top(22, 22, i * 14 - 14, -16)) { new Picture(Resources.Sprite("UI/chips/chip5")) };
            Node.Add(coin);
            coin.MoveTo(0, -30, 0.4f).With(Eases.InQuad).After(i * 0.14f);
            coin.Remove(0.42f + i * 0.14f);
        }
        var text = new Node("Chips", Place.Centre(130, 34, 0, 6)) { new Label(Look.Outlined(24, 5, Look.Amount), $"+{Helper.ChipText(chip)}") };
        Node.Add(text);
        text.MoveBy(0, 30, 1.6f).With(Eases.OutQuad).After(0.4f);
        text.FadeTo(0, 0.4f).After(1.6f);
        text.Remove(2);
        Nod(1.08f);
    }

    void PlayStateFull() => Nod(1.04f);

    void Nod(float scale)
    {
        Node.Scale = new(scale);
        Node.ScaleTo(1, 0.6f).With(Eases.OutBack);
    }
}
