using System.Numerics;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The chip and gold counters of the top bar; their plus signs lead to the shop.</summary>
public sealed class UITopMenu : Component
{
    const float CountSeconds = 0.6f;

    readonly Counter _UserChip = new(), _UserGold = new();

    protected override void Shown()
    {
        UpdateUserChip();
        UpdateUserGold();
        Remote.OnUpdateUserChip += UpdateUserChip;
        Remote.OnUpdateUserGold += UpdateUserGold;
    }

    protected override void Hidden()
    {
        Remote.OnUpdateUserChip -= UpdateUserChip;
        Remote.OnUpdateUserGold -= UpdateUserGold;
        _UserChip.Forget();
        _UserGold.Forget();
    }

    public void UpdateUserChip() => _UserChip.Show(Game.Me.Chip, this);
    public void UpdateUserGold() => _UserGold.Show(Game.Me.Gold, this);

    public Node ChipCounter(Place place) => _UserChip.Make("Chip", place, Resources.Sprite("UI/chips/chip5"), UIShop.OpenChips);
    public Node GoldCounter(Place place) => _UserGold.Make("Gold", place, Resources.Sprite("UI/effect/win_coin1"), UIShop.OpenGold);

    /// <summary>An amount that runs up or down to its new value; a gain jumps out for a moment.</summary>
    sealed class Counter
    {
        readonly Label _text = new(Look.Counter);
        long _amount = -1;
        Tween? _count;

        public Node Make(string name, Place place, Sprite? icon, Action more) => new(name, place)
        {
            new Panel(Look.Pill),
            new Node("Icon", Place.Left(36, 36, 6)) { new Picture(icon) },
            new Node("Amount", Place.Inset(46, 0, 46, 0)) { _text },
            new Node("More", Place.Right(32, 32, 7)) { new RoundButton(Resources.Icon("plus"), Look.Green, more, 4, rim: 0) { Enabled = UIShop.Exists } },
        };

        /// <summary>The next amount stands there at once.</summary>
        public void Forget() => _amount = -1;

        public void Show(long amount, Component host)
        {
            if (amount == _amount)
                return;
            _count?.Stop();
            var from = _amount;
            _amount = amount;
            if (from < 0)
            {
                _text.Text = Game.UpdateUserChip(amount);
                return;
            }
            // The last step shows the amount itself: a float does not hold all of its digits.
            _count = Tween.Value(host, 0, 1, CountSeconds, part => _text.Text = Game.UpdateUserChip(part >= 1 ? amount : from + (long)((amount - from) * (double)part)));
            if (amount > from)
            {
                _text.Node.Scale = new Vector2(1.15f);
                _text.Node.ScaleTo(1, CountSeconds);
            }
        }
    }
}
