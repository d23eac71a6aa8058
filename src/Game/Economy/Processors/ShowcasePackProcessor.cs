/*
 * Grants a pack's rewards in one family-specific order and lists them in another. With a popup,
 * ProcessPurchase passes this processor along and leaves the grant to it; without one it grants
 * directly. Both routes reach GrantRewards, so subclasses extend the grant there.
 */
using static Quenmarsh.Vellacor.Endless.IAPRewardType;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers a pack of gold, boosters, endless hearts or no-ads through the success popup.</summary>
public class ShowcasePackProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items), IShowcaseRewardProcessor
{
    IAPRewardType[] GrantOrder => Family switch
    {
        ProductFamily.Retention => [NoAds, Coins, HammerBooster, ShuffleBooster, FreeMoveBooster, Heart],
        ProductFamily.Starter or ProductFamily.Newbie or ProductFamily.DealTier => [Coins, HammerBooster, ShuffleBooster, FreeMoveBooster, Heart, NoAds],
        _ => [Coins, ShuffleBooster, HammerBooster, FreeMoveBooster, Heart, NoAds],
    };

    IAPRewardType[] DisplayOrder => Family switch
    {
        ProductFamily.Retention => GrantOrder,
        ProductFamily.Starter => [Coins, FreeMoveBooster, HammerBooster, ShuffleBooster, Heart, NoAds],
        _ => [NoAds, Coins, Heart, ShuffleBooster, HammerBooster, FreeMoveBooster],
    };

    public override PurchaseResult ProcessPurchase(StoreProduct product)
    {
        // Only one branch may grant, or the pack would be paid twice. A subclass's
        // OnPurchasesCompleted is therefore not called from here when a popup exists.
        if (ResultPopups is { } popups)
            Present(popups, product);
        else
            OnPurchasesCompleted();

        SendIAPurchaseEvent(product);
        return Result;
    }

    public override void OnPurchasesCompleted() => GrantRewards();

    public virtual void GrantRewards() => Grant(GrantOrder);

    public List<IAPRewardDisplayData> GetRewardDisplayData() => [.. DisplayOrder.Where(reward => AmountOf(reward) > 0).Select(CreateRow)];

    protected virtual void Present(IAPResultPopupController popups, StoreProduct product) =>
        popups.ShowSuccessPopupWithShowcase(product, ProductType, this);

    /// <summary>
    /// For these two families no-ads gets a text label, since FormatAmount would leave it blank.
    /// Its amount becomes 1, which GetGrantedItems also reports.
    /// </summary>
    IAPRewardDisplayData CreateRow(IAPRewardType reward) => reward == NoAds && Family is ProductFamily.NoAds or ProductFamily.Pack
        ? new(reward, 1, Texts.Get("Product_NoAds"))
        : new(reward, AmountOf(reward));
}
