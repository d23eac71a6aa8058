using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Leaderboard;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>All that one live event has in a snapshot. The lists of other events are null.</summary>
public sealed class EventOwnerSnapshot
{
    public const int CurrentVersion = 1;

    public int Version = CurrentVersion;

    /// <summary>The clock of the device that the snapshot comes from.</summary>
    public int SourceUtcOffsetMinutes;

    public string? OwnerId;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? CatalogHash;

    /// <summary>The hashes of the other sections that this one was captured with.</summary>
    public string? PurchaseHash;

    public string? CollectionHash;
    public string? HeartHash;
    public long SourceClockUtcTicks;

    /// <summary>One entry for each key of the event, sorted by key.</summary>
    public List<EventStorageValue>? Values;

    /// <summary>Every date in the values and claims.</summary>
    public List<EventDateAnchor>? Dates;

    public DailyRewardCounters? Daily;
    public List<DailyBonusClaim>? DailyClaims;
    public List<CalendarClaim>? CalendarClaims;
    public List<MissionChestClaim>? MissionClaims;
    public List<RaceRewardRecord>? RaceClaims;
    public LeaderboardSaveData? Leaderboard;

    /// <summary>The week whose rank popup is due.</summary>
    public string? WeeklyPopupId;

    public string? WeeklyPendingRanks;

    /// <summary>One bit for each rank that was shown.</summary>
    public int WeeklyShownRanks;

    public List<EventRewardReviewEvidence>? RewardReviews;
    public List<LegacyRaceRewardReview>? LegacyRaceRewards;
    public List<AncientAdventureClaim>? AncientClaims;
    public List<LavaQuestClaim>? LavaClaims;
}

/// <summary>The player's daily rewards and spins.</summary>
public sealed class DailyRewardCounters
{
    public int DailyRewardLevel;
    public int DailyRewardID;
    public int DailyRewardTotal;
    public int StreakReward;
    public int StreakRewardTotal;
    public int SpinTotalCount;
    public bool SpinStarted;
}
