/*
 * Lets the player choose ahead what happens on his turn. DoToggle records the choice in
 * _AutoAction and switches off those that contradict it, SetAutoCmd adapts the offer to the bets
 * so far, and DoAutoCmd finally sends the command or calls show_cmd to ask the player. The amount
 * in _AutoCallKeep ties a single call to the sum the player agreed to.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Whether to check, call or fold when the own turn comes.</summary>
public sealed class UIPlayAuto : AutoPanel
{
    public enum AutoCmdType { NONE = -1, ALWAYS_CHECK, CHECK_OR_FOLD, ALWAYS_CALL, CALL_CURRENT, ALWAYS_FOLD }

    const float ThinksFor = 1;

    readonly Choice _AlwaysCheck, _CheckOrFold, _AlwaysCall, _CallCurrent, _AlwaysFold;
    readonly TableNineK _table;

    /// <summary>The amount that stands on the call, whatever has been bet since.</summary>
    long _AutoCallKeep;
    AutoCmdType _AutoAction = AutoCmdType.NONE;

    public UIPlayAuto(TableNineK table)
    {
        _table = table;
        _AlwaysCheck = Offer("ผ่าน");
        _CheckOrFold = Offer("ผ่าน/หมอบ");
        _AlwaysCall = Offer("ตามทุกยอด");
        _CallCurrent = Offer("ตาม");
        _AlwaysFold = Offer("หมอบ");

        // They take the place of the buttons that have just been pressed.
        Choice Offer(string text) => new(text, DoToggle) { PressableAfter = 1 };
    }

    public AutoCmdType Chosen => _AutoAction;

    protected override void Attached()
    {
        var rows = new Node("Choices", Place.BottomRight(10, 50, 17, 14)) { new Rows { Columns = 0, Gap = 10 } };
        foreach (var (choice, name) in new[] { (_AlwaysFold, "AlwaysFold"), (_CheckOrFold, "CheckOrFold"), (_AlwaysCheck, "AlwaysCheck"), (_CallCurrent, "CallCurrent"), (_AlwaysCall, "AlwaysCall") })
            rows.Add(new Node(name, Place.Centre(166, 50)) { choice });
        Node.Add(rows);
    }

    // ---- the player chooses

    void DoToggle(Choice changed)
    {
        Qel.FirebaseAT.LogEvent("ninek_game_player_action");
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_MINOR);
        // Only choices that can be seen together need to exclude each other. Check and
        // check-or-fold show while nothing is to be paid, call and fold while something is.
        // Calling any amount is on offer in both cases, so it excludes all four others.
        var (action, excluded) = changed == _AlwaysCheck ? (AutoCmdType.ALWAYS_CHECK, new[] { _CheckOrFold, _AlwaysCall })
            : changed == _CheckOrFold ? (AutoCmdType.CHECK_OR_FOLD, [_AlwaysCheck, _AlwaysCall])
            : changed == _AlwaysCall ? (AutoCmdType.ALWAYS_CALL, [_AlwaysCheck, _CheckOrFold, _CallCurrent, _AlwaysFold])
            : changed == _CallCurrent ? (AutoCmdType.CALL_CURRENT, [_AlwaysFold, _AlwaysCall])
            : (AutoCmdType.ALWAYS_FOLD, [_CallCurrent, _AlwaysCall]);
        // Switching off the current choice leaves none, and the player will be asked on his turn.
        _AutoAction = changed.On ? action : AutoCmdType.NONE;
        foreach (var other in excluded)
            other.SetSilently(false);
    }

    /// <summary>Offers what makes sense after the bets so far. A call of an amount that has changed is no longer chosen.</summary>
    public override void SetAutoCmd()
    {
        var stakes = _table.Stakes;
        var call = stakes.GetMaxAutoCall;
        // Nothing to pay: the own bet equals the highest, which also holds when both are zero.
        var free = stakes.Raise == stakes.Bet;
        if (!free)
        {
            // Somebody has bet since check-or-fold was on offer, so its state passes to the fold
            // button that replaces it. This needs the old visibility, which the end of the method
            // overwrites.
            if (_CheckOrFold.Node.Active)
                _AlwaysFold.SetSilently(_CheckOrFold.On);
            // The call is capped by the player's chips. With a bet of 40 and 50 chips left, a rise
            // of the highest bet from 100 to 200 leaves the call at 50, and the choice stands.
            if (call != _AutoCallKeep)
            {
                if (_CallCurrent.On)
                {
                    _CallCurrent.SetSilently(false);
                    _AutoAction = AutoCmdType.NONE;
                }
                _AutoCallKeep = call;
                _CallCurrent.Text.Text = $"{LangDB._T("ตาม")} {Helper.ChipText(call)}";
                // Another amount is another choice: it appears anew.
                _CallCurrent.Node.Active = false;
            }
            else if (_AlwaysFold.On)
            {
                _AutoAction = AutoCmdType.ALWAYS_FOLD;
            }
        }
        _AlwaysCheck.Node.Active = _CheckOrFold.Node.Active = free;
        _CallCurrent.Node.Active = _AlwaysFold.Node.Active = !free;
    }

    public override void ClearToggle()
    {
        foreach (var choice in new[] { _AlwaysCheck, _CheckOrFold, _AlwaysCall, _CallCurrent })
            choice.SetSilently(false);
        _AutoAction = AutoCmdType.NONE;
    }

    // ---- the own turn has come

    public override IEnumerable<Wait> DoAutoCmd(Action show_cmd)
    {
        // Zero means that nobody has bet in this round, so a check is possible.
        var raise = _table.Stakes.Raise;
        if (_AutoAction != AutoCmdType.NONE)
            yield return Wait.Seconds(ThinksFor);
        // The order of the cases counts. Without a bet, the first one turns check-or-fold and
        // calling any amount into a check; with one, they fall through to fold and call. Checking
        // only, against a bet, and a call whose amount has changed since give null, and the player
        // decides himself.
        Action? send = _AutoAction switch
        {
            AutoCmdType.ALWAYS_CHECK or AutoCmdType.CHECK_OR_FOLD or AutoCmdType.ALWAYS_CALL when raise == 0 => _table.SendCheck,
            AutoCmdType.CHECK_OR_FOLD or AutoCmdType.ALWAYS_FOLD => _table.SendFold,
            AutoCmdType.ALWAYS_CALL => _table.SendCall,
            AutoCmdType.CALL_CURRENT when _table.Stakes.GetMaxAutoCall == _AutoCallKeep => _table.SendCall,
            _ => null,
        };
        (send ?? show_cmd)();
        ClearToggle();
    }
}
