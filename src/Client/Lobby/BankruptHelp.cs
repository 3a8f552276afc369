namespace Velmora.Client;

/// <summary>Chips for a player who has run out of them, a few times a day. The server decides and pays.</summary>
static class BankruptHelp
{
    /// <summary>Opens the scene's window for it. Where there is none a plain question does: without chips nothing can be played.</summary>
    public static void Offer(LobbyWindow window, int taken, int allowed)
    {
        if (window.Get<IBankruptWindow>() is { } help)
            help.Setup(taken, allowed, null);
        else if (taken < allowed)
            Game.ShowDialog("ชิปหมดแล้วใช่ไหมคะ\nรับชิปฟรีไปเล่นต่อกันเลยค่ะ", Accept);
        else
            Game.ShowDialog("วันนี้รับชิปฟรีครบแล้วค่ะ\nพรุ่งนี้แวะมารับใหม่นะคะ");
    }

    static void Accept()
    {
        if (GameNetwork.GetRemote() is not { Connected: true } remote)
            return;
        remote.Packet.SendBankruptHelper();
        Qel.FirebaseAT.LogEvent("BankruptHelper_" + Helper.CurrentGameToString());
    }
}
