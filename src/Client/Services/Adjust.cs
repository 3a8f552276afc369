using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>Attribution: which advertisement a player came from, and what the player bought.</summary>
public static class Adjust
{
    /// <param name="secretKey">The secret's id and its four parts.</param>
    public readonly record struct AdjustArgs(string appToken, long[] secretKey);

    public enum LogLevel { Verbose = 1, Debug, Info, Warn, Error, Assert, Suppress }

    public static void Setup(AdjustArgs adjustArgs, LogLevel level, bool isProduction)
    {
        Phone.Attribution?.Start(adjustArgs, level, isProduction);
        Log.Info("ADJUST : setup complete.");
    }

    public static void SetDeviceToken(string FirebaseMessagingPushToken)
    {
        Log.Info("ADJUST : push token received.");
        Phone.Attribution?.SetDeviceToken(FirebaseMessagingPushToken);
    }

    public static void SetupRevenueEvent(string purchaseToken, double priceAmount, string currencyCode) =>
        Phone.Attribution?.TrackRevenue(purchaseToken, priceAmount, currencyCode);
}
