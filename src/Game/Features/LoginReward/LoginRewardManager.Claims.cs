using GiftBox.Common;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The pick: it is paid, and closes the day, before anything moves. What follows only shows it.</summary>
partial class LoginRewardManager
{
    public const string PendingRewardKey = "LoginReward_PendingReward";

    const string PayoutOwner = "LoginReward";

    /// <summary>Ends the run id of a developer's pick, which doesn't close the day.</summary>
    const string TestSuffix = "-test";

    readonly Stored<LoginPendingSnapshot> pending = new(PendingRewardKey);

    EventPayout payout = null!;
    bool isShowingReward;

    /// <summary>The reward that a tapped box pays: its own, or another box's after too many rewards of one kind in a row.</summary>
    public LoginRewardEntry ResolveRewardClaimEntry(LoginRewardEntry selected)
    {
        var group = StreakRules.GetSameRewardStreakGroupId(selected.RewardType);
        if (!State.IsSameRewardStreakBlocked(group, StreakRules.MaxSameRewardStreak))
            return selected;

        var others = PreparedRewards.Where(entry => entry.CanBeGranted && StreakRules.GetSameRewardStreakGroupId(entry.RewardType) != group).ToList();
        return others.Count > 0 ? LoginRewardSelector.PickWeightedReward(others) : selected;
    }

    public void HandleOfferShown() => LoginRewardAnalytics.SendTrigger(State, Settings.GetCycleRuleType(), Today);

    public void HandleRewardBoxSelected(int boxNumber, IReadOnlyList<LoginRewardEntry> currentRewards) =>
        LoginRewardAnalytics.SendBoxSelect(State, Settings.GetCycleRuleType(), Today, boxNumber, currentRewards);

    public bool HasClaimedToday => !isForceOpeningForTesting && IsClosed(Today);

    /// <summary>Pays the pick. Returns false if it can't be paid now; the player may then pick again.</summary>
    public bool TryRegisterPendingReward(LoginRewardEntry entry)
    {
        var today = Today;
        var runId = LoginRewardState.ToDayId(today) + (isForceOpeningForTesting ? TestSuffix : "");
        if (HasClaimedToday || IsHeld(today) || !TryPay(runId, entry))
            return false;

        LoginRewardAnalytics.SendClaim(State, Settings.GetCycleRuleType(), today, entry);
        return true;
    }

    /// <summary>The window has shown the paid reward, which now flies to its counter.</summary>
    public void HandleRewardClaimRequested(LoginRewardEntry entry)
    {
        isShowingReward = true;
        GiveRewardPopup.FlyGranted([entry.Reward], () => isShowingReward = false);
        LoginRewardWindow.Instance?.ChangeActivation(false);
    }

    public void HandleOfferRejected()
    {
        if (!isForceOpeningForTesting)
        {
            // The boxes may have been open since yesterday.
            State.RegisterObservedDate(Today);
            State.RegisterReject(Today);
            LoginRewardCycle.MarkProcessed(Today, Settings);
            SaveState();
        }

        LoginRewardAnalytics.SendSkip(State, Settings.GetCycleRuleType(), Today);
        LoginRewardWindow.Instance?.ChangeActivation(false);
    }

    bool TryPay(string runId, LoginRewardEntry entry)
    {
        if (entry.CanBeGranted && entry.Reward.IsVisible && payout.TryPay(runId, (int)entry.RewardType, [entry.Reward]))
        {
            CloudBackupRuntime.RequestLiveOpsBackup();
            return true;
        }

        Log.Warning($"[LG] The reward can't be paid now: {entry.RewardType}, {entry.Amount}");
        return false;
    }

    /// <summary>Closes the day of a paid claim; its step is the reward type.</summary>
    /// <returns>False if the day was closed before.</returns>
    bool MarkPaid(EventClaim claim)
    {
        var date = DayOf(claim, out var isTest);
        if (State.HasClaimed(date))
            return false;

        MarkDateAsClaimed(date, (LoginRewardType)claim.Step, isTest);
        return true;
    }

    static DateTime DayOf(EventClaim claim, out bool isTest)
    {
        isTest = claim.RunId.EndsWith(TestSuffix, StringComparison.Ordinal);
        return LoginRewardState.TryParseDayId(isTest ? claim.RunId[..^TestSuffix.Length] : claim.RunId, out var date)
            ? date
            : throw new InvalidDataException("The login reward's claim has no day.");
    }

    void ReportRecovered(EventClaim claim)
    {
        var (type, amount) = ((LoginRewardType)claim.Step, claim.ToRewards().Sum(static reward => reward.Amount));
        LoginRewardAnalytics.SendClaim(
            State, Settings.GetCycleRuleType(), DayOf(claim, out _), new() { RewardType = type, Amount = amount, Tier = TierOf(type, amount) });
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    void MarkDateAsClaimed(DateTime date, LoginRewardType type, bool isTest = false)
    {
        var restored = pending.Exists && pending.Value.DayId == LoginRewardState.ToDayId(date) ? pending.Value.RewardGroupId : "";
        State.RegisterObservedDate(date);
        if (!isTest)
        {
            State.RegisterClaim(date);
            LoginRewardCycle.MarkProcessed(date, Settings);
        }

        State.RegisterDailyRewardAnalyticsClaim(date);
        State.RegisterClaimedReward(date, type, string.IsNullOrEmpty(restored) ? StreakRules.GetSameRewardStreakGroupId(type) : restored);
        SaveState();
    }

    /// <summary>Pays a pick that a restored save brings along unpaid. Returns false if it has to wait; nothing is offered until then.</summary>
    bool TryGrantPendingRewardIfNeeded()
    {
        pending.Reload();
        if (!pending.Exists)
            return true;

        var record = pending.Value;
        var date = LoginRewardState.TryParseDayId(record.DayId, out var day) ? day : Today;
        var isValid = LoginRewardRemoteSetup.TryParseEnum(record.RewardType, out LoginRewardType type) && record.Amount > 0;
        if (!isValid || State.HasClaimed(date))
        {
            if (!isValid)
                Log.Warning("[LG] The pending reward is invalid and was dropped");

            return ClearPendingReward();
        }

        var entry = new LoginRewardEntry { RewardType = type, Amount = record.Amount, Tier = ResolvePendingRewardTier(record, type) };
        if (record.RewardAppliedOnSelect && type == LoginRewardType.HEARTH_WITH_SECONDS)
            MarkDateAsClaimed(date, type);
        else if (!TryPay(LoginRewardState.ToDayId(date), entry))
            return false;

        LoginRewardAnalytics.SendClaim(State, Settings.GetCycleRuleType(), date, entry);
        return ClearPendingReward();
    }

    /// <summary>A record that couldn't be deleted is harmless: its day is claimed.</summary>
    bool ClearPendingReward()
    {
        if (!pending.TryDelete())
            Log.Warning("The login reward's pending record will be deleted with the next save");

        return true;
    }

    LoginRewardTier ResolvePendingRewardTier(LoginPendingSnapshot record, LoginRewardType type) =>
        LoginRewardRemoteSetup.TryParseEnum(record.Tier, out LoginRewardTier tier)
            ? tier
            : TierOf(type, record.Amount);

    LoginRewardTier TierOf(LoginRewardType type, int amount) =>
        Setup.BuildRuntimeTable().RewardWeights.Find(entry => entry.RewardType == type && entry.Reward.Amount == amount)?.Tier ?? LoginRewardTier.LOW;
}
