/*
 * Builds the calendar window and the large show of today's presents. Template makes the component,
 * lays its nine slots out in the window and stacks window, hostess and reward show under one page
 * node. SetRewardChild fills the show with one RewardTile for each present of the day, and can run
 * again when the days change. The show stays hidden until DoRewardShow turns it on. The tiles read
 * item ids by range to choose picture, ground and text.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// How the calendar looks: nine places in two rows, and a hostess who brings it.
public sealed partial class UILoginBonus
{
    const float Gap = 12, Left = 33, Top = 56, RewardSize = 1.3f;

    /// <summary>The packs of chips that belong to the places.</summary>
    static readonly int[] Packs = [1, 2, 4, 3, 5, 6, 7, 7, 8];

    readonly UILoginBonusChild[] _slots = [.. Enumerable.Range(0, Places).Select(static place => new UILoginBonusChild(place))];
    readonly GoldButton _RecieveButton;
    readonly UIFade _rewardFade = new(4);
    readonly Node _RewardShow = new("Reward") { Active = false, Opacity = 0 }, _RewardParent = new("Tiles", Place.Centre(10, RewardTile.Height)) { new Rows { Columns = 0, Gap = 18, KeepSize = true } };

    UILoginBonus() => _RecieveButton = new("รับรางวัล", Look.Green, RecieveOrClose, 40);

    public static Node Template()
    {
        var calendar = new UILoginBonus();
        var window = new Node("Window", Place.Centre(942, 626, 133, -29))
        {
            new WindowFrame("โบนัสประจำวัน", calendar.Close) { Ground = new WindowLight(new(0xa0, 0x5c, 0xff), 460, 260, 0, 90, 0.4f, rays: 0).Make() },
            new Node("Receive", Place.Bottom(340, 82, 0, 33)) { calendar._RecieveButton, new ReturnKey() },
        };
        // Runs from left to right, each slot moving x on by its own width and the gap. Both rows
        // come to 876 (158 + 158 + 196 + 158 + 158 and 158 + 196 + 158 + 328, with their gaps),
        // which leaves 33 on either side of a window 942 wide.
        var (x, y) = (Left, Top);
        foreach (var slot in calendar._slots)
        {
            // The sixth place starts the second row, at 56 + 206 + 12 = 274.
            if (slot.Place == 5)
                (x, y) = (Left, Top + UILoginBonusChild.Height + Gap);
            var size = new Vector2(slot.Width, UILoginBonusChild.Height);
            // Place.At gets the middle of the slot, hence the halves: the first lies at 33 + 79 =
            // 112 and -(56 + 103) = -159.
            window.Add(new Node($"Day{slot.Place + 1}", Place.At(0, 1, size.X, size.Y, x + size.X / 2, -y - size.Y / 2)) { slot });
            x += size.X + Gap;
        }
        calendar._RewardShow.Add(calendar._rewardFade);
        calendar._RewardShow.Add(new Panel(new Surface { Body = new SKColor(0x0a, 0x05, 0x20, 205), Radius = 0 }));
        calendar._RewardShow.Add(new Block());
        calendar._RewardShow.Add(new Node("Rays", Place.Centre(860, 860)) { new SunRays(turning: 18) });
        calendar._RewardShow.Add(calendar._RewardParent);
        return new Node("UILoginBonus")
        {
            calendar,
            window,
            new Node("Hostess", Place.Bottom(502.2f, 641.7f, -482)) { new Hostess(1) },
            calendar._RewardShow,
        }.Over(Layer.Pages, calendar.Close, blurs: true);
    }

    // ---- what the player gets

    void SetRewardChild()
    {
        // The old tiles must be gone before the children are counted below.
        _RewardParent.RemoveChildrenNow();
        // A second round uses the same packs: day 12 is place 2 and gets pack 4. HasRun was
        // checked before, so the day exists and is not empty.
        var place = (_date - 1) % Places;
        foreach (var reward in _days[_date - 1])
        {
            var tile = new RewardTile(reward, Packs[place]);
            var node = new Node($"{reward.ItemID}", Place.Centre(RewardTile.Width, RewardTile.Height)) { tile };
            _RewardParent.Add(node);
            if (tile.IsThing)
                node.ToBack();
        }
        var count = _RewardParent.Children.Count;
        // The 18 must match the gap of the Rows that hold the tiles. Four tiles are 838 wide and
        // keep the scale of 1.3; five are 1052 and shrink to about 1.14 to stay within 1200.
        _RewardParent.Width = count * RewardTile.Width + (count - 1) * 18;
        _RewardParent.Scale = new(MathF.Min(RewardSize, 1200 / _RewardParent.Width));
    }

    /// <summary>One of today's presents, large.</summary>
    sealed class RewardTile(LoginBonus.LoginBonusData reward, int pack) : Component
    {
        public const float Width = 196, Height = 226;
        /// <summary>
        /// Bounds of the id ranges tested below. 401 itself is neither a thing nor counted.
        /// </summary>
        const int Chips = 351, Vip = 375, Emotion = 401;

        /// <summary>Something for the bag, and no chips or points.</summary>
        public bool IsThing => reward.ItemID is < Chips or > Emotion;

        protected override void Attached()
        {
            var counts = reward.ItemID is >= Chips and < Emotion;
            // Ids 351 to 374 and 381 to 400 show the pack of the place; 375 to 380 and whatever is
            // not counted show their own icon.
            var picture = counts && reward.ItemID is < Vip or > 380 and < Emotion ? Resources.Sprite($"UI/large/chip_{pack}") : ItemsDB.GetIcon(reward.ItemID);
            Node.Add(new Panel(IsThing ? WareGround.Violet : WareGround.Red));
            Node.Add(new Node("Image", Place.Top(132, 132, 0, 16)) { new Picture(picture) });
            Node.Add(new Node("Name", Place.BottomBar(34, counts ? 26 : 40, 10)) { new Label(Look.Outlined(counts ? 23 : 18, 5, Look.Amount), Name(counts)) });
            if (!counts)
                Node.Add(new Node("Desc", Place.BottomBar(26, 14, 10)) { new Label(Look.Outlined(15), LangDB._T(Desc)) });
        }

        string Desc => reward.ItemID == Emotion ? "อีโมชั่นแกล้งเพื่อน" : ItemsDB.IsGift(reward.ItemID) ? "ของตกแต่งเสริมดวง" : ItemsDB.GetItem(reward.ItemID).Desc;

        string Name(bool counts)
        {
            // For these the item's description serves as the name, so no second line is added.
            if (counts)
                return LangDB._T(ItemsDB.GetItem(reward.ItemID).Desc);
            var name = LangDB._T(ItemsDB.GetName(reward.ItemID));
            // A rent above zero gives the days, otherwise the quantity is told.
            return reward.Rent > 0 ? $"{name} ({reward.Rent} {LangDB._T("วัน")})" : $"{name} ({reward.Quantity} {LangDB._T("ชิ้น")})";
        }
    }
}
