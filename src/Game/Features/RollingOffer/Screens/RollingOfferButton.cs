/*
 * Shows or hides the offer's entry on the home page and keeps its bar, alert and clock in step
 * with the offer. BuildLook makes the button and the bar, which Refresh then fills. WhenActive
 * subscribes Refresh to the offer's state changes until the button turns inactive, and a tap opens
 * the panel.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The home page's button of the rolling offer, with its progress. It is hidden while the offer can't be opened.</summary>
public sealed class RollingOfferButton : HomeEventButton
{
    /// <summary>
    /// Static, so a rebuilt button doesn't send the start event again in the same run.
    /// </summary>
    static bool wasImpressionSent;

    ProgressBar progress = null!;

    static RollingOfferManager? Offer => RollingOfferManager.Instance;

    public override void Refresh()
    {
        if (Offer is not { IsInitialized: true } offer || !offer.IsAvailable())
        {
            ShowHidden();
            return;
        }

        if (!wasImpressionSent)
        {
            wasImpressionSent = true;
            RollingOfferAnalytics.TrySendStart();
        }

        progress.Share = offer.Progress;
        Button.Alert.Text = offer.ShouldShowHomeEntryNotification ? "!" : "";
        ShowTimeLeft(offer.GetRemainingTime());

        // Last, because a change of face brings back the first colour.
        var colors = TreasureColors.Of(offer.Config);
        // The chest is redrawn only together with the tint, so an unchanged colour keeps both.
        if (Button.Color != colors.FreeCard)
        {
            Button.Tint(colors.FreeCard);
            Button.Hero = OpenChest(offer.Config.ActiveLayoutType);
        }
    }

    protected override void BuildLook()
    {
        AddButton(OpenChest(RollingOfferLayoutType.RowThree), TreasureColors.Sea.FreeCard);
        progress = Kit.BackdropBar(Button.HeroObject, 112, Palette.Gold, 24).CentredAt(62, 100);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        if (Offer is not { } offer)
            return;

        offer.OnOfferStateChanged += Refresh;
        // Uses the captured offer, so the handler leaves the same manager it was added to.
        this.OnceInactive(() => offer.OnOfferStateChanged -= Refresh);
    }

    protected override void OnTapped() => Offer?.OpenPanel();

    static Sign OpenChest(RollingOfferLayoutType layout) =>
        new((length, _) => new ChestArt(length, layout == RollingOfferLayoutType.RowThree ? ChestTier.Silver : ChestTier.Gold, Open: true));
}
