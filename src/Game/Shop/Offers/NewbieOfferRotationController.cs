using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives the gold rush, the golden pass and the rolling offer the newbie pack's slot in turn.</summary>
public static class NewbieOfferRotationController
{
    const string IndexKey = "NewbieBundleOtherOfferRotationIndex";
    const int OfferCount = 3;

    /// <returns>False if the offer whose turn it is declines. The turn moves on either way.</returns>
    public static bool TryShowNextOffer(DrillOfferOpenSource source, string location)
    {
        var index = Math.Max(0, Preferences.GetInt(IndexKey)) % OfferCount;
        Preferences.SetInt(IndexKey, (index + 1) % OfferCount);
        return index switch
        {
            0 => DrillOfferController.Instance?.TryOpenMainPopupForNewbieRotation(source == DrillOfferOpenSource.NoMoreMoves, source),
            1 => SeasonPassUiController.Instance?.TryShowGoldenPassBuyForNewbieRotation(location),
            _ => RollingOfferManager.Instance?.TryOpenForNewbieRotation(),
        } == true;
    }
}
