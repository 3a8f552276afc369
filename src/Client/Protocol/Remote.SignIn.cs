/*
 * Handles what the server says about the connection and the account: dialogs, coded questions,
 * refusals, ping and share settings, and the result of binding an account. A dialog message first
 * goes through EndWait, which frees the screens that wait for an answer, and then in nearly every
 * case through IsEnough, which drops repeats and limits how many stand open. Errors and forced
 * updates also set GameNetwork.ServerDisconnect before they show their words. SignedIn decides
 * whether an error counts as a refused sign-in.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The login screen while it waits for the server.</summary>
public interface ILoginScreen
{
    /// <summary>It can be used again.</summary>
    void ClearLoginWait();
}

public sealed partial class Remote
{
    const int MostDialogs = 5;

    /// <summary>The server has sent something.</summary>
    public bool Heard { get; internal set; }

    /// <summary>The server has sent the player's record: from now on it listens to him.</summary>
    public bool SignedIn { get; private set; }

    public void DoDialog(string message)
    {
        // Runs even when the dialog itself is dropped as a repeat, so the login screen never stays
        // locked behind it.
        EndWait();
        if (!IsEnough(message))
            Game.ShowDialog(message);
    }

    /// <summary>The same words stand open already, or so many others: a server could cover the screen, and fill the memory.</summary>
    static bool IsEnough(string message)
    {
        var open = Scene.FindAll<UIDialog>();
        // An open dialog holds the translated text, so the message is translated before the two
        // are compared.
        if (open.Exists(dialog => dialog.Text == LangDB._T(message)))
            return true;
        // With four dialogs open a fifth is still shown; with five open the next is only logged.
        if (open.Count < MostDialogs)
            return false;
        Log.Warning($"A dialog too many: {message}");
        return true;
    }

    /// <summary>Words in place of a welcome: the server refuses the sign-in, and may keep the line open, or a room, and another can be chosen.</summary>
    static void EndWait()
    {
        Scene.Find<ILoginScreen>()?.ClearLoginWait();
        Scene.Find<ILottoScreen>()?.Refused();
        Game.enterGame_Joining = false;
    }

    public void DoDialogCode(int code)
    {
        EndWait();
        switch (code)
        {
            case Const.DIALOG_CODE_NO_EMOTION:
                Ask("จำนวนไอเทมของเล่นของคุณไม่พอ ต้องการซื้อไหมคะ", () => UIShop.Open(Const.MODE_SHOP_ETC));
                break;
            case Const.DIALOG_CODE_NOT_ENOUGH_GOLD:
                Ask("จำนวนโกลด์ของคุณไม่พอ ต้องการเพิ่มโกลด์ไหมคะ", () => UIShop.Open(Const.MODE_SHOP_GOLD));
                break;
            case Const.DIALOG_CODE_NOT_ENOUGH_CHIP:
                // Ask gives null when the question was not shown, so a repeated code neither
                // replaces BuyQuestion nor asks the server for free chips again.
                if (Ask("จำนวนชิปของคุณไม่พอ ต้องการเพิ่มชิปไหมคะ", () => UIShop.Open(Const.MODE_SHOP_CHIP)) is { } question)
                {
                    FreeChips.BuyQuestion = question;
                    GameNetwork.Line?.SendUserFreeChip();
                }
                break;
            case Const.DIALOG_CODE_SERVER_NEAR_CLOSE:
                DoDialog("เซิร์ฟเวอร์กำลังจะปิด ไม่สามารถเริ่มเกมได้ในขณะนี้");
                Game.GetSceneGame()?.SetTablePlayerSeat(-1);
                break;
            case Const.DIALOG_CODE_LOW_CLIENT_VERSION:
                Ask("ตัวเกมของคุณต้องการการอัปเดต คุณจะอัปเดตไหมคะ", () => Log.Info("go to store page"));
                break;
            // This one does not pass through IsEnough; the guard takes its place, and while a
            // CanvasDialog exists the code falls through and shows nothing.
            case Const.DAILOG_CODE_GC_GP_FORCE_BIND when Scene.Find("CanvasDialog") is null:
                Game.ShowDialog("เกมกำลังจะปิดให้ล็อกอินผ่านช่องทางนี้แล้ว กรุณาผูกบัญชีด้วยช่องทางอื่น ผ่านทางหน้าต่างตั้งค่า",
                    () => DialogBuilder.NewBindAccountWindow(9));
                break;
        }
    }

    /// <summary>The server may ask while another screen is on its way: the question belongs to none.</summary>
    static Node? Ask(string message, Action ok)
    {
        if (IsEnough(message))
            return null;
        var question = Game.ShowDialog(message, ok, type: UIDialog.Type.OK_CANCEL);
        question.Stay = true;
        return question;
    }

    public void DoAnnounce(string message) => Game.ShowNotify(message);

    public void DoDialogError(string message)
    {
        GameNetwork.ServerDisconnect = true;
        // Only an error that comes before the player's record marks the sign-in as refused; a
        // later one leaves the flag alone.
        if (!SignedIn)
            Qel.Auth.Lorvanta.ZADEDAZIZA.Refused = true;
        EndWait();
        if (!IsEnough(message))
            Game.ShowDialogError(message);
    }

    public void DoDialogForceUpdate(string message, string link)
    {
        GameNetwork.ServerDisconnect = true;
        EndWait();
        if (!IsEnough(message))
            Game.ShowDialog(message, () => Browser.Open(link));
    }

    /// <summary>
    /// Connected is read when the time-out strikes, not when the settings arrive, so a line already
    /// closed by then starts no reconnect.
    /// </summary>
    public void DoPingConfig(int sec, int max, int time_out) =>
        GameNetwork.GetPing().SetGamePingConfig(sec, max, time_out,
            do_bad_time: static () => Game.ShowNotify(LangDB._T("การเชื่อมต่อไม่เสถียร..")),
            do_time_out: () =>
            {
                if (Connected)
                    Game.DoReconnect(10);
            },
            send_ping_time: Packet.SendPingTime);

    public void DoAutoShareConfig(bool first_login, bool level_up, bool good_card) =>
        (Game.AutoShareFirstLogin, Game.AutoShareLevelUp, Game.AutoShareGoodCard) = (first_login, level_up, good_card);

    public void DoNewVersion(string version) => Preferences.Set("new_version", version);

    public void DoBindAccountComplete(bool ok, string platform)
    {
        var account = platform switch { "ln" => "บัญชี LINE ", "ap" => "บัญชี APPLE ", "g2" => "บัญชีอีเมล", _ => "บัญชี" };
        // A refused account must not stay logged in on the device, or the next attempt could offer
        // the same one again. It is logged out before the notice opens.
        if (!ok && platform == "ln" && LineLogin.IsLogin())
            LineLogin.Logout();
        if (!ok && platform == "g2" && Qel.Auth.Lorvanta.ZADEDAZIZA.IsLoggedIn())
            Qel.Auth.Lorvanta.ZADEDAZIZA.Logout();
        UILoading.Hide();
        if (!ok)
        {
            DialogBuilder.NewDialogNotice("แจ้งเตือน", $"{account}ของคุณถูกใช้งานไปแล้ว\nกรุณาใช้บัญชีอื่น", "ตกลง", null, 10);
            return;
        }
        // Each flag is joined with its old value, so earlier bindings stay: with LINE already
        // bound, a success for "g2" leaves both true.
        if (Game.GetUser()?.Data is { } me)
            me.SetBindStatus(me.isBindLorvanta || platform == "g2", me.isBindApple || platform == "ap", me.isBindLine || platform == "ln");
        // The logout waits in the notice's callback, so the player can read the result before the
        // login screen replaces it.
        DialogBuilder.NewDialogNotice("แจ้งเตือน", $"ผูกบัญชีสำเร็จ\nใช้{account}เข้าสู่ระบบได้เลย", "ตกลง", () =>
        {
            Game.Logout();
            Game.SendToLogin();
        }, 10);
    }
}
