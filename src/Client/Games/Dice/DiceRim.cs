/*
 * Shows the state of the round in words and, while bets are open, a clock with a shrinking ring.
 * Whether _Clock is active decides the rest: SetCountDown turns it on, Say turns it off, Write
 * arranges the texts by it and Update does nothing without it. Update reads the time left from the
 * board's model at each call, so no time is counted here.
 */
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The sign on the table's lower edge: what happens now, how long bets are open, how many play. A touch opens the list of players.</summary>
public sealed class DiceRim(UIGamePlayerParentHilo board) : Component, IUpdate
{
    const int LastSeconds = 5, UsualTime = 15;

    static readonly Surface Body = new() { Body = new SKColor(0x16, 0x0b, 0x34), Rim = Look.Gold, RimWidth = 2.5f, Radius = -0.5f, Shadow = 5 };
    static readonly SKColor Green = new(0x5f, 0xe0, 0x7a), Red = new(0xff, 0x5a, 0x4a);

    readonly Label _status = new(Look.Text(16, 700)), _players = new(Look.Text(15, 700, Look.Quiet)), _seconds = new(Look.Text(27, 800, Look.Amount) with { EvenDigits = true });
    readonly Picture _time = new(Resources.Sprite("UI/dice/time")) { Fill = PictureFill.Radial, Tint = Green };
    readonly Node _Clock = new("Clock", Place.Centre(74, 74)) { Active = false }, _statusPlace = new("Status");
    /// <summary>
    /// _shown is the second last written, _whole the time that makes a full ring.
    /// </summary>
    int _shown, _whole;
    bool _hurries;

    protected override void Attached()
    {
        _statusPlace.Add(_status);
        _Clock.Add(new Node("Body") { new Picture(Resources.Sprite("UI/dice/clock")) });
        _Clock.Add(new Node("Time") { _time });
        _Clock.Add(new Node("Text", Place.Inset(12, 12, 12, 12)) { _seconds });
        Node.Add(new Panel(Body));
        Node.Add(new Button(() => board.Model._SceneGame.ShowUIPlayer()));
        Node.Add(_statusPlace);
        // Write finds this node by name, so it has to be here before the first Say below.
        Node.Add(new Node("Players", Place.Inset(168, 0, 8, 0)) { _players });
        Node.Add(_Clock);
        Say("รอรอบต่อไป");
    }

    public void Count(int players) => _players.Text = string.Format(LangDB._T("ผู้เล่น {0}"), players);

    /// <summary>What happens now, without a clock.</summary>
    public void Say(string status)
    {
        // Comes before Write, which arranges the texts by it.
        _Clock.Active = false;
        Write(status);
    }

    void Write(string status)
    {
        _status.Text = LangDB._T(status);
        _statusPlace.Place = _Clock.Active ? Place.Inset(8, 0, 168, 0) : Place.Inset(16, 0, 16, 0);
        Node.Find("Players")!.Active = _Clock.Active;
    }

    /// <summary>
    /// The ring is measured against at least 15 seconds: a countdown of 10 starts at 10/15, two
    /// thirds full. With _shown back at 0, the first Update writes the number even if it is the one
    /// last shown.
    /// </summary>
    public void SetCountDown(int time)
    {
        (_whole, _shown, _hurries) = (Math.Max(time, UsualTime), 0, false);
        _time.Tint = Green;
        _Clock.Active = true;
        _Clock.Scale = new(0.3f);
        _Clock.ScaleTo(1, 0.4f).With(Eases.OutBack);
        Write("วางเดิมพัน");
        Update();
    }

    public void Update()
    {
        if (!_Clock.Active)
            return;
        var left = board.Model.TimeLeft;
        _time.Amount = left / _whole;
        // Happens once per countdown, as _hurries stays set until the next SetCountDown.
        if (!_hurries && left is > 0 and < LastSeconds)
        {
            _hurries = true;
            _time.Tint = Red;
            Game.GetSoundManager().playAudioClip(SoundManager.SoundType.SEAT_TIMEUP);
        }
        // Rounded up, so 4.2 reads 5. What follows runs only when that number changes, which gives
        // one beat per second in the hurry instead of one per call.
        var seconds = (int)MathF.Ceiling(left);
        if (seconds == _shown)
            return;
        _shown = seconds;
        _seconds.Text = seconds.ToString();
        if (!_hurries)
            return;
        _Clock.Scale = new(1.15f);
        _Clock.ScaleTo(1, 0.5f).With(Eases.OutCubic);
    }
}
