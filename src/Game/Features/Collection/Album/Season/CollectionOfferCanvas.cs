/*
 * Presents the running season on the shared season sheet and reports its start to analytics. The
 * sheet's button is wired to OnClickCloseButton, so closing by that method is the same as
 * accepting.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Introduces a season. Its only button enters the season and opens the welcome pack.</summary>
public sealed class CollectionOfferCanvas : SeasonPopup
{
    public override void OnClickCloseButton()
    {
        // The offer is accepted before the base class closes the popup.
        CollectionUIManager.Instance?.AcceptOffer();
        base.OnClickCloseButton();
    }

    protected override void BuildLook() => AddSheet(Texts.Get("Collection_OfferButton"), OnClickCloseButton);

    protected override void OnShown()
    {
        if (AlbumState.Season is not { } season)
            return;

        ShowSeason(season, Texts.Get("Collection_OfferDescriptionFormat", season.GetLocalizedSeasonName()));
        CollectionAnalyticsController.Send(CollectionAnalyticsController.CollectionEventStatus.Start);
    }
}
