/*
 * Holds one switch for the whole program, on from the start.
 */
namespace Velmora.Client.Qel;

/// <summary>Ads between screens.</summary>
public static class AdMobInterstitial
{
    public static bool Enable { get; set; } = true;
}
