/*
 * Checks that a LiveList keeps rows and scroll position while its items change, and that it tells
 * waiting from being empty. Each test hands Show a new set of numbers, lets the loop run so that
 * the layout settles, and then looks at rows by key. The list stands in a frame of 400 by 300, so
 * thirty rows have to scroll.
 */
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;

namespace Velmora.Tests;

public class LiveListTests : ScreenTest
{
    /// <summary>
    /// Each number is its own key, so the same number in a later Show means the same row.
    /// </summary>
    readonly LiveList<int> _list = new(static number => number, static _ => new ToolkitTrials.SampleRow()) { Empty = new("Nobody") };
    ScrollArea Scroll => _list.Node.GetBelow<ScrollArea>()!;

    public LiveListTests() => Scene.Add(new Node("Screen") { new Node("List", Place.Centre(400, 300)) { _list } });

    float HeightOf(int number) => _list.Find(number)!.Node.ScreenPosition.Y;
    string[] Names => [.. _list.Node.FindBelow("Content")!.Children.Select(static row => row.Name)];

    [Fact]
    public void The_reader_keeps_his_place_when_others_come_and_go()
    {
        _list.Show(Enumerable.Range(0, 30));
        Loop.Pass(1);
        Scroll.Offset = 500;
        var (row, height) = (_list.Find(10), HeightOf(10));

        _list.Show([100, 101, 102, .. Enumerable.Range(3, 27)]);
        Loop.Pass(0.1);
        // Row 10 has to be the same object, not a new one with an equal key, and lie at the same
        // height.
        Assert.Equal((row, height), (_list.Find(10), HeightOf(10)));
        Assert.Equal(["100", "101", "102", "3", "4"], Names[..5]);

        // The first one in sight leaves: the next one stays where it was.
        _list.Show([3, 4, 5, 6, .. Enumerable.Range(9, 21)]);
        Loop.Pass(0.1);
        // Five rows above it have gone (100, 101, 102, 7 and 8), so the offset must shrink by
        // their height.
        Assert.Equal(height, HeightOf(10));

        // A short list has no place to keep.
        _list.Show([7, 7]);
        Loop.Pass(0.1);
        // A key that comes twice still makes two rows.
        Assert.Equal((2, 0f), (Names.Length, Scroll.Offset));
    }

    [Fact]
    public void Awaited_is_not_empty()
    {
        _list.Show(null);
        Assert.Equal((true, false), (_list.Waits, Scene.Find("Nobody") is not null));
        _list.Show([]);
        Assert.Equal((false, true), (_list.Waits, Scene.Find("Nobody") is not null));
        _list.Show([1]);
        _list.Show(null);
        // Null means waiting only while nothing has been shown; after [1] it leaves the row in
        // place.
        Assert.Equal((false, false, 1), (_list.Waits, Scene.Find("Nobody") is not null, _list.Rows.Count()));
    }
}
