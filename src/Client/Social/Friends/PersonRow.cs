using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A player in one of the friends' lists: picture, state and name, and what can be done with him at the right.</summary>
/// <param name="greeting">In the greeting after the sign-in there is one thing to do with each, and a larger button for it.</param>
public abstract class PersonRow<T>(bool greeting = false) : ListRow<T> where T : Friend.Data
{
    protected const string Chip = "UI/chips/chip5";

    static readonly Sprite? _StatusOnline = Resources.Sprite("UI/friend/online"), _StatusOffline = Resources.Sprite("UI/friend/offline");

    readonly Face _Profile = new();
    readonly Picture _Status = new();
    readonly Label _Name = new(Look.Text(20, 700) with { AlignX = AlignX.Left });

    protected bool Greeting => greeting;
    protected T _Data { get; private set; } = null!;

    protected virtual float Height => Greeting ? 92 : 82;

    /// <summary>Where name and amount begin, and where buttons do.</summary>
    protected float TextLeft => Height + 10;

    protected virtual float TextRight => 430;

    protected override void Attached()
    {
        Node.Height = Height;
        var side = Height - 16;
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Profile", Place.Left(side, side, 12, 1)) { _Profile });
        Node.Add(new Node("Status", Place.Left(22, 22, side - 9, 12 - side / 2)) { _Status });
        Node.Add(new Node("Name", Place.Inset(TextLeft, Height * 0.5f - 28, TextRight, Height * 0.5f)) { _Name });
    }

    public override void Setup(T data)
    {
        _Data = data;
        _Status.Sprite = data.status == Friend.Status.ONLINE ? _StatusOnline : _StatusOffline;
        _Name.Text = NameOf(data);
        ShowPicture(_Profile);
    }

    protected virtual string NameOf(T data) => $"{data.first_name} {data.last_name}";
    protected virtual void ShowPicture(Face face) => face.Show(_Data);

    /// <summary>Something to press, its middle so far from the row's right edge.</summary>
    protected void AddButton(string name, GlossyButton button, float fromRight, float width, float height) =>
        Node.Add(new Node(name, Place.At(1, 0.5f, width, height, -fromRight)) { button });

    protected static Action Click(Action action) => () =>
    {
        SoundManager.Click();
        action();
    };

    /// <summary>The question names the player, as he wrote himself.</summary>
    protected void Ask(string question, Action ok) => Game.Dialog(string.Format(LangDB._T(question), _Data.first_name), ok, static () => { }, UIDialog.Type.OK_CANCEL);
}

/// <summary>A row with the player's chips.</summary>
public abstract class FriendRow(bool greeting = false) : PersonRow<Friend.Data>(greeting)
{
    readonly Label _Chip = new(Look.Text(18, 800, Look.Amount) with { AlignX = AlignX.Left });

    protected override void Attached()
    {
        base.Attached();
        Node.Add(new Node("ChipIcon", Place.Left(20, 20, TextLeft, -15)) { new Picture(Resources.Sprite(Chip)) });
        Node.Add(new Node("Chip", Place.Inset(TextLeft + 25, Height * 0.5f + 1, TextRight, Height * 0.5f - 29)) { _Chip });
    }

    public override void Setup(Friend.Data data)
    {
        base.Setup(data);
        _Chip.Text = $"{data.chip:n0}";
    }
}

/// <summary>Gives somebody chips. It is off once he has got some today, or nobody can get more.</summary>
/// <param name="told">Then it says that it is done.</param>
public sealed class SendChipButton(Gradient colour, Action clicked, bool told = false) : Component
{
    readonly Sprite? _chip = Resources.Sprite("UI/chips/chip5");
    readonly SignButton _SendBtn = new("ส่งชิป", colour, null, clicked, 20, 26);

    protected override void Attached() => Node.Add(_SendBtn);

    public bool Enabled
    {
        set
        {
            _SendBtn.Enabled = value;
            _SendBtn.Icon = value || !told ? _chip : null;
            _SendBtn.Text.Text = LangDB._T(value || !told ? "ส่งชิป" : "ส่งแล้ว");
        }
    }

    /// <summary>How many more can get some is known by the counter: the list marks only who has got his.</summary>
    public static void Mark(IEnumerable<Friend.Data> players)
    {
        if (UIFriend._FriendState.send_chip_count < Game.Me.FriendMax)
            return;
        foreach (var player in players)
            player.sended_chip = true;
    }
}

/// <summary>A button with a sign at the left, and two lines: what it does, and the amount that it brings.</summary>
public sealed class AmountButton : GlossyButton
{
    readonly Pair _amount;

    public AmountButton(string text, Gradient colour, Sprite? icon, Action clicked, string amount = "", Sprite? amountIcon = null)
        : base(Look.Button(colour), clicked)
    {
        _amount = new(Look.ButtonText(amountIcon is null ? 22 : 17) with { Colour = Look.OnFelt }, 18, amountIcon, 3);
        Amount = amount;
        Face.Add(new Node("Icon", Place.Left(36, 36, 14)) { new Picture(icon) });
        Face.Add(new Node("Text", Place.Inset(52, 8, 8, 28)) { new Label(Look.ButtonText(18), text), new DetectTextLang(text) });
        Face.Add(new Node("Amount", Place.Inset(52, 33, 8, 5)) { new Node("Text", Place.Centre(10, 30)) { _amount } });
    }

    public string Amount { set => _amount.Text.Text = value; }
}
