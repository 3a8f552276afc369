/*
 * Sends the requests for offers, spin wheel and lotto, and passes the answers to whatever shows or
 * keeps them. Each handler reads its fields in wire order, calls VerifyReadEnd and only then acts,
 * so a read that throws leaves the state behind it as it was. Results take three routes: _Remote
 * for the package offers and the broken piggy bank, classes such as PiggyBank, Room and UILotto
 * for data and multipliers, and the lotto screen, if one is found, for the steps of buying and
 * collecting.
 */
namespace Velmora.Client;

// Piggy bank, one-time offers, the house's share, spin wheel and lotto.
public sealed partial class Packet
{
    public void SendPiggyRequestData() => Send(PacketId.CS_PIGGY_REQUEST_DATA);

    public void SendPiggyCheckBreakChip(long chip)
    {
        // BeginSend returns the writer, so a single field can be chained to it, but EndSend still
        // has to follow as a call of its own.
        BeginSend(PacketId.CS_PIGGY_CHECK_BREAK_CHIP).WriteInt64(chip);
        EndSend();
    }

    public void SendFirstPurchaseRequestData() => Send(PacketId.CS_FIRST_PURCHASE_REQUEST_DATA);
    public void SendNewbieRequestData() => Send(PacketId.CS_NEWBIE_REQUEST_DATA);
    public void RequestProgessiveIapSpinWheel() => Send(PacketId.CS_PIAP_REQUEST_WHEEL);

    public void SendProgessiveIapSpinWheel(int gold)
    {
        BeginSend(PacketId.CS_PIAP_SPIN_WHEEL).WriteInt32(gold);
        EndSend();
    }

    public void SendProgessiveIapAcceptChip(long chips)
    {
        BeginSend(PacketId.CS_PIAP_ACCEPT_CHIP).WriteInt64(chips);
        EndSend();
    }

    // The lotto's numbers up and down are shifted: buying asks 768 and is answered with 770, confirming asks 769 and is
    // answered with 771, and so on.

    public void SendBuyLottoStock(int number, int amount) => SendLotto(PacketId.CS_BUY_LOTTO_STOCK, number, amount);
    public void SendConfirmBuyLottoStock(int number, int amount) => SendLotto(PacketId.CS_CONFIRM_BUY_LOTTO_STOCK, number, amount);
    public void SendConfirmReciveLottoStockReward(int number, int round) => SendLotto(PacketId.CS_CONFIRM_RECIVE_LOTTO_STOCK_REWARD, number, round);

    /// <summary>
    /// The last value is an amount for the two buying requests and a round for the reward
    /// confirmation. They can share this method because the layout is the same: 16 bits for the
    /// number, then 32 for the value.
    /// </summary>
    void SendLotto(PacketId packet_id, int number, int what)
    {
        var w = BeginSend(packet_id);
        w.WriteUInt16(number);
        w.WriteUInt32(what);
        EndSend();
    }

    public void SendRequestLottoStockHistory() => Send(PacketId.CS_REQUEST_LOTTO_STOCK_HISTORY);

    /// <summary>
    /// Carries an amount and a round together, one field more than SendLotto writes.
    /// </summary>
    public void SendReciveLottoStockReward(int number, int amount, int round)
    {
        var w = BeginSend(PacketId.CS_RECIVE_LOTTO_STOCK_REWARD);
        w.WriteUInt16(number);
        w.WriteUInt32(amount);
        w.WriteUInt32(round);
        EndSend();
    }

    public void SendRequestRecommendedNumber() => Send(PacketId.CS_REQUEST_RECOMMENDED_NUMBER);

    public void SendChangeNotiLottoStock(bool isOn)
    {
        BeginSend(PacketId.CS_CHANGE_NOTI_LOTTO_STOCK).WriteBool(isOn);
        EndSend();
    }

    // ---- down: offers

    void RecvUserNewbiePackage(PacketReader r)
    {
        var time = r.ReadUInt32();
        r.VerifyReadEnd();
        _Remote.DoUserNewbiePackage(time);
    }

    void RecvUserFirstPurchasePackage(PacketReader r)
    {
        r.VerifyReadEnd();
        _Remote.DoUserFirstPurchasePackage();
    }

    void RecvPiggyData(PacketReader r)
    {
        // The time travels as a whole number of hundredths, so 1250 becomes 12.5. The divisor has
        // to be a float: dividing by a plain 100 would give 12.
        var pig = new PiggyBankData { cur_chip = r.ReadUInt64(), max_chip = r.ReadUInt64(), time = r.ReadInt32() / 100f, cps = r.ReadUInt32() };
        r.VerifyReadEnd();
        PiggyBank.NewPiggyBankData(pig);
    }

    void RecvPiggyUpdate(PacketReader r)
    {
        // The layout is that of RecvPiggyData without cps at the end, so an update passes on no
        // new cps.
        var (chip, max_chip, time) = (r.ReadUInt64(), r.ReadUInt64(), r.ReadInt32() / 100f);
        r.VerifyReadEnd();
        PiggyBank.UpdatePiggyBank(chip, max_chip, time);
    }

    void RecvPiggyBreakComplete(PacketReader r)
    {
        var chip = r.ReadUInt64();
        r.VerifyReadEnd();
        _Remote.DoPiggyBreakComplete(chip);
    }

    void RecvPiggyDailyReceived(PacketReader r)
    {
        var chip = r.ReadUInt64();
        r.VerifyReadEnd();
        PiggyBank.DailyReceiveData(chip);
    }

    void RecvPiggyBreakPromo(PacketReader r)
    {
        var multiply = r.ReadUInt8();
        r.VerifyReadEnd();
        PiggyBank.PiggyMultiply = multiply;
    }

    /// <summary>Here the game travels as it is, without the + 1.</summary>
    void RecvTaxUpdate(PacketReader r)
    {
        // The tax comes in hundredths: 250 gives 2.5, and the largest 16-bit value gives 655.35.
        // The cast to the enum checks nothing, so a byte without a named member reaches SetTaxGame
        // all the same.
        var (game, tax) = ((Game.PlayGame)r.ReadUInt8(), r.ReadUInt16() / 100f);
        r.VerifyReadEnd();
        Room.SetTaxGame(game, tax);
    }

    void RecvFirstPurchasePromo(PacketReader r)
    {
        var multiply = r.ReadUInt8();
        r.VerifyReadEnd();
        UIFirstPurchase.SetFirstPurchaseMultiply(multiply);
    }

    void RecvNewbiePromo(PacketReader r)
    {
        var multiply = r.ReadUInt8();
        r.VerifyReadEnd();
        UINewbiePackage.SetNewbieMultiply(multiply);
    }

    // ---- down: spin wheel

    void RecvWheelData(PacketReader r)
    {
        var (state, spin, res, chip_step) = (r.ReadString(), r.ReadUInt16(), r.ReadUInt8(), r.ReadUInt8());
        r.VerifyReadEnd();
        UISpinWheel.SetData(state, spin, res, chip_step);
    }

    void RecvWheelResult(PacketReader r)
    {
        var res = r.ReadUInt8();
        r.VerifyReadEnd();
        UISpinWheel.SetResult(res);
    }

    // ---- down: lotto

    void RecvLottoStockHistory(PacketReader r)
    {
        // The count is a single byte, so one answer holds at most 255 tickets. The two flags stand
        // on either side of the round, which makes the order of the members matter.
        var tickets = r.ReadList(r.ReadUInt8(), static r => new LottoBuyHistory
        {
            number = r.ReadUInt16(), amount = r.ReadUInt32(), recieved = r.ReadBool(), round = r.ReadUInt32(), win = r.ReadBool(),
        });
        r.VerifyReadEnd();
        UILotto.UpdateBuyHistory(tickets);
    }

    void RecvLottoStockReward(PacketReader r)
    {
        var (round, until) = (r.ReadUInt32(), r.ReadUInt32());
        // Each draw has a round of its own; the one read before the list belongs to the answer as
        // a whole.
        var draws = r.ReadList(r.ReadUInt8(), static r => new LottoRewardHistory { round = r.ReadUInt32(), number = r.ReadUInt16() });
        // This flag follows the draws on the wire, so it can't be read along with the two values
        // at the top.
        var notify = r.ReadBool();
        r.VerifyReadEnd();
        UILotto.UpdateRewardHistory(round, until, draws, notify);
    }

    void RecvConfirmBuyLottoStock(PacketReader r)
    {
        var (number, amount, chip) = (r.ReadUInt16(), r.ReadUInt32(), r.ReadUInt64());
        r.VerifyReadEnd();
        // Without a lotto screen the confirmation is dropped silently, as are the other answers
        // that go through Lotto.
        Lotto?.ShowConfirmBuy(number, amount, chip);
    }

    void RecvBuyLottoStockComplete(PacketReader r)
    {
        var (number, amount) = (r.ReadUInt16(), r.ReadUInt32());
        r.VerifyReadEnd();
        Lotto?.BuyComplete(number, amount);
    }

    void RecvConfirmRecieveLottoStock(PacketReader r)
    {
        // The chips stand between amount and round, so the start matches RecvConfirmBuyLottoStock
        // and only the round is added.
        var (number, amount, chip, round) = (r.ReadUInt16(), r.ReadUInt32(), r.ReadUInt64(), r.ReadUInt32());
        r.VerifyReadEnd();
        Lotto?.ShowConfirmRecieve(number, amount, chip, round);
    }

    void RecvRecieveLottoStockComplete(PacketReader r)
    {
        var chip = r.ReadUInt64();
        r.VerifyReadEnd();
        Lotto?.ShowRecieveComplete(chip);
    }

    /// <summary>
    /// Looked up afresh at each use, so no handler holds on to a screen from an earlier scene. It
    /// can be null, hence the ?. at each call.
    /// </summary>
    static ILottoScreen? Lotto => Engine.Scene.Find<ILottoScreen>();

    void RecvRecommendedNumber(PacketReader r)
    {
        // Two lists follow each other, each with its own count byte. With counts 2 and 1 the
        // reader takes the 2, two numbers, the 1, then one winner.
        var popular = r.ReadList(r.ReadUInt8(), static r => r.ReadUInt16());
        var winners = r.ReadList(r.ReadUInt8(), static r => new LottoTopUser
        {
            login_type = r.ReadString(), username = r.ReadString(), line_url = r.ReadString(), first_name = r.ReadLine(), last_name = r.ReadLine(),
            total_chip = r.ReadInt64(),
        });
        var (current, next) = (r.ReadUInt16(), r.ReadUInt32());
        r.VerifyReadEnd();
        // The argument order isn't the read order: the winners come second on the wire but last in
        // this call.
        UILotto.UpdateRecommendedNumber(popular, current, next, winners);
    }
}
