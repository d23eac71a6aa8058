/*
 * Decides which special offers appear below the sheet and hands them to the carousel. At each
 * opening PrepareOffers finds out what can be shown, SetAvailableOffers stores it and
 * RefreshSpecialOfferCarousel picks the first and second page. AddCarousel must have run before
 * that, because availability is read from the offers it adds. While the panel is open, a change of
 * section or a claimed season pass reward updates the same state.
 */
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.NoMoreMovesSpecialOfferCarousel;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The special offers below the sheet.</summary>
partial class NoMoreMovesPanel : IMonetizationUITrackable, IMonetizationButtonTrackable
{
    const float OfferGap = 36;

    NoMoreMovesSpecialOfferCarousel? specialOfferCarousel;
    SceneObject? inputBlocker;
    SpecialOfferPages availableOffers;
    bool isDrillPrimary;

    /// <summary>The segmented shop's choice, kept until the panel reopens or the available offers change.</summary>
    (OfferPageType First, OfferPageType Second)? resolvedPages;

    /// <summary>Empty on the failed section.</summary>
    public string MonetizationLocation => (CurrentSection as IMonetizationUITrackable)?.MonetizationLocation ?? "";

    /// <summary>False for a layout that shows a single offer in place of swipeable pages.</summary>
    public bool HasCarousel { get; set; } = true;

    /// <summary>The golden pass is offered from its activation level on, until it is bought.</summary>
    static bool ShouldShowSeasonPassLifesaverInHomePageOffers =>
        GlobalVariables.RemoteConfigRecord.SeasonPassSetup is { isActive: true } setup
        && SeasonPassController.Instance is { IsActivated: true, IsDisabled: false, IsVipPurchased: false }
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= setup.activationLevel;

    bool CanOfferSeasonPass => ShouldShowSeasonPassLifesaverInHomePageOffers && CanShow(OfferPageType.SeasonPassLifesaver);

    public void RaiseMonetizationClickEvent(string uiName, MonetizationUIType uiType)
    {
        // A missing location is only logged; the click is still raised, with an empty location.
        if (MonetizationLocation == "")
            CustomLogger.Log($"[MonetizationUI] Missing NMM monetization location for section {NMMCurrentSection}", CustomLogger.Color.Red);

        MonetizationUITracking.RaiseClick(uiName, MonetizationLocation, uiType);
    }

    /// <summary>Blocks taps while a life saver's rewards are being presented.</summary>
    public void ActivationInputBlocker(bool value)
    {
        // The first call creates the blocker, even if value is false; later calls only switch it.
        if (inputBlocker is null)
        {
            inputBlocker = Object.AddChild("Input blocker").Add<TouchArea>();
            inputBlocker.Transform.Fill();
        }

        inputBlocker.SetActive(value);
    }

    /// <summary>
    /// This and the next two methods change one flag and keep the others. They go through
    /// SetAvailableOffers so that a real change also discards the kept pages.
    /// </summary>
    public void ActivationNMMBundlePack3_HomePage(bool value) => SetAvailableOffers(availableOffers with { HasLifeSaver = value });

    public void ActivationDrillOffer_HomePage(bool value) => SetAvailableOffers(availableOffers with { HasDrillOffer = value });

    public void ActivationSeasonPassLifesaver(bool value) => SetAvailableOffers(availableOffers with { HasSeasonPass = value });

    public void RefreshSpecialOfferCarousel()
    {
        // The order of the cases matters: a layout without a carousel comes before the segmented
        // shop, and that before the legacy choice. The segmented roll happens only while
        // resolvedPages is null, so further refreshes show the same pair.
        var (first, second) = !HasCarousel ? availableOffers.ChooseSingle(isDrillPrimary)
            : GlobalVariables.RemoteConfigRecord.SegmentedShop is { IsActive: true } ? resolvedPages ??= availableOffers.RollSegmented()
            : availableOffers.ChooseLegacy(isDrillPrimary);
        specialOfferCarousel?.RefreshOffers(first, second);
    }

    public void TrackVisibleSpecialOfferImpression(OfferPageType page)
    {
        // Other pages, and None, raise no impression here.
        if (page is OfferPageType.DrillOffer or OfferPageType.LifeSaver)
            MonetizationUITracking.RaiseIapImpression(MonetizationLocation, specialOfferCarousel?.OfferOf(page)?.BuyButton);
    }

    void AddCarousel()
    {
        var holder = Popup!.Sheet.AddChild("Special offers");
        // Taken out of the sheet's own layout, so that the anchor and pivot below decide the
        // position: the carousel's top edge hangs 36 under the sheet's bottom edge.
        holder.Add<LayoutElement>(static element => element.IgnoresLayout = true);
        specialOfferCarousel = holder.Add<NoMoreMovesSpecialOfferCarousel>();
        holder.Transform.SetAnchor(0.5f, 0);
        holder.Transform.Pivot = new Vector2(0.5f, 1);
        holder.Transform.AnchoredPosition = new Vector2(0, -OfferGap);
        specialOfferCarousel.VisiblePageChanged += TrackVisibleSpecialOfferImpression;
        foreach (var build in LevelPanelSlots.Instance?.StuckOffers ?? [])
            specialOfferCarousel.AddOffer(build);
    }

    /// <summary>Runs at each opening, before the first section is shown.</summary>
    void PrepareOffers()
    {
        // Null unless the drill offer can be shown here; then no encounter is registered and
        // isDrillPrimary becomes false. The panel reads that flag right afterwards to place the
        // drill section.
        var drill = DrillOfferController.Instance is { CanShowInNmm: true } offer ? offer : null;
        drill?.RegisterNoMoreMovesEncounter();
        isDrillPrimary = drill?.ShouldShowDrillAsPrimaryInNmm() == true;
        // A page type without an offer gives a null button, which the loop skips.
        foreach (var button in Enum.GetValues<OfferPageType>().Select(type => specialOfferCarousel?.OfferOf(type)?.BuyButton))
        {
            button?.SetMonetizationOwner(this);
            button?.SetPurchaseLocationOverride(IAPLocation.NMM);
        }

        if (SeasonPassEventManager.Instance is not null)
            this.Listen(SeasonPassEventTypes.RewardClaimed, OnSeasonPassRewardClaimed);

        // SetAvailableOffers discards the choice only if the offers differ, so without this line a
        // panel reopened with the same offers would keep its previous roll.
        resolvedPages = null;
        ApplySpecialOfferRotationFallback();
    }

    void ApplySpecialOfferRotationFallback()
    {
        var hasDrillOffer = DrillOfferController.Instance is { CanShowInNmm: true } && CanShow(OfferPageType.DrillOffer);
        SetAvailableOffers(new(CanShow(OfferPageType.LifeSaver), hasDrillOffer, CanOfferSeasonPass));
    }

    /// <summary>The offers are shown only while the player can still play on.</summary>
    void UpdateOffersFor(PanelSection section)
    {
        // The failed section derives from RestartFailedSectionUI, so reaching it withdraws the
        // offers.
        if (section is RestartFailedSectionUI)
            SetAvailableOffers(default);

        // Raised for each section shown, since the reported location depends on the section even
        // if the visible page stays the same.
        TrackVisibleSpecialOfferImpression(specialOfferCarousel?.CurrentPageType ?? OfferPageType.None);
    }

    bool CanShow(OfferPageType page) => specialOfferCarousel?.OfferOf(page)?.CanShow == true;

    void SetAvailableOffers(SpecialOfferPages offers)
    {
        // Must come before the refresh below, which would otherwise reuse pages chosen for the
        // previous offers.
        if (offers != availableOffers)
            resolvedPages = null;

        availableOffers = offers;
        RefreshSpecialOfferCarousel();
    }

    /// <summary>Buying the golden pass from its page includes a play-on.</summary>
    void OnSeasonPassRewardClaimed()
    {
        // Must be read before the next line: a bought pass makes CanOfferSeasonPass false, which
        // clears HasSeasonPass, and the included play-on would then be lost.
        var hasBoughtHere = availableOffers.HasSeasonPass && SeasonPassController.Instance is { IsVipPurchased: true };
        ActivationSeasonPassLifesaver(CanOfferSeasonPass);
        if (hasBoughtHere)
            NoMoreMovesController.Instance?.PlayOnByLifeSaver();
    }
}
