/*
 * Sample scenes for the shared widgets, lists, texts, dialogs and toasts, each listed under a name
 * in All, which Trial.All takes in. Trial.Begin empties the scene and runs an entry's action, and
 * Trial.Open then lets the loop run for the entry's seconds. The action lays the Ground backdrop
 * first and then adds its widgets or opens its dialog, so nothing is shown on a bare screen. No
 * state is kept here between two scenes.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>The widgets that every screen uses, and what opens over all of them.</summary>
public static class ToolkitTrials
{
    /// <summary>
    /// Has no line break of its own, so wherever it is broken, the widget has done it. The long
    /// dialog joins two copies with a break to get two paragraphs.
    /// </summary>
    const string LongText = "ขออภัยค่ะ ขณะนี้โต๊ะที่คุณเลือกมีผู้เล่นเต็มแล้ว กรุณาเลือกโต๊ะอื่น หรือกดปุ่มเล่นทันที เพื่อให้ระบบเลือกโต๊ะที่เหมาะสมกับจำนวนชิปของคุณ";

    /// <summary>
    /// Names must be unique among all trials, because Trial.Named uses Single, which throws on a
    /// duplicate as well as on an unknown name. The actions return nothing; a lambda that returned
    /// a Node would pick the other constructor, which adds that node to the scene itself. Without a
    /// number a scene runs one second.
    /// </summary>
    public static readonly Trial[] All =
    [
        new("toolkit/buttons", Buttons),
        new("toolkit/texts", Texts),
        new("toolkit/lists", Lists),
        new("toolkit/live list", () => LiveLists(40)),
        new("toolkit/live list empty", () => LiveLists(0)),
        new("dialog/ok", () => { Ground(); Game.ShowDialog("ไม่พบการเชื่อมต่ออินเทอร์เน็ต กรุณาเชื่อมต่ออินเทอร์เน็ตก่อนใช้งาน"); }),
        new("dialog/ok cancel", () => { Ground(); Game.ShowDialog("ต้องการออกจากเกมหรือไม่?", null, null, UIDialog.Type.OK_CANCEL); }),
        new("dialog/long text", () => { Ground(); Game.ShowDialog(LongText + "\n" + LongText, null, null, UIDialog.Type.OK_CANCEL); }),
        new("dialog/choice", () =>
        {
            Ground();
            DialogBuilder.NewDialogChoice(new("เปลี่ยนห้อง", LongText, "เปลี่ยนเลย", null, "อยู่ต่อ", null), 100, true);
        }),
        new("dialog/notice", () => { Ground(); DialogBuilder.NewDialogNotice("แจ้งเตือน", "รับของขวัญเรียบร้อยแล้ว", "ตกลง", null, 100); }),
        new("dialog/terms", () => { Ground(); Scene.Add(UIDialogTermOfService.Template()); }),
        new("toast/short", () => { Ground(); Game.ShowNotify("ระบบจะทำการส่งชิปให้ภายใน 3 นาที"); }, 2),
        new("toast/long", () => { Ground(); Game.ShowNotify(LongText); }, 2),
        new("toolkit/waiting", () => { Ground(); UILoading.Show(); }),
    ];

    /// <summary>The room that all screens stand in.</summary>
    public static Node Ground() => Scene.Add(new Node("Ground") { new Panel(new Surface { Body = Look.Room, Radius = 0 }) });

    static void Buttons()
    {
        Ground();
        var off = new GoldButton("ปิดอยู่", Look.Green) { Enabled = false };
        // Both tabs share this one group, and only the first starts as on. The two switches take
        // no group and stand for themselves.
        var group = new ToggleGroup();
        // Place.Centre takes width, height and the offset from the middle, with y growing upwards.
        // The upper row leaves gaps of 30: the first button is 240 wide at -460 and ends at -340,
        // the second is 200 wide at -210 and begins at -310. The badges try one digit and three.
        Scene.Add(new Node("Widgets")
        {
            new Node("1", Place.Centre(240, 72, -460, 270)) { new GoldButton("เล่นทันที", Look.Green, size: 34) },
            new Node("2", Place.Centre(200, 64, -210, 270)) { new GoldButton("ตาม 200", Look.Blue) },
            new Node("3", Place.Centre(200, 64, 20, 270)) { new GoldButton("หมอบ", Look.Red) },
            new Node("4", Place.Centre(200, 64, 250, 270)) { new GoldButton("ยกเลิก", Look.Violet) },
            new Node("5", Place.Centre(200, 64, 480, 270)) { off },
            new Node("6", Place.Centre(56, 56, -550, 170)) { new IconButton(Resources.Icon("settings")) },
            new Node("7", Place.Centre(56, 56, -480, 170)) { new IconButton(Resources.Icon("mail")), new Node("Badge", Badge.Corner) { new Badge { Count = 3 } } },
            new Node("8", Place.Centre(56, 56, -410, 170)) { new IconButton(Resources.Icon("bell")), new Node("Badge", Badge.Corner) { new Badge { Count = 128 } } },
            new Node("9", Place.Centre(54, 54, -330, 170)) { new CloseButton() },
            new Node("a", Place.Centre(180, 48, -160, 170)) { new Tab("ชิป", group, on: true) },
            new Node("b", Place.Centre(180, 48, 30, 170)) { new Tab("ของขวัญ", group) },
            new Node("c", Place.Centre(84, 42, 180, 170)) { new Switch(true) },
            new Node("d", Place.Centre(84, 42, 280, 170)) { new Switch() },
            new Node("e", Place.Centre(320, 24, 480, 170)) { new SliderLook(0.4f) },
            new Node("Window", Place.Centre(620, 400, -280, -110)) { new WindowFrame("ร้านค้า", () => { }) },
            new Node("Plate", Place.Centre(180, 60, 180, 40)) { new Panel(Look.Plate), new Label(Look.SeatName, "น้ำหวาน") },
            new Node("Field", Place.Centre(380, 56, 300, -60)) { new TextField(Look.Text(22), "อีเมล") },
            new Node("Field2", Place.Centre(380, 56, 300, -130)) { new TextField(Look.Text(22), "รหัสผ่าน") { Masked = true, Text = "secret" } },
        });
    }

    /// <summary>A list that is refreshed while somebody reads it, and one that is still awaited.</summary>
    static void LiveLists(int count)
    {
        Ground();
        // Two separate lists from the same recipe, so that the filled and the awaited state stand
        // side by side.
        var (list, awaited) = (Make(), Make());
        Scene.Add(new Node("Lists")
        {
            new Node("List", Place.Centre(560, 420, -300)) { list },
            new Node("Awaited", Place.Centre(560, 420, 300)) { awaited },
        });
        // Null means that no answer has come yet, which is not the same as an empty answer.
        awaited.Show(null);
        // With a count of 0 this is an empty sequence and not null, so the list has its answer and
        // can show what Empty holds. With 40 it gets the numbers 0 to 39.
        list.Show(Enumerable.Range(0, count));

        // The number itself is the result of the first function, and Range yields each number
        // once. The second ignores its argument, since a row gets its number later through Setup.
        static LiveList<int> Make() => new(static number => number, static _ => new SampleRow())
        {
            Empty = EmptyList.Make("friends", "ยังไม่มีเพื่อน"), Ground = new(0x1d, 0x12, 0x40),
        };
    }

    public sealed class SampleRow : ListRow<int>
    {
        /// <summary>
        /// Made together with the row and not in Attached, so Setup has a label to write to
        /// whichever of the two runs first.
        /// </summary>
        readonly Label _text = new(Look.Message);

        protected override void Attached()
        {
            Node.Height = 64;
            Node.Add(new Panel(Look.Row));
            Node.Add(_text);
        }

        /// <summary>
        /// Changes only the text, so the same row can be given another number without being built
        /// again.
        /// </summary>
        public override void Setup(int data) => _text.Text = $"แถวที่ {data}";
    }

    static void Texts()
    {
        Ground();
        // The centre of the next line. Line lowers it after each call, so the order of the calls
        // is the order from top to bottom.
        var y = 300f;
        var node = new Node("Texts");
        void Line(TextStyle style, string text)
        {
            // The box is 1.6 times the size high and the step is 1.7 times, so lines of equal size
            // never touch: at size 40 the boxes are 64 high and 68 apart, which leaves 4.
            node.Add(new Node("Line", Place.Centre(1200, style.Size * 1.6f, 0, y)) { new Label(style, text) });
            y -= style.Size * 1.7f;
        }
        Line(Look.Title, "ทัวร์นาเมนต์ NineK คืนนี้ 20:00 น.");
        Line(Look.Outlined(40), "เก้าเก ป๊อกเด้ง ไฮโล น้ำเต้าปูปลา");
        // Hard cases for Thai shaping: a tone mark over a vowel, marks above tall consonants, and
        // vowels under letters that lose their lower part there.
        Line(Look.Message, "ที่นี่ น้ำ กำลัง ผู้เล่น เพิ่ม ฐู ญู ปั๊ม ฝั่ง ก็ เป็น");
        Line(Look.Counter, "2,480,000");
        Line(Look.Text(24), "မင်္ဂလာပါ ကစားပါ");
        Line(Look.Small, "ข้อความเล็กที่สุดที่ยังอ่านได้ 13:45");
        node.Add(new Node("Box", Place.Centre(520, 200, -280, -230))
        {
            new Panel(Look.Well), new Node("Text", Place.Inset(16, 12, 16, 12)) { new Label(Look.Body with { AlignX = AlignX.Left, AlignY = AlignY.Top }, LongText) { Wraps = true } },
        });
        // Mixes colour, size and bold tags with a hard line break. It is as large as the plain
        // box, and with centres at -280 and 280 and a width of 520 the two are 40 apart.
        node.Add(new Node("Rich", Place.Centre(520, 200, 280, -230))
        {
            new Panel(Look.Well),
            new Node("Text", Place.Inset(16, 12, 16, 12)) { new Label(Look.Body, "ได้รับ <color=#ffd75e><size=34>5,000</size></color> ชิป\n<b>ยินดีด้วยค่ะ</b>") { Wraps = true, Rich = true } },
        });
        Scene.Add(node);
    }

    static void Lists()
    {
        Ground();
        var content = new Node("Content") { new Rows { Gap = 10, Margin = (14, 14, 14, 14) } };
        // Twenty rows of 64 with 19 gaps of 10 and margins of 14 make 1498, far more than the 560
        // of the window, so there is something to scroll. The rows all have the same place; Rows
        // stacks them.
        for (var i = 1; i <= 20; i++)
            content.Add(new Node("Row", Place.Centre(560, 64)) { new Panel(Look.Row), new Label(Look.Body, $"แถวที่ {i}") });
        Scene.Add(new Node("List", Place.Centre(620, 560)) { new Panel(Look.Well), ScrollList.Make(content) });
    }
}
