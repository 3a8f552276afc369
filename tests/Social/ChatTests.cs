/*
 * Tests the talk at a table: what is typed and sent, what comes back, the log, and what appears at
 * the seats. OpenChat opens a table and its chat window; Write types a line and presses Return,
 * and UpdateChatText plays the part of the server that sends a line back. The field keeps a sent
 * line until it is back, so many tests depend on the order of writing and returning. The layout
 * tests open prepared scenes instead and compare rectangles or drawn pixels.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;
using Velmora.Trials;
using static Velmora.Client.UIChat.ChatType;

namespace Velmora.Tests;

public class ChatTests : OpenTableTest
{
    /// <summary>
    /// A player's id is 900 plus his seat, so what Somebody says appears at seat Other.
    /// </summary>
    const int Me = Trials.TableTrials.Me, Somebody = 900 + Other;

    UIChat OpenChat(params int[] seats)
    {
        Open(seats).OpenChat();
        Loop.Pass(0.5);
        return Scene.Find<UIChat>()!;
    }

    /// <summary>
    /// The field needs the focus before text is typed, and the frame afterwards lets Return take
    /// effect before a test looks at what was sent.
    /// </summary>
    static void Write(UIChat chat, string text)
    {
        chat.Field.Focus();
        Input.TextTyped(text);
        Input.KeyDown(Key.Return);
        Loop.Frame();
    }

    /// <summary>
    /// Gives null when the seat shows nothing of that name, which tests use to see that a bubble or
    /// sticker is gone.
    /// </summary>
    static Node? AtSeat(int seat, string name) => ((Component)Scene.Find<UIGamePlayerParent>()!.Seat(seat)!).Node.FindBelow(name);

    [Fact]
    public void A_line_is_sent_with_Return_and_cleared_when_it_comes_back()
    {
        var chat = OpenChat();
        Write(chat, "  hi <b>  ");
        // The content is 01 for the mode, 6869203C623E for "hi <b>", 00 as the end of the text, 00
        // for the type and four bytes for the receiver. Outer spaces are left out of the message
        // but stay in the field.
        Assert.Equal(("160:016869203C623E000000000000", "  hi <b>  "), (Sent(), chat.Field.Text));
        Input.TextTyped("next");
        Loop.Frame();
        // What came back is "hi <b>", yet the whole sent piece with its spaces leaves the field,
        // and "next", typed meanwhile, stays.
        chat.UpdateChatText(Me, "คุณ", 1, "hi <b>", NORMAL);
        Assert.Equal(("next", true, 1), (chat.Field.Text, chat.Field.HasFocus, chat.Lines.Count));

        chat.Field.Text = "half";
        chat.HideChatInput();
        Loop.Pass(0.5);
        Assert.Null(Scene.Find<UIChat>());
        // "half" was never sent, so an own line coming back must not take it away, even while the
        // window is closed. An own emotion leaves it too, but an own sticker empties the field.
        chat.UpdateChatText(Me, "คุณ", 1, "late", NORMAL);
        Game.GetSceneGame<SceneGameNineK>()!.OpenChat();
        Assert.Equal("half", chat.Field.Text);
        chat.UpdateChatText(Me, "คุณ", 1, "e501", EMOTION);
        Assert.Equal("half", chat.Field.Text);
        chat.UpdateChatText(Me, "คุณ", 1, "s001", STRICKER);
        Assert.Equal("", chat.Field.Text);
    }

    /// <summary>On a slow line. Each step is a word that is typed and sent, "!" Return alone, "." a moment, "=" what the text is changed to, "&lt;" what comes back.</summary>
    [Theory]
    [InlineData("one two three <one <two <three", "one two three", "")]
    [InlineData("one two ! . ! ! <two . !", "one two one one", "one")]   // the first is lost; a double press sends nothing again
    [InlineData("rude two <****", "rude two", "two")]
    [InlineData("one two =onetoo ! <one", "one two too", "too")]
    public void Each_line_is_sent_for_itself_and_stays_until_it_is_back(string steps, string sent, string left)
    {
        var chat = OpenChat();
        foreach (var step in steps.Split(' '))
            switch (step[0])
            {
                case '<': chat.UpdateChatText(Me, "คุณ", 1, step[1..], NORMAL); break;
                case '=': chat.Field.Text = step[1..]; break;
                case '.': Loop.Pass(0.7); break;
                default: Write(chat, step.TrimStart('!')); break;
            }
        // Each message is a mode, the text, its end, a type and a receiver.
        var lines = Sent().Split(' ').Select(static message => Convert.FromHexString(message["160:".Length..])[1..^6]);
        Assert.Equal((sent, left), (string.Join(' ', lines.Select(System.Text.Encoding.UTF8.GetString)), chat.Field.Text));
    }

    [Fact]
    public void The_next_line_has_all_the_room_and_its_writer_notices_nothing_when_the_last_one_comes_back()
    {
        var chat = OpenChat();
        string first = new('W', 80), second = new('M', 80);
        Write(chat, first);
        // Of the 80 letters only some fit, so the test goes on with what the field really took.
        first = chat.Field.Text;
        Input.TextTyped(second);
        Loop.Frame();
        // The line that is still on its way takes no room from the next one: if both shared one
        // width, nothing could be added here.
        Assert.InRange(chat.Field.Text.Length - first.Length, 10, 60);
        (chat.Field.Text, chat.Field.Edit.MaxLength) = (first, 6);
        // The limit of 6 doesn't count the sent line. ดื่ม takes four characters and น้ำ would
        // need three more, so it is left out whole instead of being cut between a letter and its
        // marks.
        foreach (var key in "ดื่มน้ำใจ")
            Input.TextTyped($"{key}");
        Loop.Frame();
        Assert.Equal(first + "ดื่ม", chat.Field.Text);
        chat.Field.Edit.MaxLength = 0;
        chat.Field.Text = first + "one two";
        // Selects "two" behind the sent line. When that line goes, the selection has to move along
        // with its text, so that typing "2" turns "one two" into "one 2".
        chat.Field.Edit.Select(first.Length + 4, first.Length + 7);
        chat.UpdateChatText(Me, "คุณ", 1, first, NORMAL);
        Input.TextTyped("2");
        Loop.Frame();
        Assert.Equal("one 2", chat.Field.Text);

        // By now he may be writing elsewhere.
        Input.KeyDown(Key.Return);
        Loop.Frame();
        var other = new WritingField(new TextStyle());
        Scene.Add(new Node("Elsewhere") { other });
        other.Focus();
        // The returned line empties the chat field but must not take the focus from the other one.
        chat.UpdateChatText(Me, "คุณ", 1, "one 2", NORMAL);
        Assert.Equal(("", true), (chat.Field.Text, other.HasFocus));
    }

    [Fact]
    public void Each_button_opens_what_it_shows()
    {
        var chat = OpenChat();
        var table = Game.GetSceneGame<SceneGameNineK>()!;
        table.OpenStickers();
        Assert.True(chat.Node.Root.FindBelow("s001")!.Shown);
        chat.HideChatInput();
        Loop.Pass(0.5);
        table.OpenChat();
        // Opening the talk in place of the stickers hides them and puts the focus in the field.
        Assert.Equal((false, true), (chat.Node.Root.FindBelow("s001")!.Shown, chat.Field.HasFocus));

        // What was folded stays so, but for who wants a sticker.
        chat.MoreButton();
        // The window was folded by MoreButton. OpenChat respects that, while OpenStickers has to
        // unfold it, since stickers can't be seen otherwise.
        table.OpenChat();
        Assert.False(chat.Node.Root.FindBelow("More")!.Shown);
        table.OpenStickers();
        Assert.True(chat.Node.Root.FindBelow("s001")!.Shown);
        Input.KeyDown(Key.Escape);
        Loop.Pass(0.5);
        Assert.Null(Scene.Find<UIChat>());
    }

    /// <summary>The button that folds the window comes to lie under the finger that has opened it.</summary>
    [Fact]
    public void Who_opens_the_talk_by_a_slow_double_click_writes_in_the_whole_window()
    {
        var table = Open();
        var button = Scene.Find("Chat")!;
        Click(button);
        var chat = Scene.Find<UIChat>()!;
        var fold = chat.Node.Root.FindBelow("Fold")!;
        // A tap 0.6 seconds after opening still counts as part of the double click and must not
        // fold the window. After 0.7 seconds more, the same tap folds it.
        Loop.Pass(0.6);
        Tap();
        Assert.Equal((true, true), (chat.Node.Root.FindBelow("More")!.Shown, chat.Field.HasFocus));
        Loop.Pass(0.7);
        Tap();
        Assert.False(chat.Node.Root.FindBelow("More")!.Shown);

        // Presses at the place of the button that opened the window, whatever lies on top there
        // now.
        void Tap()
        {
            Input.PointerDown(button.ScreenMiddle.X, button.ScreenMiddle.Y);
            Input.PointerUp(button.ScreenMiddle.X, button.ScreenMiddle.Y);
            Loop.Frame();
        }
    }

    [Fact]
    public void Who_stands_may_only_listen()
    {
        // The own player has no seat here. A line, a sticker and an emotion all send nothing, and
        // the toast says why.
        var chat = OpenChat(0, 1);
        Write(chat, "hello");
        chat.SendStricker("s001");
        chat.SendEmotion("e501");
        Assert.Equal(("", "คุณต้องนั่งอยู่ถึงจะพูดคุยในโต๊ะได้"), (Sent(), ToastText));
    }

    [Fact]
    public void Codes_have_four_letters_and_lines_a_width()
    {
        var chat = OpenChat();
        // "s01" has three letters and sends nothing. The one message is from "e501": 65353031 is
        // its text and 02 the type for an emotion.
        chat.SendStricker("s01");
        chat.SendEmotion("e501");
        Assert.Equal("160:01653530310002" + "00000000", Sent());
        chat.Field.Focus();
        for (var i = 0; i < 80; i++)
            Input.TextTyped("W");
        Loop.Frame();
        Assert.InRange(chat.Field.Text.Length, 10, 60);
    }

    [Fact]
    public void Who_unfolds_the_window_reads_what_was_said_last()
    {
        var chat = OpenChat();
        chat.MoreButton();
        // Lines that arrive while the window is folded must still move the log, so that it stands
        // at its end (Part 1) when unfolded.
        for (var i = 0; i < 30; i++)
            chat.UpdateChatText(Somebody, "A", 1, $"{i}", NORMAL);
        Loop.Pass(0.5);
        chat.MoreButton();
        Loop.Pass(0.5);
        Assert.Equal(1, chat.Log.Node.Parent!.Get<ScrollArea>()!.Part, 3);
    }

    [Fact]
    public void The_log_keeps_at_most_500_lines_and_cuts_long_names()
    {
        var chat = OpenChat();
        for (var i = 0; i < 500; i++)
            chat.UpdateChatText(Somebody, "12345678901234567890", 1, $"{i}", NORMAL);
        Assert.Equal((500, 500, "1234567890123456"), (chat.Lines.Count, chat.Log.Count, chat.Lines[0].DisplayName));
        chat.UpdateChatText(Somebody, "สมหญิง ใจดีมากน้ำ", 1, "last", NORMAL);
        Assert.Equal((251, 251, "250", "last", "สมหญิง ใจดีมาก"), (chat.Lines.Count, chat.Log.Count, chat.Lines[0].Message, chat.Lines[^1].Message, chat.Lines[^1].DisplayName));
    }

    [Fact]
    public void What_came_while_a_channel_was_off_is_gone_but_was_seen_at_the_seat()
    {
        var chat = OpenChat();
        var normal = chat.Node.Root.FindBelow("Normal")!.Find("Switch")!.Get<Toggle>()!;
        chat.UpdateChatText(Somebody, "A", 1, "one", NORMAL);
        chat.UpdateChatText(0, "ระบบ", 2, "news", NORMAL);
        normal.On = false;
        // Switching the channel off hides its line from the log but keeps it in Lines. "two",
        // which arrives while it is off, reaches only the bubble, so both counts are 2 once the
        // channel is on again.
        Assert.Equal((2, 1), (chat.Lines.Count, chat.Log.Count));
        chat.UpdateChatText(Somebody, "A", 1, "two", NORMAL);
        Assert.Equal("two", AtSeat(Other, "ChatBubble")!.GetBelow<Label>()!.Text);
        normal.On = true;
        Assert.Equal((2, 2), (chat.Lines.Count, chat.Log.Count));
    }

    /// <summary>While everybody speaks and bets: around a board and beside a ring there is room for all of it.</summary>
    [Theory]
    [InlineData("hilo", 9)]
    [InlineData("taopupla", 9)]
    [InlineData("arena", 5)]
    [InlineData("boxing", 5)]
    public void What_is_said_lies_on_no_face_no_button_and_no_other_words(string game, int speakers)
    {
        Trial.Named(game + "/everybody speaks").Open();
        var players = Scene.FindAll<PlayerWidget>().ConvertAll(static player => player.Node);
        var words = Scene.FindAll<BubbleTail>().ConvertAll(static tail => tail.Node.Parent!);
        Assert.Equal(speakers, words.Count);
        // A bubble is the parent of its tail. Bubbles are in this list too, so each is also
        // compared with the others, but not with itself.
        Node[] free = [.. players.Select(static player => player.FindBelow("Face")!), .. Scene.FindAll<GlossyButton>().Select(static button => button.Node), .. words];
        Assert.All(words, one => Assert.DoesNotContain(free, other => other != one && Touch(other, one)));

        // The own sticker leaves the own name and balance free.
        Scene.Find<PlayScene>()!.ChatText(Game.Me.UserID, "", 1, "s003", STRICKER);
        Loop.Pass(0.6);
        // Single also proves that just one player shows a sticker.
        var sticker = players.Select(static player => player.FindBelow("ChatSticker")).Single(static sticker => sticker is not null)!;
        Assert.DoesNotContain(players, player => Touch(player.FindBelow("Name")!, sticker) || Touch(player.FindBelow("Chips")!, sticker));
    }

    /// <summary>
    /// Rectangles that only share an edge don't count as touching.
    /// </summary>
    static bool Touch(Node a, Node b) => OnScreen(a).IntersectsWith(OnScreen(b));

    /// <summary>
    /// Screen heights grow upwards and those of SKRect downwards, so the sign is turned on the way
    /// in and again on the way out. Two corners describe the node only while it isn't rotated.
    /// </summary>
    static SKRect OnScreen(Node node)
    {
        Vector2 from = node.ToScreen(new(node.Box.Left, -node.Box.Top)), to = node.ToScreen(new(node.Box.Right, -node.Box.Bottom));
        return new(from.X, -from.Y, to.X, -to.Y);
    }

    /// <summary>
    /// "logged" counts lines added after "before", which itself leaves one line and a bubble. s003
    /// is logged and replaces that bubble; s011 is logged too but shows nothing. An emotion is
    /// never logged, and e500 and e999 leave the seat empty.
    /// </summary>
    [Theory]
    [InlineData("s003", 1, STRICKER, 1, "ChatSticker")]
    [InlineData("s011", 1, STRICKER, 1, null)]
    [InlineData("s1", 1, STRICKER, 0, "ChatBubble")]
    [InlineData("sx1y", 1, STRICKER, 0, "ChatBubble")]
    [InlineData("e508", 1, EMOTION, 0, "ChatEmotion")]
    [InlineData("e500", 1, EMOTION, 0, null)]
    [InlineData("e999", 1, EMOTION, 0, null)]
    [InlineData("e5", 9, EMOTION, 0, "ChatBubble")]
    [InlineData("hello", 3, NORMAL, 0, "ChatBubble")]
    [InlineData("hello", 1, (UIChat.ChatType)7, 0, null)]
    public void A_seat_shows_one_thing_at_a_time(string message, int channel, UIChat.ChatType type, int logged, string? shown)
    {
        var chat = OpenChat();
        chat.UpdateChatText(Somebody, "A", 1, "before", NORMAL);
        chat.UpdateChatText(Somebody, "A", channel, message, type);
        Assert.Equal(1 + logged, chat.Lines.Count);
        foreach (var name in new[] { "ChatBubble", "ChatSticker", "ChatEmotion" })
            Assert.Equal(name == shown, AtSeat(Other, name) is not null);
        // After 4.2 seconds whatever was shown has to be gone.
        Loop.Pass(4.2);
        Assert.Null(AtSeat(Other, shown ?? "ChatBubble"));
    }

    [Theory]
    [InlineData("table", 9)]
    [InlineData("kang", 0)]
    [InlineData("pokdeng", 9)]
    public void Neither_words_nor_bets_are_covered_at_any_seat(string game, int bets)
    {
        Trial.Named(game + "/everybody speaks").Open();
        Assert.Equal([], CoveredWords());

        // Which of two bets is drawn first depends on the own seat: they must not even touch.
        var amounts = Scene.FindAll<UIChip>().Select(static chip => chip.Node).ToArray();
        Assert.Equal(bets, amounts.Length);
        // Compares each amount with the single chips in the stacks of the other bets, leaving out
        // its own stack.
        foreach (var amount in amounts)
            Assert.DoesNotContain(amounts.Where(other => other != amount).SelectMany(static other => other.Parent!.Find("img/ChipStack/img")!.Children), chip => Touch(chip, amount));
    }

    /// <summary>What is said in bubbles that look different once they are drawn last, in another order.</summary>
    static string[] CoveredWords()
    {
        using OffscreenCanvas asTheyAre = new(1280, 720), inFront = new(1280, 720);
        // The reverse order matters: where two bubbles overlap, the other one now lies on top, so
        // this shows as a change as well.
        var bubbles = Scene.FindAll<BubbleTail>().Select(static tail => tail.Node.Parent!).Reverse().ToArray();
        Loop.Draw(asTheyAre.Canvas);
        // As last children of the canvas the bubbles are drawn over everything before them. They
        // must keep their place on the screen, or a mere move would look like a covered word.
        foreach (var bubble in bubbles)
            bubble.SetParent(Scene.Find("CanvasMain"), keepPlaceOnScreen: true);
        Loop.Draw(inFront.Canvas);
        using SKImage first = asTheyAre.Snapshot(), second = inFront.Snapshot();
        using SKPixmap before = first.PeekPixels(), after = second.PeekPixels();
        // The result is made into an array here, while the images whose pixels Changed reads still
        // exist.
        return [.. bubbles.Where(Changed).Select(static bubble => bubble.GetBelow<Label>()!.Text)];

        bool Changed(Node bubble)
        {
            // Screen places count from the middle with heights upwards, pixels from the top left.
            // On 1280 by 720, a bubble of 100 by 40 in the middle starts at 590, 340.
            var (left, top) = ((int)(640 + bubble.ScreenMiddle.X - bubble.Size.X / 2), (int)(360 - bubble.ScreenMiddle.Y - bubble.Size.Y / 2));
            for (var x = left; x < left + bubble.Size.X; x++)
                for (var y = top; y < top + bubble.Size.Y; y++)
                    if (before.GetPixelColor(x, y) != after.GetPixelColor(x, y))
                        return true;
            return false;
        }
    }
}
