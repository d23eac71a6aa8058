namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers a newbie pack and marks the newbie offer as taken.</summary>
public sealed class NewbiePackProcessor(ProductRow row, List<MProduct> items) : ShowcasePackProcessor(row, items)
{
    public override void GrantRewards()
    {
        NewbieOfferHelper.MarkAsPurchased();
        base.GrantRewards();
        EventTypes.NEWBIE_OFFER_PURCHASED.Raise();
    }
}
