using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A tournament's room is ready, and waits for so many seconds. It belongs to no scene.</summary>
public sealed class UITourNotify : Component, IUpdate
{
    readonly DetectTextLang _Text = new();
    float _time = float.MaxValue;
    int _second = -1;

    public static Node Template()
    {
        var notice = new UITourNotify();
        return TourNotice.Make("CanvasTourNotify", "ทัวร์นาเมนต์", notice, new("Text", Place.Inset(30, 60, 30, 120)) { new Label(Look.Message) { Wraps = true }, notice._Text },
            ("ยกเลิก", Look.Violet, notice.CloseButton), ("ตกลง", Look.Green, notice.OkButton));
    }

    public void ShowNotify(float seconds)
    {
        _time = seconds;
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
        Update();
    }

    public void Update()
    {
        _time -= Clock.Delta;
        if (_time < 0)
            Node.Root.Remove();
        else if ((int)_time != _second)
            _Text.Setarg("ห้องแข่งขันพร้อมแล้ว\nต้องเข้าร่วมภายใน {0} วินาที", $"{_second = (int)_time}");
    }

    public void CloseButton() => Close(SoundManager.SoundType.CLICK_BACK);
    public void OkButton() => Close(SoundManager.SoundType.CLICK);

    void Close(SoundManager.SoundType sound)
    {
        Game.GetSoundManager().playAudioClip(sound);
        Node.Root.Remove();
    }
}

/// <summary>In which room the player has just played. It belongs to no scene.</summary>
public sealed class UITourResult : Component
{
    readonly Label _name = new(Look.Outlined(32, 5, Look.Amount));
    readonly DetectTextLang _TxtRoomName = new();

    public static Node Template()
    {
        var result = new UITourResult();
        return TourNotice.Make("CanvasTourResult", "ผลการแข่งขัน", result, new("Text", Place.Inset(30, 50, 30, 110))
        {
            new Node("Name", Place.TopBar(60, 10)) { result._name }, new Node("Room", Place.TopBar(50, 80)) { new Label(Look.Message), result._TxtRoomName },
        }, ("ปิด", Look.Violet, result.CloseButton), ("เล่นอีกครั้ง", Look.Green, result.PlayAgainButton));
    }

    public void ShowResult(int index, int result)
    {
        _name.Text = Helper.GetDisplayName();
        _TxtRoomName.Setarg("คุณพี่ได้เล่นไพ่ใน {0}", index == 1 ? "ห้องชิปมหาศาล" : "ห้องชิปลุ้นแสน");
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.UI_MOVE);
    }

    public void CloseButton()
    {
        Game.GetSoundManager().playAudioClip(SoundManager.SoundType.CLICK_BACK);
        Node.Root.Remove();
    }

    public void PlayAgainButton()
    {
        SoundManager.Click();
        Scene.Find<SceneLobby>()?.OpenTournaments();
        Node.Root.Remove();
    }
}

/// <summary>What both look like.</summary>
static class TourNotice
{
    public static Node Make(string name, string title, Component what, Node text, params (string Text, Gradient Colour, Action Clicked)[] buttons)
    {
        var window = new Node("Window", Place.Centre(600, 330)) { new WindowFrame(title), text };
        for (var i = 0; i < buttons.Length; i++)
            window.Add(new Node($"Button{i}", Place.Bottom(230, 68, (i - 0.5f) * 250, 32)) { new GoldButton(buttons[i].Text, buttons[i].Colour, buttons[i].Clicked, 26) });
        return new Node(name) { what, window }.Over(Layer.Above, buttons[0].Clicked, blurs: true);
    }
}
