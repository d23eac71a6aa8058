using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.AncientAdventure;

/// <summary>Keeps the days that the player has left, so that a wrong clock takes none of them.</summary>
partial class AncientAdventureSaveManager
{
    readonly KeptRuns runs = new("AncientAdventure", isLocal: true);

    /// <summary>The joined day begins after now. It waits as it is, and its wins count.</summary>
    public bool IsWaiting => RunInProgress is { IsAhead: true };

    /// <summary>The day that the player has joined and not finished.</summary>
    EventRun? RunInProgress => CurrentData is { IsOfferShown: true, IsEventCompleted: false } ? AncientAdventureDayWindow.RunOf(CurrentData.LastEventDay) : null;

    /// <summary>
    /// The record for the calendar's day: as the player has left it, or a new one. Null if the joined day has to wait, as the player has
    /// played the calendar's one before.
    /// </summary>
    public AncientAdventureSaveData? CreateDay(EventRun scheduled, AncientAdventureSetup setup)
    {
        var waiting = IsWaiting ? RunInProgress : null;
        var day = AncientAdventureDayWindow.CurrentWindowDayKey;
        if (runs.TryReturn(waiting, scheduled, out AncientAdventureSaveData? left))
        {
            // What belongs to the player rather than to the day stays.
            (left.LastEventDay, left.CatalogMigrationHistory) = (day, CurrentData.CatalogMigrationHistory);
            left.CompletedTutorials = [.. left.CompletedTutorials.Union(CurrentData.CompletedTutorials)];
            return left;
        }

        if (waiting is not null && !runs.CanBegin(waiting, scheduled))
            return null;

        var next = AncientAdventureCatalogMigration.NewCycle(CurrentData, setup.StageCount, day, setup.ToLayout());
        next.IsEventCompleted = runs.Knows(scheduled);
        return next;
    }

    /// <summary>Keeps the day as it is, before another one takes its place. The next save writes both.</summary>
    public void KeepDay()
    {
        if (AncientAdventureDayWindow.RunOf(CurrentData.LastEventDay) is not { } run)
            return;

        if (CurrentData.IsEventCompleted)
        {
            if (CurrentData.IsOfferShown || !runs.Knows(run))
                runs.Finish(run);
        }
        else if (CurrentData.IsOfferShown)
        {
            var left = EventSnapshotJson.Copy(CurrentData);
            left.CatalogMigrationHistory = [];
            runs.Keep(run, left);
        }
    }
}
