using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Which ladder is played, and its gifts.</summary>
partial class WinStreakManager
{
    public const string PayoutOwner = "WinStreak";

    /// <summary>For players who don't see card packs yet.</summary>
    const string ClassicLadder = "win-streak/without-packs";

    List<WinStreakTypeProperties>? classicLevels;
    List<WinStreakTypeProperties>? remoteLevels;
    WinStreakRewardsRemoteData? remoteLevelsSource;
    bool? usedAfterCollectionRewards;

    /// <summary>Raised when the ladder switches between the classic table and the one with card packs.</summary>
    public event Action? RewardProfileChanged;

    public EventPayout Payout { get; set; } = null!;

    public WinStreakTypeProperties CurrentWinStrikeLevel
    {
        get
        {
            var levels = GetConfiguredLevels();
            return levels[Save.GetLevelIndex() % levels.Count];
        }
    }

    /// <summary>A reached gift is unclaimed, or its payment isn't finished.</summary>
    public bool OwesGift => GetLastUnClaimedGiftData() is not null || Payout.HasUnfinishedClaim;

    /// <summary>The ladder screen has something to pay or to close.</summary>
    public bool CanClaim => CanGiveReward() || CanGiveFinalReward();

    /// <summary>Tells the claims of one climb from those of any other.</summary>
    static string RunId => FormattableString.Invariant($"{Save.GetWinStreakDurationTime().Ticks}:{Save.GetLevelIndex()}");

    public bool ShouldUseAfterCollectionRewards() => CollectionPackRewardHelper.IsPackVisible;

    /// <summary>The streak types in the order in which the cycles use them; never empty.</summary>
    public List<WinStreakTypeProperties> GetConfiguredLevels()
    {
        var config = GlobalVariables.RemoteConfigRecord;
        var hasPacks = ShouldUseAfterCollectionRewards();
        usedAfterCollectionRewards ??= hasPacks;
        if (!hasPacks)
        {
            return classicLevels ??=
                [BuiltInSetups.Read<WinStreakRewardsRemoteData>(ClassicLadder).ToRuntimeTypeProperties(config.WinStreakDurationInMinutes, "Classic")];
        }

        if (remoteLevels is null || remoteLevelsSource != config.WinStreakRewardsRemote)
        {
            remoteLevelsSource = config.WinStreakRewardsRemote;
            var table = WinStreakRewardsRemoteData.GetEffectiveAfterCollectionData(remoteLevelsSource);
            remoteLevels = [table.ToRuntimeTypeProperties(config.WinStreakDurationInMinutes, "RemoteWinStreak")];
        }

        return remoteLevels;
    }

    public void RefreshRewardProfileState()
    {
        // Until a ladder has been asked for, nobody shows one.
        if (usedAfterCollectionRewards is not { } used || used == ShouldUseAfterCollectionRewards())
            return;

        (usedAfterCollectionRewards, remoteLevels) = (!used, null);
        RewardProfileChanged?.Invoke();
    }

    public GiftData? GetGiftDataByLevelIndex(int step) => CurrentWinStrikeLevel.GiftList.Find(gift => gift.GiftLevelIndex == step);

    /// <summary>The position of the step's record in the table, from 1; 1 without a record.</summary>
    public int GetStepIndexByLevelIndex(int step) => Math.Max(0, CurrentWinStrikeLevel.GiftList.FindIndex(gift => gift.GiftLevelIndex == step)) + 1;

    /// <summary>The step has gifts that are unclaimed, whether it is reached or not.</summary>
    public bool CanGiveReward(int step) => HasGifts(step) && !Save.IsGiftClaimed(step);

    public bool IsRewardClaimed(int step) => HasGifts(step) && Save.IsGiftClaimed(step);

    /// <summary>A reached gift below the last step is unclaimed.</summary>
    public bool CanGiveReward() => GetLastUnClaimedGiftData()?.GiftLevelIndex < CurrentWinStrikeLevel.LevelCount;

    /// <summary>The ladder is full.</summary>
    public bool CanGiveFinalReward() => WinCount >= CurrentWinStrikeLevel.LevelCount;

    /// <summary>The lowest reached step that is unclaimed, despite the name.</summary>
    public GiftData? GetLastUnClaimedGiftData()
    {
        var reached = Math.Min(WinCount, CurrentWinStrikeLevel.LevelCount);
        return CurrentWinStrikeLevel.GiftList
            .Where(gift => gift is { GiftLevelIndex: >= 0, GiftList.Count: > 0 } && gift.GiftLevelIndex <= reached && !Save.IsGiftClaimed(gift.GiftLevelIndex))
            .MinBy(static gift => gift.GiftLevelIndex);
    }

    /// <summary>Pays the lowest open step; the last gift of a full ladder also closes the cycle. False if none was paid.</summary>
    public bool TryClaimNextGift([NotNullWhen(true)] out GiftData? gift)
    {
        gift = EventPayout.RecoverPending() ? GetLastUnClaimedGiftData() : null;
        if (gift is null || !Payout.TryPay(RunId, gift.GiftLevelIndex, gift.ToRewards()))
            return false;

        Report(gift.GiftLevelIndex, gift.ToRewards());
        return true;
    }

    public static void Report(int step, List<ItemReward> rewards)
    {
        foreach (var reward in rewards.Where(static reward => reward.Product is not null))
            GiftBoxManager.ReportGranted(reward, location: null);

        EventMission.SendEarned($"winstreak{step}", rewards);
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    /// <summary>Stores a paid step. A claim of a climb that is already closed changes nothing.</summary>
    /// <returns>False if the step was paid before.</returns>
    public bool MarkPaid(EventClaim claim)
    {
        if (claim.RunId != RunId)
            return false;

        var isNew = !Save.IsGiftClaimed(claim.Step);
        Save.SetGiftClaimed(claim.Step, 1);
        CloseCompletedLadder();
        return isNew;
    }

    /// <summary>Ends the cycle if the ladder is full and all its gifts are claimed.</summary>
    public void CloseCompletedLadder()
    {
        if (!CanGiveFinalReward() || GetLastUnClaimedGiftData() is not null)
            return;

        // A ladder that is paid after its time must not use up the cycle that runs by then.
        if (Timer.TimeLeft > TimeSpan.Zero)
            Save.SetLastCompletedCycleStartDate(Timer.GetCurrentCycleStartDate());

        Timer.Runs.Finish();
        Save.SetWinStreakFinishedWaiting(false);
        Save.SaveLevelIndex(Save.GetLevelIndex() + 1);
        ResetLevel(willGiftsReset: true);
    }

    protected override void WhenActive()
    {
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, RefreshRewardProfileState);
        this.Listen(EventTypes.LEVEL_COMPLETE, RefreshRewardProfileState);
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, RefreshRewardProfileState);
    }

    bool HasGifts(int step) => CurrentWinStrikeLevel.GiftList.Exists(gift => gift.GiftLevelIndex == step && gift.GiftList.Count > 0);
}
