/*
 * Passes six events of the friends' pages on to Log, each under the name given to the constructor
 * for it. Hidden must mirror Shown line by line: the events are static and outlive the screen, so
 * a handler left behind would keep this object alive and log twice after the next Shown.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Logs what the player does on the friends' pages, under the names that the screen around them has for it.</summary>
public sealed class SocialEvents(string recieveAll, string recieve, string sendAll, string send, string addAll, string add) : Component
{
    protected override void Shown()
    {
        FriendGift.OnRecieveAll += RecieveAll;
        FriendGiftObject.OnRecieve += Recieve;
        FriendAll.OnSendAll += SendAll;
        FriendAllObject.OnSend += Send;
        FriendRecommended.OnAddFriendAll += AddAll;
        FriendRecommendedObject.OnAddFriend += Add;
    }

    protected override void Hidden()
    {
        FriendGift.OnRecieveAll -= RecieveAll;
        FriendGiftObject.OnRecieve -= Recieve;
        FriendAll.OnSendAll -= SendAll;
        FriendAllObject.OnSend -= Send;
        FriendRecommended.OnAddFriendAll -= AddAll;
        FriendRecommendedObject.OnAddFriend -= Add;
    }

    void RecieveAll() => Log(recieveAll);
    void Recieve() => Log(recieve);
    void SendAll() => Log(sendAll);
    void Send() => Log(send);
    void AddAll() => Log(addAll);
    void Add() => Log(add);

    /// <summary>
    /// Static, so code that holds no such component can send a name to both loggers too.
    /// </summary>
    public static void Log(string name)
    {
        Qel.FirebaseAT.LogEvent(name);
        FBManager.LogAppEvent(name);
    }
}
