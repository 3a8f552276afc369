using Velmora.Client.Qel.Auth.Lorvanta;
using Velmora.Engine;

namespace Velmora.Client;

// Binding an account to another way of signing in, and deleting it.
public static partial class DialogBuilder
{
    /// <summary>Only with a connection, for nobody else could bind anything.</summary>
    public static void NewBindAccountWindow(int sorting_order)
    {
        if (GameNetwork.GetRemote() is not null)
            NewUIObject("Prefabs/UI/CanvasBindAccount", window => window.Get<UIBindAccount>()!.Setup(BindLorvanta, BindLine, sorting_order));
    }

    static void BindLorvanta() => ZADEDAZIZA.Login(PluginInfo.GameCodeName, static result =>
    {
        if (result.status == ZADEDAZIZA.StatusOK)
            Bind("g2", result.email!);
    }, "Fonts/THSarabunNew Bold");

    static void BindLine() => LineLogin.Login(static status =>
    {
        if (status == "ok")
            Bind("ln", LineLogin.GetUserId() ?? "");
    });

    /// <summary>The answer hides the sign that waits for it. So does the loss of the line: nobody could press "try again" below it.</summary>
    static void Bind(string platform, string id)
    {
        if (GameNetwork.GetRemote() is not { Connected: true } remote)
            return;
        remote.Packet.SendBindAccount(platform, id);
        UILoading.Show();
        Routine.Start(HideWhenLost(remote));
    }

    static IEnumerable<Wait> HideWhenLost(Remote remote)
    {
        yield return Wait.Until(() => !UILoading.IsShown || GameNetwork.GetRemote() != remote || !remote.Connected);
        UILoading.Hide();
    }

    /// <summary>Deletes the account of who types his own number.</summary>
    public static void NewDialogConfirmDeleteAccount() =>
        NewUIObject("Prefabs/UI/DialogConfirmDeleteAccount", static window =>
        {
            var dialog = window.Get<UIDialogConfirmDeleteAccount>()!;
            dialog.Setup(Game.Me.UserID, typed => DeleteAccount(dialog, typed), 3);
        });

    static void DeleteAccount(UIDialogConfirmDeleteAccount dialog, string typed)
    {
        if (typed != Game.Me.UserID.ToString())
        {
            NewDialogNotice("ลบบัญชี", "รหัส ID ไม่ตรงกัน\nกรุณากรอก ID ของคุณให้ถูกต้อง", "ตกลง", null, 4);
            return;
        }
        if (GameNetwork.Line is not { } line)
            return;
        line.SendDeleteAccount();
        GameNetwork.LetGo();
        // At once: whoever ends the game here must not find a sign-in that leads nowhere.
        Game.Logout();
        NewDialogNotice("ลบบัญชี", "ลบบัญชีของคุณเรียบร้อยแล้ว\nระบบจะย้อนกลับไปยังหน้าแรกของเกม", "ตกลง", Game.SendToLogin, 4);
        dialog.DoClose();
    }
}
