/*
 * Holds the choice made ahead and carries it out when DoAutoCmd runs. At most one of the two
 * toggles is on, and _AutoAction mirrors it, so both have to change together.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Whether to take a third card, chosen before the own turn comes.</summary>
public sealed class UIPlayAutoPokdeng : AutoPanel
{
    /// <summary>
    /// HIT is 0 here but 1 in TablePokdeng.CmdType, so a choice goes out through SendHit or
    /// SendStay and must not be cast.
    /// </summary>
    public enum AutoCmdType { NONE = -1, HIT, STAY }

    const float ThinksFor = 1;

    readonly TablePokdeng _table;
    readonly Choice _AutoHit, _AutoStay;
    AutoCmdType _AutoAction = AutoCmdType.NONE;

    public UIPlayAutoPokdeng(TablePokdeng table) => (_table, _AutoHit, _AutoStay) = (table, new("จั่ว", DoToggle), new("อยู่", DoToggle));

    protected override void Attached()
    {
        Node.Add(new Node("AutoStay", UIPlayCmdPokdeng.Stay) { _AutoStay });
        Node.Add(new Node("AutoHit", UIPlayCmdPokdeng.Hit) { _AutoHit });
    }

    void DoToggle(Choice changed)
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        // Turning on HIT while STAY is on stores HIT and puts the other toggle out silently;
        // otherwise its own DoToggle would set the choice back to NONE.
        _AutoAction = !changed.On ? AutoCmdType.NONE : changed == _AutoHit ? AutoCmdType.HIT : AutoCmdType.STAY;
        (changed == _AutoHit ? _AutoStay : _AutoHit).SetSilently(false);
    }

    public override void SetAutoCmd() { }

    public override void ClearToggle()
    {
        _AutoHit.SetSilently(false);
        _AutoStay.SetSilently(false);
        _AutoAction = AutoCmdType.NONE;
    }

    public override IEnumerable<Wait> DoAutoCmd(Action show_cmd)
    {
        // Without a choice the buttons appear at once, and nothing is sent from here.
        if (_AutoAction == AutoCmdType.NONE)
        {
            show_cmd();
            yield break;
        }
        yield return Wait.Seconds(ThinksFor);
        if (_AutoAction == AutoCmdType.HIT)
            _table.SendHit();
        else
            _table.SendStay();
    }
}
