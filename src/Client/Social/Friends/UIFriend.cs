/*
 * Switches between four friend pages with a column of tabs, and has a sticker hop at each change.
 * The tabs share one toggle group, and each reports both its on and its off to Show, which makes
 * its page active or inactive. Opening the hub chooses the first tab, and closing it switches them
 * all off.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The hub's friends: four pages, chosen at the left.</summary>
public sealed partial class UIFriend : Component
{
    readonly ToggleGroup _group = new();
    readonly Node _FriendAll = Page(new FriendAll()), _FriendInvite = Page(new FriendInvite()), _FriendRecommended = Page(new FriendRecommended()), _Block = Page(new FriendBlock());
    readonly SideTab _FriendAllToggle, _FriendInviteToggle, _FriendRecommendedToggle, _BlockToggle;
    readonly Picture _sticker = new();

    public UIFriend()
    {
        _FriendAllToggle = new("เพื่อนทั้งหมด", "friends", _group, on => Show(_FriendAll, on));
        _FriendInviteToggle = new("คำขอเป็นเพื่อน", "bell", _group, on => Show(_FriendInvite, on, "Social_Friend_Toggle_Invite"));
        _FriendRecommendedToggle = new("เพื่อนแนะนำ", "star", _group, on => Show(_FriendRecommended, on, "Social_Friend_Toggle_Recommended"));
        _BlockToggle = new("ผู้เล่นที่บล็อก", "lock", _group, on => Show(_Block, on, "Social_Friend_Toggle_Block"));
    }

    static Node Page(FriendPage page) => new Node(page.GetType().Name, UISocial.Page) { Active = false }.Holding(page);

    SideTab[] Tabs => [_FriendAllToggle, _FriendInviteToggle, _FriendRecommendedToggle, _BlockToggle];

    protected override void Attached()
    {
        // Tabs are 56 high and 64 apart, so they start at 0, 64, 128 and 192 with gaps of 8.
        var y = 0f;
        foreach (var tab in Tabs)
        {
            Node.Add(new Node("Tab", Place.TopLeft(UISocial.Side, 56, 0, y)) { tab });
            y += 64;
        }
        Node.Add(new Node("Light", Place.BottomLeft(UISocial.Side, 220)) { new Panel(new WindowLight(new(0x9a, 0x6c, 0xf0), 130, 110, rays: 0)) });
        Node.Add(new Node("Floor", Place.BottomLeft(UISocial.Side, 40, 0, -12)) { new Panel(new WindowLight(SKColors.Black, 74, 12, strength: 0.75f, rays: 0)) });
        Node.Add(new Node("Sticker", Place.BottomLeft(180, 180, 22, 0).WithPivot(0.5f, 0) with { Position = new(UISocial.Side / 2, 0) }) { _sticker });
        foreach (var page in new[] { _FriendAll, _FriendInvite, _FriendRecommended, _Block })
            Node.Add(page);
    }

    protected override void Shown() => _FriendAllToggle.On = true;

    protected override void Hidden()
    {
        foreach (var tab in Tabs)
            tab.On = false;
    }

    /// <summary>
    /// Call it once the hub is shown: Shown chooses the first tab and would override an earlier
    /// choice.
    /// </summary>
    public void ShowRecommended() => _FriendRecommendedToggle.On = true;

    void Show(Node page, bool on, string? name = null)
    {
        // Only switching on is logged, and the first page passes no name, so its opening leaves no
        // entry.
        if (on && name is not null)
            Node.GetAbove<UISocial>()?.LogOnce(name);
        page.Active = on;
        if (!on)
            return;
        // The elephant greets each page with a hop.
        _sticker.Sprite = UIChat.Sticker(page == _FriendRecommended ? 8 : 4);
        var sticker = _sticker.Node;
        // A quick change of tabs can catch the sticker in mid-hop. The old motion is stopped and
        // the height put back to 0, or the new hop would start from wherever the last one was.
        sticker.StopMotion();
        sticker.Y = 0;
        sticker.MoveTo(sticker.X, 16, 0.2f).Then(() => sticker.MoveTo(sticker.X, 0, 0.3f).With(Eases.InQuad));
    }
}
