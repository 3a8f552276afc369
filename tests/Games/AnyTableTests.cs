using System.Numerics;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

/// <summary>What tables can be that NineK's is not: more people than places, the own one apart, hands of many cards.</summary>
public class AnyTableTests : ClientTest
{
    const int Me = 7;

    sealed class Seat : SeatWidget;

    /// <summary>Two places that don't turn; a list stands for everybody else.</summary>
    sealed class Board() : TableView([new(-100, 0), new(100, 0)], ring: 0)
    {
        static readonly Vector2 List = new(0, 300);

        protected override Vector2 DealerSeat => default;
        public override SeatWidget NewPlayer() => new Seat();
        protected override void LayOut(int seat, Vector2 at) { }
        /// <summary>
        /// Seats with a place of their own keep it, 2 to 19 share the list's point, and others have
        /// none. Seat 12 gives (0, 300), seat 20 gives null.
        /// </summary>
        protected override Vector2? PointOf(int seat) => base.PointOf(seat) ?? (seat is > 1 and < 20 ? List : null);
        public override void ClearData() { }
    }

    sealed class Crowd(SceneGame scene, Table.BaseTableEntry data, ITableView view) : Table(scene, data, view)
    {
        protected override Range Offered => 1..20;
        public override void NewGame(int dealer, long max_k, List<PlayersTong> player_tong) { }
        public override void ChangeTurn(DataGameTurn d) { }
    }

    sealed class Hall : SceneGame
    {
        /// <summary>
        /// The view must already hang below the scene's node, since the table is built around it.
        /// </summary>
        protected override void OnStart() => _Table = new Crowd(this, new(20), Node.GetBelow<TableView>()!);
        public static Node Template() => new Hall().Build("game_hilo", new Board());
    }

    public AnyTableTests() => SignIn();

    [Fact]
    public void Twenty_people_find_room_around_two_places()
    {
        var scene = TableTrials.Enter<Hall>(Game.PlayGame.HILO, Hall.Template, [], seats: 20, hand: 0, cost: 100);
        var view = Scene.Find<Board>()!;
        foreach (var seat in new[] { 1, 2, 12, 19 })
            scene.RecvSit(seat, new() { UserID = 900 + seat });
        scene.RecvSit(15, new() { UserID = Me });
        // Seat 1 has a widget; seat 12 is taken too, but stands in the list and has none.
        Assert.NotNull(view.Seat(1));
        Assert.Null(view.Seat(12));
        // The own player sits at 15, outside the two places. Their positions must be the same a
        // second later, as this board does not turn towards him.
        var places = Scene.FindAll<SeatSlot>().Select(static s => s.Node.Position).ToArray();
        Loop.Pass(1);
        Assert.Equal(places, Scene.FindAll<SeatSlot>().Select(static s => s.Node.Position));

        // From 12 to 15 both ends have a point, so something flies. Seat 20 has none, so the
        // second call adds nothing and one child remains.
        view.PlayEmotion(0, 12, 15);
        view.PlayEmotion(0, 12, 20);
        Assert.Single(view.Above.Children);
        foreach (var seat in new[] { 15, 12, 1 })
            scene.RecvStand(seat);
        Assert.Null(view.Seat(1));
        // The own seat is given up, which reads as -1, and 1 is the first free seat although 2 and
        // 19 are still taken.
        Assert.Equal((-1, 1), (scene.GetTablePlayerSeat(), scene.Model!.GetEmptySeatFirst()));
    }

    /// <summary>Behind a pile lie other players' amounts.</summary>
    [Fact]
    public void The_largest_pile_is_no_higher_than_one_of_sixteen_stacks()
    {
        // Even the largest long must not make a higher heap than 189,999, or it would hide what
        // lies behind.
        Assert.Equal(HeightOf(189_999), HeightOf(long.MaxValue));

        static float HeightOf(long amount)
        {
            var stacks = Helper.MakeChipStack(amount, ChipFlight.Rest, Scene.Add(new Node("Table")), default, default).Find("img")!.Children;
            return stacks.Max(static one => one.Y) - stacks.Min(static one => one.Y);
        }
    }

    [Fact]
    public void A_hand_fans_out_any_number_of_cards()
    {
        // The place depends on the count, so one more card moves the others: the first of five
        // lies at 0 - 25 = -25, the first of six at 0 - 30 = -30.
        var hand = new UIHand(6, static (place, count) => (new(place * 10 - count * 5, 0), 0));
        Scene.Add(new Node("Hand", Place.Centre(0, 0)) { hand });
        for (var place = 0; place < 5; place++)
            hand.Show(place, place);
        Loop.Pass(0.5);
        Assert.Equal([-25, -15, -5, 5, 15], Cards());
        hand.Show(5, 5);
        Loop.Pass(0.5);
        Assert.Equal([-30, -20, -10, 0, 10, 20], Cards());

        // Cards without a face are switched off and left out, so the length of the list also tells
        // how many are shown.
        static float[] Cards() => [.. Enumerable.Range(1, 6).Select(static i => Scene.Find("Hand")!.FindBelow("card" + i)!).Where(static c => c.Active).Select(static c => MathF.Round(c.X))];
    }
}
