using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.SeasonPass;

/// <summary>The player's season, stored as JSON under "SeasonPass_MainProgress".</summary>
public sealed class SeasonPassSaveData
{
    /// <summary>The step being filled. Step 0 is free, so a season starts at 1.</summary>
    public int StepIndex = 1;

    /// <summary>Keys applied to the current step, or to the bonus bank once all steps are passed.</summary>
    public int CollectedKeys;

    /// <summary>Keys that the player has earned but not yet seen arrive.</summary>
    public int PendingKeys;

    /// <summary>Those of the pending keys that the home button hasn't shown yet.</summary>
    public int UnseenKeys;

    public SeasonPassState CurrentState;

    /// <summary>The player owns the golden pass of this season.</summary>
    public bool IsVip;

    /// <summary>The older save that this one was upgraded from.</summary>
    public string? LegacyDevelopmentSourceJson;

    public string? LegacyDevelopmentSourceSha256;
    public bool IntroShowed;
    public bool ClaimTutorialEverShown;

    /// <summary>In the round-trip date format, as is <see cref="EventEndTime"/>. Both texts together identify the cycle.</summary>
    public string? EventStartTime;

    public string? EventEndTime;

    /// <summary>The cycle that the two UTC times belong to.</summary>
    public string? UtcBoundsCycleId;

    public long EventStartUtcTicks;
    public long EventEndUtcTicks;

    /// <summary>The rewards frozen for this cycle.</summary>
    public SeasonPassRestoredRewardLayout? RestoredRewardLayout;

    /// <summary>The cycle has no valid frozen rewards, so that nothing can be claimed until it is retired.</summary>
    public bool RewardLayoutRequiresReview;

    public List<SeasonPassRetiredCycle> RetiredCycles = [];
    public List<int> ClaimedNormalRewards = [];
    public List<int> ClaimedVipRewards = [];
    public int NewLevelsCount;
    public int BonusBankMoney;
    public SeasonPassThemeType ActiveTheme;

    /// <summary>Counts the seasons on this device.</summary>
    public int SeasonPassOrdinal;

    public int TotalKeysEarnedSeason;

    /// <summary>The highest step that analytics knows of.</summary>
    public int HighestStageReported;

    /// <summary>Identifies the season; null without valid dates.</summary>
    public string? CycleId => SeasonPassCyclePolicy.TryGetCycleId(EventStartTime, EventEndTime, out var id) ? id : null;

    /// <summary>The season's time; null if it has none.</summary>
    public EventRun? Run => SeasonPassCycleTime.TryGetUtcBounds(this, out var start, out var end) ? new(start, end) : null;

    /// <summary>The season that the player takes part in.</summary>
    public EventRun? RunInProgress => CurrentState == SeasonPassState.Disable ? null : Run;

    /// <summary>Nothing of the last season is left to be claimed.</summary>
    public bool CanStartNewCycle => this is { CurrentState: SeasonPassState.Disable, IsVip: false, BonusBankMoney: 0, PendingKeys: 0 };

    /// <summary>The season has its reward layout, and a start and an end that identify its cycle.</summary>
    public bool HasValidCycle() => RestoredRewardLayout is not null && CycleId is not null;

    public bool IsClaimed(int step, bool isPaidTrack) => ClaimedSteps(isPaidTrack).Contains(step);

    public List<int> ClaimedSteps(bool isPaidTrack) => isPaidTrack ? ClaimedVipRewards : ClaimedNormalRewards;

    /// <summary>Stores how far all earned keys have carried the player.</summary>
    public void Apply(SeasonPassProgress reached) => (StepIndex, CollectedKeys, BonusBankMoney, PendingKeys) = (reached.Step, reached.Keys, reached.Bank, 0);

    /// <summary>A copy of the season as it is once the earned keys have moved onto the track.</summary>
    public SeasonPassSaveData WithPendingKeys(SeasonPassRewardSet rewards)
    {
        var season = Copy();
        season.Apply(SeasonPassProgress.Of(season).After(rewards, season.PendingKeys));
        return season;
    }

    /// <summary>What was paid had been reached. A season that a restore or an older file brings back can lie behind its receipts.</summary>
    public void ReachClaimedSteps()
    {
        var reached = ClaimedNormalRewards.Concat(ClaimedVipRewards).Select(static step => step + 1).DefaultIfEmpty().Max();
        if (reached > StepIndex)
            (StepIndex, CollectedKeys) = (reached, 0);
    }

    /// <summary>A copy that can be changed without changing this one. Both share the reward layout, which never changes.</summary>
    public SeasonPassSaveData Copy()
    {
        var copy = (SeasonPassSaveData)MemberwiseClone();
        (copy.ClaimedNormalRewards, copy.ClaimedVipRewards, copy.RetiredCycles) = ([.. ClaimedNormalRewards], [.. ClaimedVipRewards], [.. RetiredCycles]);
        return copy;
    }

    /// <summary>
    /// A season that has begun but has no valid reward layout can't pay anything, and is kept for review until it has ended.
    /// </summary>
    public void MarkLegacyRewardLayoutForReview()
    {
        NormalizeNullLayout();
        if (RestoredRewardLayout is null)
        {
            RewardLayoutRequiresReview |= !string.IsNullOrEmpty(EventStartTime) || !string.IsNullOrEmpty(EventEndTime);
            return;
        }

        try
        {
            RestoredRewardLayout.ValidateFor(this);
        }
        catch (InvalidDataException)
        {
            RewardLayoutRequiresReview = true;
        }
    }

    /// <summary>Some saves hold an empty layout in place of none.</summary>
    public void NormalizeNullLayout()
    {
        if (RestoredRewardLayout is { BankKeys: 0, BankReward: 0, BankLimit: 0, Steps: null or [] } layout && string.IsNullOrEmpty(layout.CycleId))
            RestoredRewardLayout = null;
    }
}

public enum SeasonPassState : byte { Disable, Offered, Started, Failed, RewardClaimRemaining, Completed }

public enum SeasonPassThemeType { GoldenPass, Winter, Spring, Summer, Autumn, Special_1, Special_2 }
