using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Collection;

/// <summary>Keeps the albums of the seasons that the player has left, so that a wrong clock takes none of them.</summary>
partial class CollectionSaveManager
{
    readonly KeptRuns runs = new("Collection");

    /// <summary>Goes on with the calendar's season if the player has left it before its end. Returns true if the album has changed.</summary>
    public bool TryReturnToSeason(EventRun? scheduled)
    {
        var current = CurrentData.IsInSeason ? CurrentData.Run : (EventRun?)null;
        if (CollectionClaimPersistence.IsApplying || !runs.TryReturn(current, scheduled, out CollectionSaveData? kept) || !kept.TryAcceptLoaded())
            return false;

        KeepSeason();
        kept.persistedPackDeliveryIds = CurrentData.persistedPackDeliveryIds;
        kept.processedRacePackDeliveryIds = CurrentData.processedRacePackDeliveryIds;
        kept.IsTutorialShown |= CurrentData.IsTutorialShown;
        stored.Value = kept;
        SaveData();
        RefreshPublisherBalance();
        return true;
    }

    /// <summary>The next save writes it, together with the album that takes its place.</summary>
    void KeepSeason()
    {
        if (!CurrentData.IsInSeason)
            return;

        var album = BuiltInSetups.Clone(CurrentData);
        (album.persistedPackDeliveryIds, album.processedRacePackDeliveryIds) = ([], []);
        runs.Keep(album.Run, album);
    }
}
