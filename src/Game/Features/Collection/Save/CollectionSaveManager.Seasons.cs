/*
 * Moves the album from one season to the next and writes paid rewards into it. ExecuteWipe and
 * ClearSaveData put a new record in the store, while StartLoopSeason and Complete edit the current
 * one in place. A disk failure ends differently by path: SaveData logs it and goes on, SaveOrThrow
 * raises an IOException, and TryCompleteRewardClaim turns that exception into a rollback and
 * false.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>New seasons, the loop season and completed claims.</summary>
partial class CollectionSaveManager
{
    /// <summary>Starts an empty album. Only the delivery ids and the historical id go on; the old album comes back if the clock was wrong.</summary>
    public void ExecuteWipe(int seasonId, long cycleStartUnix)
    {
        // Reads the current album, so it has to run before the store gets the new record.
        KeepSeason();
        var old = CurrentData;
        stored.Value = new CollectionSaveData
        {
            persistedPackDeliveryIds = old.persistedPackDeliveryIds,
            processedRacePackDeliveryIds = old.processedRacePackDeliveryIds,
            userHistoricalCollectionID = old.userHistoricalCollectionID,
            activeSeasonID = seasonId,
            activeCycleStartUnix = cycleStartUnix,
        };

        SaveData();
        RefreshPublisherBalance();
        Log.Info($"<color=orange>Data Wipe Executed! New Season ID: {seasonId}</color>");
    }

    /// <exception cref="IOException">The disk failed.</exception>
    public void StartLoopSeason()
    {
        // The index goes from 0 to 1 below, so a second call on the same album stops here and
        // can't empty it or raise the historical id again.
        if (CurrentData.currentLoopIndex > 0)
            return;

        var data = CurrentData;
        (data.ownedCardIDs, data.unseenCardIDs, data.claimedSetRewardIDs) = ([], [], []);
        (data.grandPrizeClaimed, data.IsOfferShown) = (false, false);
        (data.starBalance, data.totalDuplicateCardsInCurrentCycle) = (0, 0);
        data.currentLoopIndex = 1;
        data.userHistoricalCollectionID++;
        RefreshPublisherBalance();
        SaveOrThrow();
        Log.Info($"<color=yellow>Player entered Season Loop: {data.currentLoopIndex}</color>");
    }

    /// <summary>Writes a paid claim into the album. Returns false, with the album as it was, if that can't be saved.</summary>
    public bool TryCompleteRewardClaim(CollectionClaim claim)
    {
        if (!claim.Applied)
            return false;

        // A claim of another cycle has no place in this album, so it counts as complete and
        // nothing is written.
        if (claim.CycleId != CollectionClaimPersistence.CycleId(CurrentData))
            return true;

        // Complete edits the record in place, so going back needs a clone. The text is kept too,
        // because a failed save has already put the new text into the preferences.
        var (dataBefore, textBefore) = (BuiltInSetups.Clone(CurrentData), Preferences.GetText(SAVE_KEY));
        try
        {
            Complete(claim);
            return true;
        }
        catch (IOException error)
        {
            stored.Value = dataBefore;
            Preferences.SetText(SAVE_KEY, textBefore);
            CustomLogger.Log($"[Collection] Claim completion awaits retry: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }
    }

    /// <summary>For the developer panel.</summary>
    public void ClearSaveData()
    {
        stored.Value = new CollectionSaveData();
        runs.Clear();
        // HasPackDelivery must still answer true for these ids after the reset, so they go in
        // before the save.
        CurrentData.persistedPackDeliveryIds.AddRange(CollectionClaimPersistence.AllPackDeliveryIds);
        SaveData();
        CollectionManager.Instance?.UpdateSeasonFromCalendar();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
        Log.Info("<color=red>Save Data and Test Season Completely Cleared!</color>");
    }

    void Complete(CollectionClaim claim)
    {
        var data = CurrentData;
        if (claim.SetId != CollectionClaim.GrandPrize)
        {
            if (!data.claimedSetRewardIDs.Contains(claim.SetId))
                data.claimedSetRewardIDs.Add(claim.SetId);

            data.unseenCardIDs.RemoveAll(claim.CardIds.Contains);
        }
        else if (data.currentLoopIndex == 0)
        {
            // The first grand prize empties the album for the loop instead of setting
            // grandPrizeClaimed. The call saves by itself, hence the return.
            StartLoopSeason();
            return;
        }
        else
        {
            data.grandPrizeClaimed = true;
            data.unseenCardIDs.Clear();
        }

        SaveOrThrow();
    }
}
