/*
 * Lets the player change the own first name in a popup. Template builds the popup and wires it,
 * Shown fills it from Game.Me, and a change in the field sets the OK button by IsNew. The button
 * and the field's own submission both lead to OnSubmit, which sends the name over GameNetwork.Line
 * and hides the popup without waiting for an answer.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Another name. The server decides whether it may be, and what it costs.</summary>
public sealed class EditName : Component
{
    readonly Face _face = new(4);
    readonly Pair _DialogText = new(Look.Text(21, 700), 28);
    readonly TextField _InputName = new(Look.Text(28, 700), "ชื่อใหม่") { Margin = 20 };

    readonly GoldButton _ok;

    /// <summary>What the server takes.</summary>
    const int Longest = 40;

    EditName()
    {
        _ok = new("ตกลง", Look.Green, OnSubmit, 30);
        _InputName.Changed += _ => _ok.Enabled = IsNew;
    }

    string Name => _InputName.Text.Trim();
    /// <summary>
    /// Trimming comes first, so blanks alone count as empty, and the present name with a blank
    /// behind it is not new.
    /// </summary>
    bool IsNew => Name != "" && Name != Game.Me.FirstName;

    public static Node Template()
    {
        var dialog = new EditName();
        dialog._InputName.Edit.MaxLength = Longest;
        dialog._InputName.Submitted += dialog.OnSubmit;
        return new("CanvasEditName")
        {
            dialog,
            new Node("Window", Place.Centre(600, 370, 0, -3))
            {
                new WindowFrame("เปลี่ยนชื่อ", closes: true, titleWidth: 230),
                new Node("Face", Place.TopLeft(96, 96, 40, 82)) { dialog._face },
                new Node("Name", Place.TopLeft(412, 78, 151, 92)) { dialog._InputName },
                new Node("Note", Place.Top(10, 34, 0, 201)) { dialog._DialogText },
                new Node("Cancel", Place.BottomLeft(234, 72, 49, 31)) { new GoldButton("ยกเลิก", Look.Violet, () => Popups.Here?.Close(dialog.Node), 27) },
                new Node("OK", Place.BottomRight(262, 76, 41, 29)) { dialog._ok },
            },
        };
    }

    protected override void Shown()
    {
        // Zero or less picks the free notice, 1 or more the one naming the price; nothing is
        // charged here.
        var free = Game.Me.FirstNameChange <= 0;
        _face.Show(Game.Me.Image ?? Game.DefaultImage);
        _InputName.Text = Game.Me.FirstName;
        _ok.Enabled = false;
        _InputName.Focus();
        _InputName.Edit.SelectAll();
        _DialogText.Text.Text = LangDB._T(free ? "เปลี่ยนชื่อครั้งแรกฟรี" : "ต้องใช้ 10 โกลด์ เพื่อเปลี่ยนชื่อ");
        _DialogText.Text.Colour = free ? new(0x9f, 0xff, 0xb0) : Look.White;
        _DialogText.Icon = free ? Resources.Icon("check") : Resources.Sprite("UI/gold/coin");
        _DialogText.Tint = free ? _DialogText.Text.Colour : Look.White;
    }

    public void OnSubmit()
    {
        // The field can submit while the button is disabled, so IsNew is asked again. Without a
        // line the popup stays open and the typed name is kept.
        if (!IsNew || GameNetwork.Line is not { } line)
            return;
        line.SendUserFirstNameChange(Name);
        Popups.Here?.Hide(Node);
    }
}
