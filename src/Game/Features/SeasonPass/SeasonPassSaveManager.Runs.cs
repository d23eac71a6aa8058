using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.SeasonPass;

/// <summary>Keeps the seasons that the player has left, so that a wrong clock takes none of them.</summary>
partial class SeasonPassSaveManager
{
    readonly KeptRuns runs = new("SeasonPass");

    /// <summary>The calendar's season can be offered: the player hasn't played it before, and takes part in no other one now.</summary>
    public bool CanBegin(EventRun scheduled) => runs.CanBegin(Data.RunInProgress, scheduled);

    /// <summary>Keeps the season as it is, before its time ends it or another one takes its place. The next save writes both.</summary>
    public void KeepSeason()
    {
        if (Data.RunInProgress is not { } run)
            return;

        var season = Data.Copy();

        // After its end a season is kept with all that was paid since, and in the state that it had before.
        if (season.CurrentState is not (SeasonPassState.Offered or SeasonPassState.Started))
            season.CurrentState = runs.TryGetState(run, out SeasonPassSaveData? ended) ? ended.CurrentState : SeasonPassState.Started;

        (season.RetiredCycles, season.LegacyDevelopmentSourceJson, season.LegacyDevelopmentSourceSha256) = ([], null, null);
        runs.Keep(run, season);
    }

    /// <summary>
    /// Goes on with the season that a wrong clock has ended, or has left for another one. Returns true if the season has changed.
    /// </summary>
    public bool TryReturnToSeason(EventRun? scheduled)
    {
        if (!CanSave || SeasonPassClaimPersistence.IsApplying)
            return false;

        // It has ended, but isn't closed yet.
        if (Data is { CurrentState: SeasonPassState.RewardClaimRemaining, Run: { IsOn: true } run } && scheduled is not null)
            return runs.TryGetState(run, out SeasonPassSaveData? ended) && TryChange(season => season.CurrentState = ended.CurrentState);

        if (!runs.TryReturn(Data.RunInProgress, scheduled, out SeasonPassSaveData? kept))
            return false;

        KeepSeason();
        return TryChange(season => Data = Merge(kept, season));
    }

    /// <summary>What belongs to the player rather than to the season stays.</summary>
    static SeasonPassSaveData Merge(SeasonPassSaveData kept, SeasonPassSaveData current)
    {
        kept.IntroShowed |= current.IntroShowed;
        kept.ClaimTutorialEverShown |= current.ClaimTutorialEverShown;
        kept.RetiredCycles = current.RetiredCycles;
        (kept.LegacyDevelopmentSourceJson, kept.LegacyDevelopmentSourceSha256) = (current.LegacyDevelopmentSourceJson, current.LegacyDevelopmentSourceSha256);
        return kept;
    }
}
