/*
 * Offers the commands of the own turn and sends the chosen one through the table. Offer sets up
 * the buttons from the current Stakes, and the raise slider of the base class gets its limits and
 * amounts from there too, read afresh each time. Fold, check and call go through Send(Action), a
 * raise through Send(long).
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own turn: fold, check or call, raise.</summary>
public sealed class UIPlayCmd(TableNineK table) : RaisePanel("เพิ่ม", Place.BottomRight(204, 56, 17, 12))
{
    /// <summary>
    /// Both lie in the same spot, and Offer makes exactly one of them active.
    /// </summary>
    readonly Node _check = new("Check", Place.BottomRight(166, 56, 231, 12)), _call = new("Call", Place.BottomRight(166, 56, 231, 12));
    GoldButton _ButtonCall = null!;

    protected override void Attached()
    {
        base.Attached();
        _ButtonCall = Answer("ตาม", Look.Blue, SendCall);
        _check.Add(Answer("ผ่าน", Look.Blue, SendCheck));
        _call.Add(_ButtonCall);
        Node.Add(new Node("Fold", Place.BottomRight(146, 56, 407, 12)) { Answer("หมอบ", Look.Red, SendFold) });
        Node.Add(_check);
        Node.Add(_call);

        // They take the place of what could be chosen ahead, and do something else.
        static GoldButton Answer(string text, Gradient colour, Action send) => new(text, colour, send, 26) { PressableAfter = 0.4f };
    }

    protected override void Hidden() => Closed();

    /// <summary>Nobody has bet: there is nothing to call.</summary>
    public override void Offer()
    {
        base.Offer();
        var stakes = table.Stakes;
        // Off when the smallest raise is out of reach: with a highest bet of 100, an own bet of 50
        // and 40 chips, it would take 51.
        _BtnRaise.Enabled = stakes.CanRaise;
        _check.Active = stakes.Raise == 0;
        _call.Active = stakes.Raise != 0;
        // What the call will really cost: a player with 30 chips who is 50 behind sees 30.
        _ButtonCall.Text.Text = $"{LangDB._T("ตาม")} {Helper.ChipText(stakes.GetMaxAutoCall)}";
    }

    public void SendFold() => Send(table.SendFold);
    public void SendCheck() => Send(table.SendCheck);
    public void SendCall() => Send(table.SendCall);

    void Send(Action send)
    {
        Sound(SoundManager.SoundType.CLICK);
        send();
        Acts();
    }

    protected override void Acts() => Qel.FirebaseAT.LogEvent("ninek_game_player_action");

    // ---- raising

    protected override (long Min, long Max) Limits => (table.Stakes.CalMinRaise, table.Stakes.CalMaxRaise);
    protected override float Step => 10;
    protected override long RaiseAt(float part) => table.Stakes.RaiseAt(part);
    protected override long CalQuickRaise(float part) => table.Stakes.CalQuickRaise(part);
    /// <summary>
    /// All of the player's chips, whereas IsMost is the largest raise allowed. With 500 chips and
    /// room for 300 under the table's maximum, 300 is the most but not all.
    /// </summary>
    protected override bool IsAll(long raise) => raise == table.Stakes.Chip;
    protected override bool IsMost(long raise) => raise == table.Stakes.CalMaxRaise;

    protected override void Send(long raise)
    {
        // The amount is added to the own bet. The table sends a call instead when the highest bet
        // has already reached the maximum.
        table.SendRaise(raise);
        UITutorial.Find()?.HideGame04Tuto();
    }

    protected override void Opened() => UITutorial.Open()?.ShowGame03(UIRaise.Find("Slider"));
    protected override void Closed() => UITutorial.Find()?.HideRaiseTuto();
    protected override void Stepped() => UITutorial.Open()?.ShowGame04(_BtnRaise.Node);
}
