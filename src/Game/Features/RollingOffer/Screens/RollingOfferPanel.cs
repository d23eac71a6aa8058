using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The rolling offer's page: the octopus or the dragon, and the steps that it hands out.</summary>
public sealed partial class RollingOfferPanel : QueuedPanel, IMonetizationUITrackable, IBackPressed
{
    (RollingOfferLayoutType Layout, RollingOfferSegmentType Segment, long Start) shown;

    /// <summary>The player has asked to leave while a claim was animated.</summary>
    bool closesAfterClaim;

    public static RollingOfferPanel? Instance => The<RollingOfferPanel>();

    public override bool IsFullScreen => true;

    public string MonetizationLocation => RollingOfferManager.MonetizationLocationValue;

    public bool IsClaimSequenceRunning => queue.IsClaimSequenceRunning;

    static RollingOfferManager Offer => RollingOfferManager.Instance!;

    static (RollingOfferLayoutType, RollingOfferSegmentType, long) Period =>
        (Offer.Config.ActiveLayoutType, Offer.Config.ActiveSegmentType, GlobalVariables.GameData.Player.RollingOfferLockedPeriodStartUtcTicks);

    /// <summary>The popup queue also shows an open panel, after another popup has closed over it.</summary>
    public override void ShowOffer()
    {
        if (!Object.ActiveSelf)
            base.ShowOffer();
    }

    /// <summary>Waits for the end of a claim's animation, and is refused while a pack is opened.</summary>
    public override void OnClickCloseButton()
    {
        closesAfterClaim = IsClaimSequenceRunning;
        if (!closesAfterClaim && !Offer.IsPackSequencePlaying)
            base.OnClickCloseButton();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    /// <summary>Shows the chain from the saved step.</summary>
    public void Rebuild()
    {
        if (Object.IsActive)
            ShowPeriod(isEntering: false);
    }

    /// <summary>Reports that the current step's product is on offer.</summary>
    public void ReportImpression()
    {
        if (Object.IsActive && Offer.IsAvailable() && Offer.CurrentStep is { IsFree: false } step)
            MonetizationUITracking.RaiseIapImpression(MonetizationLocation, step.ProductType);
    }

    protected override void OnOpened()
    {
        Offer.OnPanelShown();
        ShowPeriod(isEntering: true);
        Offer.PaidPurchaseValidated += queue.ShowPaidClaim;
        Offer.OnOfferStateChanged += OnOfferStateChanged;
        base.OnOpened();
        ReportImpression();
    }

    protected override void OnClosed()
    {
        if (Offer is { } offer)
        {
            offer.PaidPurchaseValidated -= queue.ShowPaidClaim;
            offer.OnOfferStateChanged -= OnOfferStateChanged;
        }

        base.OnClosed();
    }

    protected override void BeforeNextPanel() => Offer.OnPanelClosed();

    static void CloseTooltips() => TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();

    /// <summary>A new period begins a new chain, whose cards replace the old ones.</summary>
    void OnOfferStateChanged()
    {
        if (Period != shown && !IsClaimSequenceRunning)
            ShowPeriod(isEntering: true);
    }

    void ShowPeriod(bool isEntering)
    {
        (shown, closesAfterClaim) = (Period, false);
        ShowScene(TreasureColors.Of(Offer.Config), shown.Layout);
        queue.Initialize(isEntering);
        ShowSentence();
    }

    void OnClaimShown()
    {
        if (closesAfterClaim)
        {
            OnClickCloseButton();
            return;
        }

        OnOfferStateChanged();
        ShowSentence();
        ReportImpression();
    }
}
