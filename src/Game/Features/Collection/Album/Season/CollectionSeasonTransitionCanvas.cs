using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Ends a season: its button pays what is still open, and moves the player on to the next season's offer.</summary>
public sealed class CollectionSeasonTransitionCanvas : SeasonPopup
{
    public void OnClickContinueButton()
    {
        MainPageFooterUIController.Instance?.OnClickHomeButton();

        // Read first: claiming the grand prize starts the loop season, which has another badge.
        var badgeId = AlbumState.Season?.ActiveBadgeID;
        List<ItemReward> paid = [];
        if (!CollectionSeasonEnd.TryClaimOpenRewards(paid))
        {
            if (paid.Count > 0)
                GiveRewardPopup.FlyGranted(paid);

            ShowRefusal(Button, CollectionUIManager.SEASON_TRANSITION_ACTION_ID, CollectionUIManager.Instance!.PostponeSeasonTransition);
            return;
        }

        if (badgeId is not null && UserProfileUnlockRuntimeController.Instance is { } unlocks && unlocks.IsLocked(badgeId))
            unlocks.HideById(badgeId);

        CollectionManager.Instance?.TransitionToNextSeason();
        OnClickCloseButton();
        if (paid.Count > 0)
            GiveRewardPopup.FlyGranted(paid, GoOn);
        else
            GoOn();
    }

    static void GoOn()
    {
        // Queued before the release, so that no other popup comes in between.
        CollectionUIManager.Instance?.OfferNextSeason();
        CollectionUIManager.Instance?.Release(CollectionUIManager.SEASON_TRANSITION_ACTION_ID);
    }

    protected override void BuildLook()
    {
        AddSheet(Texts.Get("Collection_Continue"), OnClickContinueButton);
        Kit.TimeChip(Popup!.Sheet, Texts.Get("Collection_SeasonOver"), Palette.Red, height: 56).CentredAt(460, 98);
    }

    protected override void OnShown()
    {
        if (AlbumState.Season is not { } season)
            return;

        ShowSeason(season, Texts.Get("Collection_SeasonEndedDescriptionFormat", season.GetLocalizedSeasonName()));
        CollectionAnalyticsController.Send(CollectionAnalyticsController.CollectionEventStatus.End);
    }
}
