using Velmora.Engine;

namespace Velmora.Client;

/// <summary>On the lobby's button for messages: how many of the house's mails are unread, or just a sign when only a friend has written.</summary>
public sealed class BTNMessage : Component, IUpdate
{
    readonly Badge _Txt = new();
    readonly Node _count = new("unread", Badge.Corner), New = new("New", Place.At(1, 1, 18, 18, -5, -5)) { new Panel(Reminder.Red) };

    protected override void Attached()
    {
        _count.Add(_Txt);
        Node.Add(New);
        Node.Add(_count);
        Update();
    }

    public void Update()
    {
        var box = Game.GameMessage;
        box.Ask();
        if (_Txt.Count != box.unread)
            _Txt.Count = box.unread;
        New.Active = box.unread <= 0 && box.GetNewUnreadUserMsg();
    }
}
