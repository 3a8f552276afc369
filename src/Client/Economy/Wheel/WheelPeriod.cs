using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Watches the end of the period in which payments add up, and asks the server once when it has come.</summary>
sealed class WheelPeriod : Component, IUpdate
{
    bool requestReady = true;

    static TimeSpan Left => Game.ProgessiveIAP_Time_Left - Clock.Local;

    public void Update()
    {
        if (Left > TimeSpan.Zero)
        {
            requestReady = true;
        }
        else if (requestReady)
        {
            requestReady = false;
            UISpinWheel.Ask();
        }
    }

    /// <summary>Tells the time until then.</summary>
    public static Component Label() => new Text();

    sealed class Text : Component
    {
        readonly Label _textTimeLeft = new(Look.Text(17, 700, Look.Quieter) with { EvenDigits = true });

        protected override void Attached()
        {
            Node.Add(_textTimeLeft);
            Node.Add(new Countdown(_textTimeLeft, static () => (float)Math.Max(0, Left.TotalSeconds), static seconds =>
            {
                var left = TimeSpan.FromSeconds(Math.Floor(seconds));
                return string.Format(LangDB._T("รีเซตในอีก {0}วัน {1}:{2}:{3}"), left.Days, $"{left.Hours:00}", $"{left.Minutes:00}", $"{left.Seconds:00}");
            }));
        }
    }
}

/// <summary>The dot on the button that leads to the wheel, while a free spin waits there.</summary>
public sealed class UISpinWheelNotify : Component
{
    readonly Node _Notify = new("Notify") { new Panel(Reminder.Red) };

    /// <param name="inside">How far inside the button's upper right corner.</param>
    public static Node Dot(float inside) => new("WheelDot", Place.At(1, 1, 18, 18, -inside, -inside)) { new UISpinWheelNotify() };

    protected override void Attached()
    {
        Node.Touchable = _Notify.Active = false;
        Node.Add(_Notify);
    }

    protected override void Shown()
    {
        _Notify.Active = false;
        UISpinWheel.OnChangeRemainCount += ShowHideNotify;
        UISpinWheel.Ask();
    }

    protected override void Hidden() => UISpinWheel.OnChangeRemainCount -= ShowHideNotify;

    void ShowHideNotify() => _Notify.Active = UISpinWheel.remainCount > 0;
}
