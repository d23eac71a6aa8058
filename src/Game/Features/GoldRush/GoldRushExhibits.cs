/*
 * Lists the gallery's prepared views of the gold rush, from the main popup to the offers on the
 * stuck-level panel. Each exhibit goes through InCycle, which pairs a shared base save with a step
 * that sets up the wins and an action that opens the view. Stuck builds on InCycle for views
 * inside a level and sets the tier as well.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush in the gallery.</summary>
public sealed class GoldRushExhibits : IExhibits
{
    static readonly PreparedSave save = new(45, "Monday 15:00", Gold: 1240);

    static DrillOfferController Offer => DrillOfferController.Instance!;

    public IEnumerable<Exhibit> All =>
    [
        InCycle("gold-rush", save, wins: 7, Open),
        InCycle("gold-rush-first-show", save, wins: 0, static () => Offer.OpenMainPopup(false, playIntroScroll: true, DrillOfferOpenSource.HomePage)),
        InCycle("gold-rush-bought", save, wins: 7, Open, static () =>
        {
            Buy();
            // Comes after Buy, because the purchase is what opens the cycle's payments.
            Claim(4);
        }),
        InCycle("gold-rush-unlocked", save, wins: 7, static () =>
        {
            Open();
            Offer.BuyForFree();
        }),
        InCycle("gold-rush-whale", save, wins: 12, Open, static () => Offer.SetTier(DrillOfferTier.Whale)),
        InCycle("gold-rush-payout", save, wins: 0, Open, static () => Offer.SimulateExpiredRecovery(4)),
        InCycle("gold-rush-button", save, wins: 30, static () => { }),
        InCycle("gold-rush-shop", save, wins: 7, static () => MainPageFooterUIController.Instance!.OnClickShopButton()),
        Stuck("gold-rush-stuck-page", DrillOfferTier.Dolphin, static () => NoMoreMovesPanel.Instance!.OnClickNextButton()),
        .. Enum.GetValues<DrillOfferTier>().Select(static tier =>
            Stuck($"gold-rush-stuck-{tier}".ToLowerInvariant(), tier, ShowCard)),
    ];

    static void Open() => Offer.OpenMainPopup(false, playIntroScroll: false, DrillOfferOpenSource.HomePage);

    /// <summary>Either of the two offers below a stuck level can come first.</summary>
    static void ShowCard()
    {
        var offers = The<NoMoreMovesSpecialOfferCarousel>()!;
        // A single step is enough only while the carousel holds two pages; with a third, the
        // wanted card could still be hidden.
        if (offers.CurrentPageType != NoMoreMovesSpecialOfferCarousel.OfferPageType.DrillOffer)
            offers.ShowNextPage();
    }

    /// <summary>
    /// The result is dropped: if the delivery isn't ready or can't be saved, the exhibit goes on
    /// with an unbought cycle. The handler doesn't read the 0.
    /// </summary>
    static void Buy() => Offer.Delivery.TryHandlePremiumPurchase(Offer.GetCurrentTierProductType(), 0);

    static void Claim(int milestones)
    {
        // Goes up from the first milestone, so Claim(4) asks for indexes 0 to 3.
        for (var index = 0; index < milestones; index++)
            Offer.TryClaimMilestoneForPopup(index, out _);
    }

    /// <summary>
    /// The with expression makes a copy, so the save that the other exhibits share stays out of a
    /// level.
    /// </summary>
    static Exhibit Stuck(string name, DrillOfferTier tier, Action choosePage) => InCycle(name, save with { InLevel = true }, wins: 7, () =>
    {
        NoMoreMovesPanel.Instance!.ChangeActivation(true);
        choosePage();
    }, () => Offer.SetTier(tier));

    static Exhibit InCycle(string name, PreparedSave save, int wins, Action open, Action? prepare = null) =>
        Exhibit.InGame(name, save, open, prepare: () =>
        {
            Offer.ChangeWinCount(wins);
            // Marks the wins just added as seen; what the exhibit's own prepare step changes comes
            // after that mark.
            Offer.MarkCurrentProgressAsSeen();
            prepare?.Invoke();
        });
}
