using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own bet: the last one again, twice as much, or an amount to choose. It can be made once, and the panel is gone.</summary>
public sealed class UIBetCmd(TablePokdeng table) : RaisePanel("วางเดิมพัน", Place.BottomRight(262, 56, 17, 12))
{
    GoldButton _ButtonSame = null!, _Button2Time = null!;

    protected override void Attached()
    {
        base.Attached();
        _ButtonSame = new("เท่าเดิม", Look.Violet, SendSame, 25);
        _Button2Time = new("x2", Look.Violet, Send2Time, 29);
        Node.Add(new Node("Same", Place.BottomRight(146, 56, 407, 12)) { _ButtonSame });
        Node.Add(new Node("Double", Place.BottomRight(110, 56, 287, 12)) { _Button2Time });
        // Who lets the time pass is in all the same.
        Node.Add(new Node("Least", Place.BottomRight(248, 30, 563, 25)) { new Panel(Look.Tag), new Label(Look.Text(15, 700, Look.Quiet), string.Format(LangDB._T("ไม่เลือก = เดิมพันขั้นต่ำ {0}"), Helper.ChipText(Limits.Min))) });
    }

    public override void Offer()
    {
        base.Offer();
        _ButtonSame.Enabled = _Button2Time.Enabled = table.TableLastRaise > 0;
    }

    public void SendSame() => Press(table.SendSame);
    public void Send2Time() => Press(table.Send2Time);

    void Press(Action send)
    {
        Sound(SoundManager.SoundType.CLICK);
        send();
        Acts();
    }

    protected override void Acts() => Qel.FirebaseAT.LogEvent("pokdeng_game_player_action");

    // ---- an amount to choose

    protected override (long Min, long Max) Limits => table.BetLimits;
    protected override float Step => Limits.Max / 10f;
    protected override long RaiseAt(float part) => Limits.Min + (long)((Limits.Max - Limits.Min) * (double)part);
    protected override long CalQuickRaise(float part) => Limits.Max < Limits.Min ? Limits.Max : RaiseAt(part);
    protected override bool IsAll(long raise) => raise == table.GetTablePlayerData()?.Chip;
    protected override void Send(long raise) => table.SendRaise(raise);
}
