using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own turn: fold, check or call, raise.</summary>
public sealed class UIPlayCmd() : RaisePanel("เพิ่ม", Place.BottomRight(204, 56, 17, 12))
{
    readonly Node _check = new("Check", Place.BottomRight(166, 56, 231, 12)), _call = new("Call", Place.BottomRight(166, 56, 231, 12));
    GoldButton _ButtonCall = null!;

    protected override void Attached()
    {
        base.Attached();
        _ButtonCall = new("ตาม", Look.Blue, SendCall, 26);
        _check.Add(new GoldButton("ผ่าน", Look.Blue, SendCheck, 26));
        _call.Add(_ButtonCall);
        Node.Add(new Node("Fold", Place.BottomRight(146, 56, 407, 12)) { new GoldButton("หมอบ", Look.Red, SendFold, 26) });
        Node.Add(_check);
        Node.Add(_call);
    }

    protected override void Shown()
    {
        base.Shown();
        _BtnRaise.Enabled = Stakes.Now.CanRaise;
    }

    protected override void Hidden() => Closed();

    /// <summary>Nobody has bet: there is nothing to call.</summary>
    public override void Offer()
    {
        var stakes = Stakes.Now;
        _check.Active = stakes.Raise == 0;
        _call.Active = stakes.Raise != 0;
        _ButtonCall.Text.Text = $"{LangDB._T("ตาม")} {Helper.ChipText(stakes.GetMaxAutoCall)}";
    }

    static TableNineK? Table => Game.GetSceneGame<SceneGameNineK>()?.Model;

    public void SendFold() => Send(static table => table.SendFold());
    public void SendCheck() => Send(static table => table.SendCheck());
    public void SendCall() => Send(static table => table.SendCall());

    void Send(Action<TableNineK> send)
    {
        Sound(SoundManager.SoundType.CLICK);
        if (Table is { } table)
            send(table);
        Acts();
    }

    protected override void Acts() => Qel.FirebaseAT.LogEvent("ninek_game_player_action");

    // ---- raising

    protected override (long Min, long Max) Limits => (Stakes.Now.CalMinRaise, Stakes.Now.CalMaxRaise);
    protected override float Step => 10;
    protected override long RaiseAt(float part) => Stakes.Now.RaiseAt(part);
    protected override long CalQuickRaise(float part) => Stakes.Now.CalQuickRaise(part);
    protected override bool IsAll(long raise) => raise == Stakes.Now.Chip || raise == Stakes.Now.Max;

    protected override void Send(long raise)
    {
        Table?.SendRaise(raise);
        UITutorial.Find()?.HideGame04Tuto();
    }

    protected override void Opened() => UITutorial.Open()?.ShowGame03(UIRaise.Find("Slider"));
    protected override void Closed() => UITutorial.Find()?.HideRaiseTuto();
    protected override void Stepped() => UITutorial.Open()?.ShowGame04(_BtnRaise.Node);
}
