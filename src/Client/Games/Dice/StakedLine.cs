using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The line on the cloth: what the own player has bet, or what to do to play.</summary>
public sealed class StakedLine(UIGamePlayerParentHilo board) : Component, IUpdate
{
    const float WarningLasts = 2;

    static readonly TextStyle Says = Look.Text(16, 700, Look.OnFelt), Warns = Look.Text(16, 800, new(0xff, 0x9a, 0x8a));

    readonly Label _text = new(Says);
    (string, long) _shown;
    string _warning = "";
    double _warned = -WarningLasts;

    /// <summary>For a moment in place of what stands there.</summary>
    public void Warn(string warning) => (_warning, _warned) = (warning, Clock.Time);

    protected override void Attached() => Node.Add(new Node("Text") { _text });

    public void Update()
    {
        var table = board.Model;
        var warns = Clock.Time - _warned < WarningLasts;
        var says = warns ? _warning
            : table.Staked > 0 ? "เดิมพันของคุณ : {0}"
            : !table.IsPlayerSited ? "นั่งก่อน แล้วร่วมเดิมพันได้เลย"
            : table.IsKing ? "คุณเป็นเจ้ามือ"
            : table.TangAllow ? "เลือกชิป แล้วแตะช่องที่ชอบ"
            : table.GetTablePlayerData()?.Status == GamePlayer.GamePlayerStatus.WAIT ? "คุณเริ่มเล่นได้ในรอบต่อไป"
            : "";
        if (_shown == (says, table.Staked))
            return;
        if (_shown.Item1 != says)
            Beat(warns || table.TangAllow && table.Staked == 0);
        _shown = (says, table.Staked);
        _text.Style = warns ? Warns : Says;
        _text.Text = string.Format(LangDB._T(says), Helper.ChipText(table.Staked));
    }

    /// <summary>Who doesn't know what to do looks at what moves.</summary>
    void Beat(bool beats)
    {
        Node.StopMotion();
        Node.Scale = new(1);
        if (beats)
            Node.ScaleTo(1.07f, 0.5f).With(Eases.InOutSine).PingPong();
    }
}
