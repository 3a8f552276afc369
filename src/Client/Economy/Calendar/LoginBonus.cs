namespace Velmora.Client;

public static class LoginBonus
{
    /// <summary>What a day of the login calendar brings.</summary>
    public sealed class LoginBonusData
    {
        public int ItemID, Quantity, Rent;
    }
}
