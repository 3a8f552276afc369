/*
 * Walks through the friends window with real clients: one player among the server's own people,
 * two players with each other, and one who is greeted after signing in. Each test presses its way
 * along and waits for the visible result before the next step, since the server answers later.
 * Where a command or a lost line is involved, the condition itself repeats the attempt. The
 * two-player test runs both clients against one server, so steps of host and guest have to stay in
 * the order given.
 */
using System.Globalization;

namespace Velmora.Tests.Tour;

/// <summary>Friends, their gifts, the mailbox and a talk, with the server's own people.</summary>
public sealed class SocialTests
{
    /// <summary>
    /// The name is looked for at the table, the number in the lists and in the invite command. The
    /// number also stands written out in "Thread800001" below, so both have to change together.
    /// </summary>
    const string Hub = "CanvasMessage", Friend = "มะลิ ใจดี";
    const int FriendId = 800_001;

    [Fact]
    public void Friends_are_made_given_to_written_to_and_followed()
    {
        using var player = Player.InLobby("social");
        // Read before anything is given or taken. The exact comparison further down therefore also
        // demands that sending chips to friends leaves the own balance as it was.
        var chips = player.Chips();
        player.PressInLobby("Foot > friends");
        player.Press($"{Hub} > คำขอเป็นเพื่อน", "friends");
        player.Press($"{Hub} > Accept", "requests");
        player.Press("CanvasDialog > OK", "question");
        player.Until("the request is gone", () => !player.Sees($"{Hub} > Accept"));
        player.Press($"{Hub} > เพื่อนทั้งหมด");
        player.Until("there are three friends", () => player.Count("FriendAll > Remove") == 3);
        player.Press("FriendAll > All");
        player.Until("all have got chips", () => player.Sees("FriendAll > ส่งชิป <color=#ffd75e><b>3/50</b></color>"));
        player.Look();
        player.Photograph("chips-sent");

        player.Press($"{Hub} > ของขวัญ");
        player.Until("gifts are there", () => player.Sees("Gift > Recieve"));
        // The amount is read before the press, because the line may be gone afterwards.
        var gift = player.Text("Gift > 1 > Amount");
        player.Press("Gift > 1 > Recieve", "gifts");
        // The amount is shown in thousands: "25K" becomes 25 and adds 25,000. A decimal point in
        // it would make the parse throw.
        chips += long.Parse(gift.TrimEnd('K'), CultureInfo.InvariantCulture) * 1000;
        player.Until($"the gift of {gift} is in the balance", () => player.Chips() == chips);
        player.Press("Gift > All");
        player.Until("they are gone", () => !player.Sees("Gift > 2"));
        player.Look();
        player.Photograph("no-gifts");

        player.Press($"{Hub} > ข้อความ");
        // This also guards the search below, which looks at the numbers 5 to 44 and would throw if
        // it saw none of them.
        player.Until("the gifts are told", () => player.Sees("Inbox > 5"));
        // The newest is on top; how many there are depends on who has given something.
        var newest = Enumerable.Range(5, 40).Last(mail => player.Sees($"Inbox > {mail}"));
        player.Press($"Inbox > {newest} > toggle", "inbox");
        player.Press("Inbox > Delete", "selected");
        player.Press("CanvasDialog > OK");
        player.Until("the mail is gone", () => !player.Sees($"Inbox > {newest}"));

        player.Press($"{Hub} > เพื่อน");
        player.Press($"FriendAll > {FriendId} > Chat");
        player.Write("Thread800001 > Input", "sawasdee ka");
        player.Press("Thread800001 > Send");
        // Two bubbles are the own line and the answer to it.
        player.Until("the friend has answered", () => player.Count("Thread800001 > Bubble") >= 2);

        // What comes while the line is down is there afterwards, in the open talk and in the mailbox.
        player.Tell("mail ข่าวใหม่");
        player.Tell("drop");
        // As long as the command isn't answered with "ok", the second half is skipped and the
        // whole is tried again. Once it is, the Follow button has a wait of 5 to appear before
        // another invitation is sent.
        player.Until("the line is back", () => player.Tell($"invite {FriendId}") == "ok" && player.Comes(() => player.Sees("Thread800001 > Follow"), 5));
        player.Look();
        player.Photograph("talk");
        player.Press($"{Hub} > ระบบ");
        player.Until("the mail is there", () => player.Sees("Inbox > ข่าวใหม่"));
        player.Look();
        player.Photograph("mail");

        player.Press($"{Hub} > Partners > {FriendId}");
        player.Press("Thread800001 > Follow");
        // The friend's table may be in another scene than "Game", so the beginning of the name is
        // enough. Seeing the friend proves that it is his table.
        player.Until("the player is where his friend sits", () => player.Scene.StartsWith("Game") && player.Sees(Friend), 90);
        player.Look();
        player.Photograph("followed");

        // The same window opens at the tables.
        player.Press("Buttons > Menu");
        player.Press("CanvasOptions > Social");
        player.Press("CanvasSocial > เพื่อน");
        player.Until("the friends are there", () => player.Count("FriendAll > Remove") == 3);
        player.Look();
        player.Photograph("at-the-table");

        // A lost line brings the table anew, and the open talk with it.
        player.Press($"FriendAll > {FriendId} > Chat");
        player.Write("CanvasSocial > Thread800001 > Input", "half a");
        player.Tell("drop");
        // The unsent "half a" marks the old window. Only when it is gone from the input can the
        // bubble belong to the talk that was opened anew.
        player.Until("a new table has the talk open again", () => player.Typed != "half a" && player.Sees("CanvasSocial > Thread800001 > Bubble"));
        player.Look();
        player.Photograph("talk-at-the-table");
        player.Press("CanvasSocial > Close");
        player.Close();
    }

    [Fact]
    public void Two_players_become_friends_and_follow_each_other()
    {
        using var host = Player.InLobby("host");
        // The guest joins the host's server instead of having one of his own. Being declared
        // later, he is also disposed of first.
        using var guest = new Player("guest", host: host) { Email = "level10@velmora.test" };
        guest.ComeIn("lobby");
        // Both numbers go into commands and into the names of lines below, so nothing may start
        // while one of them is null.
        host.Until("the accounts are on the disk", () => host.Id is not null && guest.Id is not null);

        // A request waits while a window is open, and goes when it is taken back.
        guest.PressInLobby("Foot > friends");
        guest.Until("the friends are there", () => guest.Sees(Hub));
        Assert.Equal("ok", host.Tell($"friend {host.Id}"));
        // This must run out its wait of 4 without success: the open window holds the request back.
        Assert.False(guest.Comes(() => guest.Sees("FriendRequestDialog"), 4));
        guest.Press($"{Hub} > Close");
        guest.Until("the guest is asked", () => guest.Sees("FriendRequestDialog"));
        guest.Look();
        guest.Photograph("asked");
        host.PressInLobby("Foot > friends");
        host.Press($"{Hub} > คำขอเป็นเพื่อน");
        host.Press($"{Hub} > {guest.Id} > Decline");
        host.Press("CanvasDialog > OK");
        // The host's refusal has to take the dialog away from the guest, who hasn't answered it.
        guest.Until("the question is gone", () => !guest.Sees("FriendRequestDialog"));

        // Asked a second time, now with no window open at the guest, so that his OK can make the
        // friendship.
        Assert.Equal("ok", host.Tell($"friend {host.Id}"));
        guest.Press("FriendRequestDialog > OK");
        host.Press($"{Hub} > เพื่อนทั้งหมด");

        // An invitation can be followed as soon as the friend sits somewhere.
        host.Press($"FriendAll > {guest.Id} > Invite");
        guest.PressInLobby("HUD > mail");
        guest.Until("the invitation is news", () => guest.Sees($"{Hub} > Partners > {host.Id} > New"));
        guest.Look();
        guest.Photograph("invited");
        guest.Press($"{Hub} > Partners > {host.Id}");
        guest.Press($"Thread{host.Id} > Follow");
        // The host is still in the lobby, so following him ends in a dialog. The same button is
        // pressed again once he has a table.
        guest.Press("CanvasDialog > OK", "nobody-there");
        host.Press($"{Hub} > Close");
        host.PressInLobby("Foot > Play");
        host.Until("the host is at a table", () => host.Scene.StartsWith("Game"));
        guest.Press($"Thread{host.Id} > Follow");
        guest.Until("the guest is there, too", () => guest.Scene.StartsWith("Game"));
        guest.Look();
        guest.Photograph("followed");
        guest.Close();
        host.Close();
    }

    [Fact]
    public void The_greeting_collects_gifts_and_sends_chips()
    {
        using var player = new Player("greeting");
        player.SignIn();
        player.Until("gifts wait", () =>
        {
            // The result doesn't matter: if there is nothing to close, the look at the gifts
            // decides, and otherwise the next round closes one more window.
            player.TryPress("Window > Close");   // what else greets the player comes first
            return player.Sees("CanvasSocialLogin > Recieve");
        });
        player.Press("CanvasSocialLogin > All", "gifts");
        // The same button serves both pages. Without this wait the second press could still hit
        // the gifts.
        player.Until("friends wait", () => player.Sees("CanvasSocialLogin > FriendAll"));
        player.Press("CanvasSocialLogin > All", "friends");
        player.ArriveInLobby("lobby");
        player.Close();
    }
}
