using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The own turn: call or draw, or lay cards on the last discard; after a draw only discard. The server hears the first press.</summary>
public sealed class UIPlayCmdKang(UIGamePlayerParentKang table) : CmdPanel
{
    readonly Node _Kang = new("Kang", Place.BottomRight(152, 58, 392, 11)), _Draw = new("Draw", Place.BottomRight(152, 58, 228, 11));
    readonly Node _Discard = new("Discard", Place.BottomRight(190, 58, 26, 11)), _Lai = new("Lai", Place.BottomRight(190, 58, 26, 11));

    protected override void Attached()
    {
        _Kang.Add(new GoldButton("แคง", Look.Red, () => Send(TableKang.SendKang), 27));
        _Draw.Add(new GoldButton("จั่ว", Look.Blue, () => Send(TableKang.SendDraw), 27));
        _Discard.Add(new GoldButton("ทิ้ง", Look.Green, () => Send(() => TableKang.SendDiscard(table.SelectedCard)), 30));
        _Lai.Add(new GoldButton("ไหล", Look.Green, () => Send(Claim), 30));
        foreach (var button in new[] { _Kang, _Draw, _Discard, _Lai })
            Node.Add(button);
    }

    /// <summary>The first card in the own hand that can be laid on somebody's last discard, -1 for none.</summary>
    int FirstClaim()
    {
        var model = table.Model;
        return model.IsSecondTurn || model.Lai.seat == model.GetPlayerSeat() ? -1
            : model.GetTablePlayerData()?.Cards?.Cards.FindIndex(card => Helper.CardToTypeKang(card) == model.Claimable) ?? -1;
    }

    public override void Offer()
    {
        var claims = FirstClaim();
        _Discard.Active = table.Model.IsSecondTurn;
        _Kang.Active = _Draw.Active = !table.Model.IsSecondTurn;
        _Lai.Active = claims >= 0;
        table.AutoSelectCard(claims);
    }

    /// <summary>Whatever was touched meanwhile, only one group can be laid.</summary>
    void Claim()
    {
        table.AutoSelectCard(FirstClaim());
        TableKang.SendLai(table.SelectedCard);
    }

    static void Send(Action send)
    {
        SoundManager.Click();
        send();
        Qel.FirebaseAT.LogEvent("kang_game_player_action");
    }
}
