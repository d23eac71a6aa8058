using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.SeasonPass;

/// <summary>Counts the keys that won levels earn, and applies the golden pass.</summary>
public sealed class SeasonPassController : Component
{
    /// <summary>As many steps may wait unclaimed before the track opens by itself.</summary>
    const int ForceToClaimRewardStepThreshold = 3;

    public static SeasonPassController? Instance => The<SeasonPassController>();

    /// <summary>The player's season; an empty one outside of a scene.</summary>
    public static SeasonPassSaveData Season => SeasonPassSaveManager.Instance?.Data ?? new();

    public bool IsActivated { get; set; }

    /// <summary>Keys that the home button hasn't shown yet.</summary>
    public int NewlyAddedKeys => Season.UnseenKeys;

    public SeasonPassRewardSet? RewardSet => SeasonPassManager.Instance?.ActiveRewardSet;

    public bool IsVipPurchased => Season.IsVip;

    /// <summary>True while the player takes part in no season.</summary>
    public bool IsDisabled => Season.CurrentState == SeasonPassState.Disable;

    public bool IsSeasonPassActive => IsActivated && !IsDisabled;

    /// <summary>Names the season that a won level earns keys for; null if there is none.</summary>
    public string? ActiveRun => IsActivated && Season is { CurrentState: SeasonPassState.Started } season ? season.CycleId : null;

    /// <summary>
    /// A paid golden pass is accepted until its season is closed, also if it is owned: after a crash the same order comes again. Any
    /// other order is refunded.
    /// </summary>
    public ProductAvailability GoldenPassAvailability =>
        !SaveLoadController.IsGameDataReady || SeasonPassSaveManager.Instance is not { } saves ? ProductAvailability.Starting
        : saves is { CanSave: true, Data: { RewardLayoutRequiresReview: false, CurrentState: SeasonPassState.Started or SeasonPassState.RewardClaimRemaining } }
            ? ProductAvailability.Ready
            : ProductAvailability.Unavailable;

    /// <summary>The golden pass may be offered now.</summary>
    public bool CanPurchaseGoldenPass =>
        IsActivated && Season is { RewardLayoutRequiresReview: false, IsVip: false, CurrentState: SeasonPassState.Started }
        && GoldenPassAvailability == ProductAvailability.Ready && RewardSet is not null
        && SeasonPassTimeController.IsEventActive && SeasonPassManager.IsScheduled;

    /// <summary>One more won level would reach the next step or fill the bonus bank once.</summary>
    public bool WouldLevelCompleteAdvanceStep()
    {
        if (!IsActivated || RewardSet is not { } rewards || Season is not { CurrentState: SeasonPassState.Started } season)
            return false;

        var now = SeasonPassProgress.Of(season).After(rewards, season.PendingKeys).SkipFreeStart(rewards);
        var next = now.After(rewards, SeasonPassManager.RemoteConfig.KeysPerLevelComplete);
        return next.Step > now.Step || next.Bank > now.Bank;
    }

    /// <summary>The steps below <paramref name="projectedStep"/> that have something to claim. Free steps don't count.</summary>
    public int CountUnclaimedRewardSteps(int projectedStep)
    {
        if (RewardSet is not { } rewards)
            return 0;

        var season = Season;
        return Enumerable.Range(0, Math.Clamp(projectedStep, 0, rewards.Steps.Count))
            .Count(step => rewards.Steps[step].RequiredKeys > 0 && (IsOpen(step, isPaidTrack: false) || (season.IsVip && IsOpen(step, isPaidTrack: true))));

        bool IsOpen(int step, bool isPaidTrack) => rewards.RewardsOf(step, isPaidTrack).Count > 0 && !season.IsClaimed(step, isPaidTrack);
    }

    /// <summary>True while the track should open by itself.</summary>
    public bool IsClaimDue() =>
        SeasonPassManager.RemoteConfig.ForceToClaim && Season is { CurrentState: SeasonPassState.Started } season && RewardSet is { } rewards
        && CountUnclaimedRewardSteps(SeasonPassProgress.Of(season).After(rewards, season.PendingKeys).Step) >= ForceToClaimRewardStepThreshold;

    /// <summary>The home button has shown the new keys.</summary>
    public void MarkKeysSeen()
    {
        if (NewlyAddedKeys == 0)
            return;

        Season.UnseenKeys = 0;
        SeasonPassSaveManager.Instance!.SaveData();
    }

    /// <summary>Applies a paid golden pass to the running season. Repeating it changes nothing.</summary>
    /// <exception cref="IOException">It can't be saved, and isn't applied.</exception>
    public void ActivateGoldenPass()
    {
        var isFirst = !Season.IsVip;
        if (isFirst)
            SeasonPassAnalytics.TrySendPaidPassAccepted(SeasonPassAnalytics.ConsumePendingPaidPassOfferLocation());

        var claimsBenefits = RewardSet?.Steps is [{ VipRewards: [{ IsBenefits: true }] }, ..] && !Season.IsClaimed(0, isPaidTrack: true);
        var isSaved = SeasonPassSaveManager.Instance!.TryChange(season =>
        {
            season.IsVip = true;
            if (claimsBenefits)
                season.ClaimedVipRewards.Add(0);
        });
        if (!isSaved)
            throw new IOException("The golden pass could not be saved.");

        if (claimsBenefits)
            SeasonPassAnalytics.SendRewardCollected(0, isPaidTrack: true);

        SeasonPassGoldenPassRuntimeBenefits.UnlockProfileCosmetics();
        HeartController.Instance?.ApplyGoldenPassPurchaseHeartTopUp();
        CustomLogger.Log("Season Pass: Golden Pass Activated!", CustomLogger.Color.Green);
        SeasonPassEventTypes.RewardClaimed.Raise();
    }

    protected override void WhenActive() => this.Listen<int>(SeasonPassEventTypes.CollectKey, OnCollectKey);

    void OnCollectKey(int keys)
    {
        if (!IsActivated || keys < 1 || RewardSet is not { } rewards || Season is not { CurrentState: SeasonPassState.Started } season)
            return;

        var progress = SeasonPassProgress.Of(season);
        if (progress.IsFull(rewards))
        {
            Log.Info("Season Pass: Bonus Bank is FULL. Stopping key income.");
            return;
        }

        var before = progress.After(rewards, season.PendingKeys).Step;
        season.PendingKeys += keys;
        season.TotalKeysEarnedSeason += keys;
        season.UnseenKeys += keys;
        var after = progress.After(rewards, season.PendingKeys).Step;
        ReportReachedSteps(season, rewards, after);
        SeasonPassSaveManager.Instance!.SaveData();
        if (after > before && IsClaimDue())
            SeasonPassUiController.Instance?.RequestTrack();

        SeasonPassEventTypes.NewlyKeyAdded.Raise();
        CustomLogger.Log($"[SeasonPass] OnCollectKey: Added {keys} keys. New PendingKeys: {season.PendingKeys}. Source: Event.", CustomLogger.Color.Cyan);
    }

    /// <summary>Each step is reported once a season.</summary>
    static void ReportReachedSteps(SeasonPassSaveData season, SeasonPassRewardSet rewards, int reached)
    {
        for (var step = Math.Max(season.HighestStageReported, season.StepIndex); step < reached; step++)
        {
            if (rewards.Steps[step].RequiredKeys > 0)
                SeasonPassAnalytics.SendStageReachFromHomepageAnimation(step);
        }

        season.HighestStageReported = Math.Max(season.HighestStageReported, reached);
    }
}
