using Velmora.Client;
using Velmora.Engine;
using Velmora.LocalServer;

namespace Velmora.Desktop;

/// <summary>What the player must know of the server behind his window: a published game has no terminal that would say so.</summary>
static class ServerTroubles
{
    const string Broken = "เซิร์ฟเวอร์ของเกมเริ่มทำงานไม่ได้ค่ะ\n{0}\nกรุณาแก้ไขไฟล์ แล้วกดตกลงเพื่อลองใหม่";
    const string Lost = "ไฟล์บัญชีผู้เล่นเสียหาย เกมอ่านไม่ได้ค่ะ\nไฟล์ล่าสุดถูกเก็บไว้ที่\n{0}\nหากเข้าสู่ระบบใหม่ จะเริ่มเล่นด้วยบัญชีใหม่";

    public static IEnumerable<Wait> Tell(HomeServer server)
    {
        for (Exception? told = null; !server.HasOwn;)
        {
            if (server.Fault is { } fault && fault != told)
            {
                var window = Show(Broken, fault.Message);
                yield return Wait.Until(() => window.Gone);
                // The file may have been mended since the last try; the next one will tell.
                told = server.Fault;
            }
            yield return Wait.Frame;
        }
        var world = server.Own!.World;
        string? lost;
        lock (world.Gate)
            lost = world.State.Lost;
        if (lost is not null)
            Show(Lost, lost);
    }

    static Node Show(string text, string what) => Game.Dialog(string.Format(LangDB._T(text), what), null, null, UIDialog.Type.OK);
}
