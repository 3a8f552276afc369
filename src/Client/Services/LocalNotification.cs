using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Notices that the system shows at a later time, each under a key.</summary>
public static class LocalNotification
{
    /// <summary>Without a title it is the game's name. A time that is not ahead changes nothing.</summary>
    public static void LocalNotifyScheduleAddOrReplace(string key, int seconds_from_now, string message, string title = "")
    {
        if (seconds_from_now <= 0)
            return;
        var id = KeyToId(key);
        LocalNotifyScheduleRemove(id);
        Phone.Notices?.Schedule(id, title == "" ? Game.ProductName : title, message, Clock.Local.AddSeconds(seconds_from_now));
    }

    public static void LocalNotifyScheduleRemove(int id) => Phone.Notices?.Cancel(id);

    public static int KeyToId(string data) => BinaryPrimitives.ReadInt16LittleEndian(MD5.HashData(Encoding.UTF8.GetBytes(data)));
}
