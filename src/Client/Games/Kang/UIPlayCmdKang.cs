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
        _Lai.Add(new GoldButton("ไหล", Look.Green, () => Send(() => TableKang.SendLai(table.SelectedCard)), 30));
        foreach (var button in new[] { _Kang, _Draw, _Discard, _Lai })
            Node.Add(button);
    }

    public override void Offer()
    {
        if (Game.GetSceneGame<SceneGameKang>()?.Model is not { } model)
            return;
        var claims = model.GetTablePlayerData()?.Cards?.Cards.FindIndex(card => Helper.CardToTypeKang(card) == model.Lai.card) ?? -1;
        if (model.IsSecondTurn)
            claims = -1;
        _Discard.Active = model.IsSecondTurn;
        _Kang.Active = _Draw.Active = !model.IsSecondTurn;
        _Lai.Active = claims >= 0;
        table.AutoSelectCard(claims);
    }

    static void Send(Action send)
    {
        SoundManager.Click();
        send();
        Qel.FirebaseAT.LogEvent("kang_game_player_action");
    }
}
