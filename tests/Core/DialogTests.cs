/*
 * Opens messages, questions, choices and toasts through Game and DialogBuilder and works them by
 * click, pointer and Return. Much depends on time: a dialog ignores input that comes too soon
 * after it opens, so Loop.Pass lets an exact number of seconds go by between the steps. The tests
 * cover which of several dialogs gets an answer, which callbacks run, what outlives a change of
 * scene, and in what order toasts are shown.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class DialogTests : ScreenTest
{
    [Fact]
    public void A_message_shows_the_buttons_it_needs_and_runs_its_actions()
    {
        var said = new List<string>();
        Game.ShowDialog("หนึ่ง");
        // A lone OK button sits in the middle. With two buttons they move 150 to either side.
        Assert.Equal(0, Scene.Find("OK")!.X);
        Assert.Null(Scene.Find("Cancel"));
        Click("OK");
        Assert.Null(Scene.Find("CanvasDialog"));

        Game.ShowDialog("สอง", () => said.Add("ok"), () => said.Add("cancel"), UIDialog.Type.OK_CANCEL);
        Game.ShowDialog("สาม", () => said.Add("third"));
        Assert.Equal(2, Scene.FindAll<UIDialog>().Count);
        Assert.Equal((150f, -150f), (Scene.Find("OK")!.X, Scene.Find("Cancel")!.X));
        // Index 1 is the later dialog. It is answered first, and the Cancel that follows belongs
        // to the one that was opened before it.
        Click(Scene.FindAll<UIDialog>()[1].Node.FindBelow("OK")!);
        Click("Cancel");
        Assert.Equal(["third", "cancel"], said);
        Assert.Null(Scene.Find<UIDialog>());
    }

    [Fact]
    public void A_question_goes_with_its_screen_and_closes_whatever_its_step_does()
    {
        foreach (var scene in new[] { "One", "Two" })
            Scene.Define(scene, () => new Node(scene));
        Scene.Load("One");
        Loop.Frame();
        Game.ShowDialog("ข่าว");
        // Unlike the plain message above, this one has an action that belongs to its screen, so
        // the change of scene must take it away without running it.
        Game.ShowDialog("คำถาม", static () => { }, type: UIDialog.Type.OK_CANCEL);
        Scene.Load("Two");
        Loop.Frame();
        var left = Assert.Single(Scene.FindAll<UIDialog>());
        Assert.Equal("ข่าว", left.Text);

        // Gives the remaining message an action that throws. The exception must reach the caller,
        // and the dialog must be gone all the same.
        left.SetProperty(static () => throw new InvalidOperationException("as asked for"), null, UIDialog.Type.OK);
        Assert.Throws<InvalidOperationException>(left.OkButton);
        Assert.Null(Scene.Find<UIDialog>());
    }

    [Fact]
    public void Return_means_the_message_in_front_once_it_can_have_been_read()
    {
        var said = new List<string>();
        Game.ShowDialog("หนึ่ง", () => said.Add("first"));
        Game.ShowDialog("สอง", () => said.Add("second"));
        // Comes at once, before anybody could have read the message, and must do nothing.
        Press();
        Assert.Empty(said);
        Loop.Pass(0.6);
        Press();
        Assert.Equal(["second"], said);
        // The message behind has only now come to the front, so it gets its own time before Return
        // counts.
        Loop.Pass(0.6);
        Press();
        Assert.Equal(["second", "first"], said);

        static void Press()
        {
            Input.KeyDown(Key.Return);
            Loop.Pass(0.1);
        }
    }

    [Fact]
    public void A_press_that_was_meant_for_what_lay_there_answers_no_question()
    {
        var said = "";
        Game.ShowDialog("ลองใหม่?", () => said = "ok", () => said = "cancel", UIDialog.Type.OK_CANCEL);
        // In the first round the pointer goes down after 0.1 s and up 0.3 s later, which must not
        // count. In the second it goes down some 0.9 s after the opening and does.
        foreach (var (pause, answer) in new[] { (0.1, ""), (0.5, "cancel") })
        {
            Loop.Pass(pause);
            var at = Scene.Find("Cancel")!.ScreenMiddle;
            Input.PointerDown(at.X, at.Y);
            Loop.Pass(0.3);
            Input.PointerUp(at.X, at.Y);
            Loop.Frame();
            Assert.Equal(answer, said);
        }
    }

    /// <summary>Half a second is a slow double click.</summary>
    [Theory]
    [InlineData(UIDialog.Type.OK, false, true)]
    [InlineData(UIDialog.Type.OK_CANCEL, false, false)]
    [InlineData(UIDialog.Type.OK_CANCEL, true, false)]
    public void A_question_is_not_answered_by_the_press_that_asked_it(UIDialog.Type type, bool byKey, bool answered)
    {
        var said = 0;
        Game.ShowDialog("ซื้อไหม?", () => said++, type: type);
        Loop.Pass(0.5);
        Press();
        Assert.Equal(answered ? 1 : 0, said);
        // About a second after the opening a press counts for a question too. Where the first
        // press has already closed the message, the total stays at 1.
        Loop.Pass(0.5);
        Press();
        Assert.Equal(1, said);

        void Press()
        {
            // Without an OK button the dialog is closed already, and the pointer has nothing to
            // press.
            if (byKey)
                Input.KeyDown(Key.Return);
            else if (Scene.Find("OK")?.ScreenMiddle is { } at)
            {
                Input.PointerDown(at.X, at.Y);
                Input.PointerUp(at.X, at.Y);
            }
            Loop.Frame();
        }
    }

    /// <summary>It opens a moment after the press. What stood there before takes both.</summary>
    [Theory]
    [InlineData(0.4, true, 1, false)]
    [InlineData(0.6, true, 1, false)]
    [InlineData(0.7, true, 1, true)]
    [InlineData(0.4, false, 2, false)]
    public void The_second_of_two_quick_Returns_does_not_answer_what_the_first_has_brought(double pause, bool opens, int presses, bool answered)
    {
        // The pause runs from the first Return to the second, and the message opens 0.05 s into
        // it. For 0.6 it has been open 0.55 s and ignores the key; for 0.7 it has been open 0.65 s
        // and answers. Without a message the button behind gets both.
        var (pressed, said) = (0, false);
        Scene.Add(new Node("Send", Place.Centre(200, 60)) { new Button(() => pressed++), new ReturnKey() });
        Loop.Pass(1);
        Input.KeyDown(Key.Return);
        Loop.Pass(0.05);
        if (opens)
            Game.ShowDialog("หนึ่ง", () => said = true);
        Loop.Pass(pause - 0.05);
        Input.KeyDown(Key.Return);
        Loop.Frame();
        Assert.Equal((presses, answered), (pressed, said));
    }

    [Fact]
    public void Return_sends_nothing_from_behind_a_message()
    {
        var sent = 0;
        var field = new WritingField(Look.Body);
        field.Submitted += () => sent++;
        Scene.Add(new Node("Field", Place.Centre(300, 50)) { field });
        field.Focus();
        Press();
        Assert.Equal(1, sent);
        Game.ShowDialog("หนึ่ง");
        Loop.Pass(0.5);
        Press();
        // Return sends nothing while the message is open, although the field keeps the focus and
        // can be written in again afterwards.
        Assert.Equal((1, field), (sent, Input.Focus));
        Assert.NotNull(Scene.Find<UIDialog>());

        static void Press()
        {
            Input.KeyDown(Key.Return);
            Loop.Frame();
        }
    }

    [Fact]
    public void A_choice_stays_until_its_action_closes_it()
    {
        var said = new List<string>();
        // The first confirm only adds to the list; the second finds more than one entry and closes
        // the window. Closing runs the last callback too, which gives "closed" at the end.
        DialogBuilder.NewDialogChoice(new("t", "c", "yes", w => { said.Add("confirm"); if (said.Count > 1) w.DoClose(); }, "no", () => said.Add("closed")), 7, true);
        Loop.Pass(0.3);
        Assert.Equal(Layer.Above + 7, Scene.Find("DialogChoice")!.Order);
        Click("Confirm");
        Assert.NotNull(Scene.Find<UIDialogChoice>());
        Click("Confirm");
        Assert.Null(Scene.Find<UIDialogChoice>());
        Assert.Equal(["confirm", "confirm", "closed"], said);
        // Neither a blank name nor this prefab name may run its callback, so the count stays at
        // the three entries from above.
        DialogBuilder.NewUIObject("  ", _ => said.Add("never"));
        DialogBuilder.NewUIObject("Prefabs/CanvasDialog", _ => said.Add("never"));
        Assert.Equal(3, said.Count);
    }

    [Fact]
    public void Toasts_wait_for_each_other_and_do_not_repeat()
    {
        // Only a line equal to the one directly before it is dropped: "A" returns after "B". The
        // line break becomes a space.
        foreach (var line in new[] { "A", "A", "B", "A", "A", "สอง\nบรรทัด" })
            Game.ShowNotify(line);
        var seen = new List<string>();
        // The limit of 1,800 frames ends the loop when a toast never goes away, and the last
        // assertion then fails instead of the test hanging.
        for (var i = 0; i < 60 * 30 && Scene.Find<UINotifyMsg>() is { } toast; i++)
        {
            var text = toast.Node.GetBelow<Label>()!.Text;
            if (seen.Count == 0 || seen[^1] != text)
                seen.Add(text);
            Loop.Frame();
        }
        Assert.Equal(["A", "B", "A", "สอง บรรทัด"], seen);
        Assert.Null(Scene.Find<UINotifyMsg>());
    }

    [Fact]
    public void How_the_connecting_went_is_told_in_its_own_scene_only()
    {
        Game.ShowNotify("connected", passing: true);
        Loop.Pass(0.5);
        Assert.NotNull(Scene.Find<UINotifyMsg>());
        // A passing line belongs to its scene, so it must be gone soon after the next one is
        // loaded.
        Scene.Define("Next", static () => new Node("Canvas"));
        Scene.Load("Next");
        Loop.Pass(0.1);
        Assert.Null(Scene.Find<UINotifyMsg>());
    }

    [Fact]
    public void What_goes_on_gives_way_to_what_came_of_it()
    {
        Game.ShowNotify("connecting", passing: true);
        Loop.Pass(0.5);
        Game.ShowNotify("connected");
        // A passing line gives way to whatever follows, shown or still waiting: "connected"
        // replaces "connecting" at once, and "trying again" is dropped for "welcome". The lasting
        // "connected" keeps its full time first.
        Game.ShowNotify("trying again", passing: true);
        Game.ShowNotify("welcome");
        Assert.Equal("connected", Scene.Find<UINotifyMsg>()!.Node.GetBelow<Label>()!.Text);
        Loop.Pass(5.2);
        Assert.Equal("welcome", Scene.Find<UINotifyMsg>()!.Node.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void A_long_line_scrolls_to_its_end()
    {
        Game.ShowNotify(string.Concat(Enumerable.Repeat("ข้อความยาวมาก ", 20)));
        var line = Scene.Find("Message")!;
        // Lets the toast come in and the scrolling get under way before the position is noted.
        Loop.Pass(1.5);
        var start = line.X;
        Loop.Pass(1);
        // The line moves left, so X falls, by 150 to 201 within one second: slow enough to read.
        Assert.InRange(start - line.X, 150, 201);
        Loop.Pass(30);
        Assert.Null(Scene.Find<UINotifyMsg>());
    }
}
