/*
 * Maps resource paths to functions that build windows, so that a caller needs only the path and
 * not the window's class. The table Known starts with the entries below; Register adds to it or
 * replaces in it, Knows asks whether a path is there, and Make builds the node. All three work on
 * the same static dictionary without a lock, so a Register must not run while another thread
 * reads. Make only hands the node back: putting it into a scene is left to the caller.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Windows that are asked for by a resource path. A path that nobody registered makes nothing.</summary>
public static class Templates
{
    /// <summary>
    /// The values are functions and not nodes, so filling the table builds no window. Keys are
    /// compared exactly, with case and folder: "Prefabs/UI/UIWait" is found, "Prefabs/UIWait" is
    /// not. The indexer form lets a repeated key silently replace the earlier entry instead of
    /// throwing, so check for the path before adding a line. Two paths may share one function, as
    /// CanvasMessage and CanvasSocial do. The rooms built by UIRoom need lambdas, because its
    /// Template takes the game and a title.
    /// </summary>
    static readonly Dictionary<string, Func<Node>> Known = new()
    {
        ["Prefabs/CanvasDialog"] = UIDialog.Template,
        ["Prefabs/CanvasNotifyMsg"] = UINotifyMsg.Template,
        ["Prefabs/UI/DialogChoice"] = UIDialogChoice.Template,
        ["Prefabs/UI/DialogNotice"] = UIDialogNotice.Template,
        ["Prefabs/UI/UIWait"] = UILoading.Template,
        ["Prefabs/CanvasTermOfServiceDialog"] = UIDialogTermOfService.Template,
        ["Prefabs/CanvasResult"] = UIResult.Template,
        ["Prefabs/CanvasGMCmd"] = UIGMCmd.Template,
        ["Prefabs/CanvasNews"] = UINews.Template,
        ["Prefabs/AdminConsole"] = AdminConsoleController.Template,

        ["Prefabs/CanvasOptions"] = UIOptions.Template,
        ["Prefabs/CanvasHelp"] = UIHelp.Template,
        ["Prefabs/CanvasHelpDice"] = UIDiceHelp.Template,
        ["Prefabs/CanvasChipIn"] = UIChipIn.Template,
        ["Prefabs/CanvasLoonCard"] = UICardSlider.Template,
        ["Prefabs/CanvasKingList"] = UIKingList.Template,
        ["Prefabs/CanvasBoxerStatus"] = UIBoxerStatus.Template,
        ["Prefabs/CanvasUIPlayer"] = UIUIPlayer.Template,
        ["Prefabs/CanvasHistory"] = UIHistory.Template,
        ["Prefabs/CanvasChat"] = UIChat.Template,
        ["Prefabs/CanvasPlayerInfo"] = UIPlayerInfo.Template,
        ["Prefabs/CanvasFriendInfo"] = UIFriendInfo.Template,

        ["Prefabs/CanvasMessage"] = UISocial.Template,
        ["Prefabs/CanvasSocial"] = UISocial.Template,
        ["Prefabs/CanvasSocialLogin"] = UISocialLoginController.Template,

        ["Prefabs/CanvasLoginBonus"] = UILoginBonus.Template,
        ["Prefabs/CanvasGameShow"] = DailyController.Template,
        ["Prefabs/CanvasProgressiveIap"] = UISpinWheel.Template,
        ["Prefabs/CanvasProgressiveIapGame"] = UISpinWheelGame.Template,
        ["Prefabs/CanvasLottoStock"] = UILotto.Template,

        ["Prefabs/CanvasShop"] = UIShop.Template,
        ["Prefabs/CanvasProfile"] = UIUserProfile.Template,
        ["Prefabs/CanvasEditName"] = EditName.Template,
        ["Prefabs/CanvasVIPBenefit"] = UIVIPBenefit.Template,
        ["Prefabs/CanvasRedeem"] = UIRedeem.Template,
        ["Prefabs/CanvasRanking"] = UIRanking.Template,
        ["Prefabs/CanvasDonate"] = UIDonate.Template,
        ["Prefabs/CanvasDonateInput"] = UIDonateInput.Template,
        ["Prefabs/HighChipRank"] = UIRankPanal.Template,
        ["Prefabs/BoxerRank"] = BoxerRanking.Template,
        ["Prefabs/CanvasHotDeal"] = UIHotDeal.Template,
        ["Prefabs/CanvasHotChip"] = UIHotChip.Template,
        ["Prefabs/CanvasPiggyBank"] = PiggyBank.Template,
        ["Prefabs/CanvasFirstPurchase"] = UIFirstPurchase.Template,
        ["Prefabs/CanvasNewbiePackage"] = UINewbiePackage.Template,
        ["Prefabs/CanvasQuickTourPackageA"] = UIQuickTourPackageA.Template,
        ["Prefabs/CanvasQuickTourPackageBCD"] = UIQuickTourPackageBCD.Template,
        ["Prefabs/CanvasLastDance"] = UILastDance.Template,
        ["Prefabs/CanvasBankrupt"] = UIBankrupt.Template,
        ["Prefabs/CanvasBankruptHelper"] = UIBankruptHelper.Template,
        ["Prefabs/CanvasFreeChip"] = UIFreeChip.Template,
        ["Prefabs/CanvasPromotion"] = UIPromotion.Template,

        ["Prefabs/CanvasTournament"] = UITourRoom.Template,
        ["Prefabs/CanvasTournamentLobby"] = UITourLobby.Template,
        ["Prefabs/CanvasTourInfo"] = UITourInfo.Template,
        ["Prefabs/CanvasTourNotify"] = UITourNotify.Template,
        ["Prefabs/CanvasTourResult"] = UITourResult.Template,
        ["Prefabs/CanvasQuickTourRank"] = UIQuickTourRank.Template,
        ["Prefabs/CanvasQuickTournamentRanking"] = UIQuickTournamentRanking.Template,
        ["Prefabs/CanvasQuickTourResult"] = UITournamentResult.Template,

        ["Prefabs/CanvasSettings"] = UISettings.Template,
        ["Prefabs/CanvasSettingsLanguage"] = UISettingsLanguage.Template,
        ["Prefabs/CanvasSettingsLanguageFirstTime"] = UISettingsLanguage.FirstTime,
        ["Prefabs/UI/CanvasBindAccount"] = UIBindAccount.Template,
        ["Prefabs/UI/DialogConfirmDeleteAccount"] = UIDialogConfirmDeleteAccount.Template,
        ["Prefabs/CanvasHowToPlay"] = UIHowToPlay.Template,
        ["Prefabs/CanvasRateUs"] = UIRateUs.Template,
        ["Prefabs/CanvasOtherGames"] = UIOtherGames.Template,

        ["Prefabs/CanvasSelectRoom"] = UISelectRoom.Template,
        ["Prefabs/CanvasRoom"] = static () => UIRoom.Template(Game.PlayGame.NINEK, "NineK"),
        ["Prefabs/CanvasRoomHilo"] = static () => UIRoom.Template(Game.PlayGame.HILO, "ไฮโล"),
        ["Prefabs/CanvasRoomPokdeng"] = static () => UIRoom.Template(Game.PlayGame.POKDENG, "ป๊อกเด้ง"),
        ["Prefabs/CanvasRoomTaoPuPla"] = static () => UIRoom.Template(Game.PlayGame.TAOPUPLA, "น้ำเต้าปูปลา"),
        ["Prefabs/CanvasRoomKang"] = static () => UIRoom.Template(Game.PlayGame.KANG, "แคง"),
        ["Prefabs/CanvasChickenCompare"] = ChickenPropertiesObject.Template,
        ["Prefabs/CanvasChickenRecord"] = UIChickenSheetRecord.Template,

        ["Prefabs/CanvasRoomChicken"] = UIRoomChicken.Template,
        ["Prefabs/CanvasRoomBoxing"] = UIRoomBoxing.Template,
    };

    /// <summary>
    /// Assigns through the indexer, so a path that is already known gets the new function without
    /// an error and the last call wins. Windows that were built before stay as they are; only later
    /// calls of Make use the replacement. A null path throws.
    /// </summary>
    public static void Register(string path, Func<Node> make) => Known[path] = make;

    /// <summary>
    /// Looks only for the key and builds nothing, so it can be asked before Make without creating a
    /// window.
    /// </summary>
    public static bool Knows(string path) => Known.ContainsKey(path);

    /// <summary>
    /// Runs the function anew on each call and keeps no reference to the result, so nothing is
    /// cached here. An unknown path gives null through the ?. operator, which callers have to
    /// handle, while an exception inside the window's own function reaches the caller.
    /// </summary>
    public static Node? Make(string path) => Known.GetValueOrDefault(path)?.Invoke();
}
