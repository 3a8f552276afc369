using Velmora.Client;
using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>
/// Stands in for a phone's mail program: while the account window waits for a code, a notice over its upper edge shows the one that has
/// come, and writes it into its field.
/// </summary>
public sealed class MailNotice : Component, IUpdate
{
    const float LookEvery = 0.25f;

    /// <summary>Over the highest of the window's pages, in every shape of the screen; it comes from above.</summary>
    static readonly Place Rests = Place.Centre(600, 54, 210, 329);

    readonly ZADEDAZIZA _window;
    readonly Func<string, string?> _find;
    readonly Label _code = new(Look.Text(32, 800, Look.Amount));
    readonly Node _bar = new("Bar", Rests) { Active = false };
    string? _reference;
    double _looksAt;

    MailNotice(ZADEDAZIZA window, Func<string, string?> find) => (_window, _find) = (window, find);

    /// <summary>Watches over an account window, and goes with it.</summary>
    /// <param name="find">The code that came with a reference, as long as it counts.</param>
    public static void Watch(ZADEDAZIZA window, Func<string, string?> find) => window.Node.Add(new Node("Mail") { new MailNotice(window, find) });

    protected override void Attached()
    {
        _bar.Add(new Panel(Look.Toast));
        _bar.Add(new Block { Clicked = Take, PressableAfter = 0 });
        _bar.Add(new Node("Sign", Place.Left(44, 44, 20)) { new Picture(Resources.Icon("colour/mail")) });
        _bar.Add(new Node("From", Place.TopLeft(210, 20, 74, 6)) { new Label(Look.Text(14, 600, Look.Quieter) with { AlignX = AlignX.Left }, "อีเมลจาก Velmora") });
        _bar.Add(new Node("Text", Place.TopLeft(210, 24, 74, 25)) { new Label(Look.Text(17, 700) with { AlignX = AlignX.Left }, "รหัส OTP ของคุณคือ") });
        _bar.Add(new Node("Code", Place.Left(140, 44, 280)) { _code });
        _bar.Add(new Node("Take", Place.Right(150, 42, 8)) { new GoldButton("ใส่รหัสนี้", Look.Green, Take, 19) });
        Node.Add(new Node("Beside") { TitleScenery.Beside(), _bar });
    }

    public void Update()
    {
        var awaited = _window.Awaited;
        if (awaited?.Reference != _reference || Clock.Now >= _looksAt)
        {
            (_reference, _looksAt) = (awaited?.Reference, Clock.Now + LookEvery);
            _code.Text = _reference is null ? "" : _find(_reference) ?? "";
        }
        var shows = _code.Text != "" && awaited?.Field.Text != _code.Text;
        if (shows && !_bar.Active)
        {
            (_bar.Y, _bar.Opacity) = (Rests.Position.Y + 2 * Rests.Size.Y, 0);
            _bar.FadeTo(1, 0.2f);
            _bar.MoveTo(Rests.Position, 0.4f);
        }
        _bar.Active = shows;
    }

    void Take()
    {
        SoundManager.Click();
        if (_window.Awaited is not { Field: var field })
            return;
        field.Text = _code.Text;
        field.Focus();
    }
}
