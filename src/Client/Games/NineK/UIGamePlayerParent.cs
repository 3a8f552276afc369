using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The NineK table as it is seen: nine seats around a pot. The course of a game stands in UIGamePlayerParent.Game.cs.</summary>
public sealed partial class UIGamePlayerParent() : CardTableView(Ring, Ring.Length), ITableNineKView
{
    /// <summary>Nine places around the table, the own one in the middle of the list.</summary>
    public static readonly Vector2[] Ring =
    [
        new(235, 212), new(480, 125), new(480, -135), new(260, -215), new(0, -230), new(-260, -215), new(-480, -135), new(-480, 125), new(-235, 212),
    ];

    static readonly Surface PotBody = new() { Body = Look.PanelBody, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f, Shadow = 5 };

    readonly Label _TableTong = new(Look.Text(22, 800, Look.Amount) with { EvenDigits = true }) { BestFit = false };
    readonly ChipHeap _pot = new();
    readonly Node _potTotal = new("Total", Place.Centre(136, 34, 0, -53));
    long _shownPot;

    public new TableNineK Model => (TableNineK)base.Model;

    public override SeatWidget NewPlayer() => new UIGamePlayerChildNineK();
    protected override long LeastBuyIn => 10L * Cost;
    protected override bool Shakes => true;

    protected override void AddMiddle()
    {
        _potTotal.Add(new Panel(PotBody));
        _potTotal.Add(new Node("Chip", Place.Left(26, 26, 5)) { new Picture(Resources.Sprite("UI/chips/chip5")) });
        _potTotal.Add(new Node("Text", Place.Inset(32, 0, 12, 0)) { _TableTong });
        _potTotal.Active = false;
        Below.Add(new Node("AllTong", Place.Centre(230, 84, Middle.X, Middle.Y)) { new Node("img", Place.Centre(0, 0)) { _pot }, _potTotal });
    }

    /// <summary>The pot with all bets.</summary>
    protected override void CalTong()
    {
        var total = Model.Data.AllChipOnTable;
        if (total > _shownPot && _potTotal.Active)
        {
            _potTotal.Scale = new(1.15f);
            _potTotal.ScaleTo(1, 0.4f).With(Eases.OutCubic);
        }
        _shownPot = total;
        _potTotal.Active = total > 0;
        if (total <= 0)
            return;
        _TableTong.Text = $"{total:n0}";
        _potTotal.Width = MathF.Max(116, _TableTong.TextWidth + 62);
    }

    // ---- the own turn

    protected override CmdPanel NewCmdPanel() => new UIPlayCmd(Model);
    protected override AutoPanel NewAutoPanel() => new UIPlayAuto(Model);

    public override void ShowCmdUI()
    {
        base.ShowCmdUI();
        // A beginner is told where bets lie as soon as there is something to press.
        if (Model._GameStart && Preferences.GetInt(Const.TUTORIAL_STATE) is 1 or 3)
            After(0.4f, () => TableScene.ShowTutorial(2));
    }

    // ---- voices

    public void PlayTalk(string cmd, string gender, bool allin)
    {
        if (string.IsNullOrEmpty(cmd))
            return;
        var line = allin ? (int)SoundManager.PlayerTalkType.TALK_P_MALE_ALLIN_1 : (int)Helper.CmdMapper(cmd) * 3;
        Sound.playTalkClip(line, 3, gender == "female" ? 1 : 0);
    }
}
