using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

// The cards on their way from the dealer to the seats.
public abstract partial class CardTableView
{
    const float CardEvery = 0.1f, CardFlies = 0.5f;

    public void CoTableNewGame(List<Table.PlayersTong> player_tong)
    {
        Sound.playAudioClip(SoundManager.SoundType.CARD_SHUFFLE);
        Croupier?.Pose("deal");
        Model.Later(1, () =>
        {
            foreach (var slot in Slots)
                slot.Shade = 1;
            if (!SomebodyDeals)
                return;
            // Only then is it known where the ring has turned his seat.
            Model.Later(0.5f, () => MoveDealerSign(1));
            Shuffled(player_tong);
        });
    }

    /// <summary>The cards are shuffled, and the dealer's sign is on its way.</summary>
    protected virtual void Shuffled(List<Table.PlayersTong> player_tong) { }

    /// <summary>The game ended while it was still being dealt: nothing more of the deal is shown.</summary>
    protected bool StopsDeal()
    {
        if (!Model._GameEnded)
            return false;
        ClearData();
        return true;
    }

    /// <summary>Where cards come from.</summary>
    protected virtual Vector2 Deck => Croupier?.Hand ?? DealerSeat;

    /// <summary>One card after another leaves the deck, round by round: to each seat that plays the cards of these places.</summary>
    protected void Deal(int first, int end)
    {
        var after = 0f;
        Croupier?.Pose("deal");
        for (var place = first; place < end; place++)
            for (var seat = 0; seat < Slots.Count; seat++)
                if (IsDealt(seat))
                {
                    var (idx, to) = (place, seat);
                    if (after == 0)
                        ThrowCard(idx, to, first == 0);
                    else
                        Model.Later(after, () => ThrowCard(idx, to, first == 0));
                    after += CardEvery;
                }
        Model.Later(after + 0.4f, () => Croupier?.Pose("idle"));
    }

    /// <summary>Who plays gets cards.</summary>
    protected virtual bool IsDealt(int seat) => Plays(Player(seat));

    /// <summary>The one whom a card is for. He may have left, and somebody else may wait in his seat.</summary>
    CardSeat? Playing(int seat) => Plays(Player(seat)) ? Widget(seat) : null;

    protected virtual void ThrowCard(int idx, int seat, bool sounds)
    {
        if (Playing(seat) is { } player)
            ThrowCard(player.HandOnScreen, player.CardSize, sounds, () => ShowPlayerCard(idx, seat));
    }

    /// <summary>A back flies from the deck to a place on the canvas.</summary>
    protected void ThrowCard(Vector2 to, float size, bool sounds, Action landed)
    {
        var card = new Node("CardDeal", Place.Centre(UIHand.Width, UIHand.Height)) { new Picture(Helper.LoadCard(Helper.CardBack)) };
        Above.Add(card);
        card.ScreenPosition = Deck;
        card.Scale = new(0.45f);
        card.Rotation = 20;
        card.ScaleTo(size, CardFlies).With(Eases.InQuad);
        card.RotateTo(card.ScreenPosition.X > to.X ? 200 : -160, CardFlies).With(Eases.InOutQuad);
        card.FlyTo(to, CardFlies).With(Eases.InQuart).Arc(24).Then(() =>
        {
            if (sounds)
                Sound.playAudioClip(SoundManager.SoundType.CARD_GABLE);
            card.Remove();
            landed();
        });
        Croupier?.Flick();
    }

    void ShowPlayerCard(int idx, int seat)
    {
        if (Playing(seat) is not { } player)
            return;
        Model.CardLanded(idx, seat);
        player.ShowPlayerCard(idx, seat);
    }

    public virtual void ShowBacks(int seat, int count) => Widget(seat)?.ShowAnotherPlayerCard(count);

    public virtual void ShowOpenCardEffect(int seat) => Widget(seat)?.ShowOpenCardEffect();
}
