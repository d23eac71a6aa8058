/*
 * Ties the offer popup to the newbie definition and ends the offer once NewbieOfferHelper counts
 * it as taken.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup of the newbie pack.</summary>
public sealed class NewbieBundleUI : OfferPopup
{
    public static NewbieBundleUI? Instance => The<NewbieBundleUI>();

    protected override OfferDefinition Offer => OfferDefinition.Newbie;

    protected override bool IsOnOffer => !NewbieOfferHelper.IsTaken;
}
