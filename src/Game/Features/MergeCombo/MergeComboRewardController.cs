using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pays the milestones, or the prize of the race, each once. The rewards are paid before they are shown.</summary>
public sealed class MergeComboRewardController : Component
{
    /// <summary>The step of a race's prize; lower ones are milestones.</summary>
    const int RaceStep = 1000;

    EventPayout payout = null!;
    HomeTurn resultTurn = null!;
    HomeTurn claimTurn = null!;
    bool isShowingReward;

    public static MergeComboRewardController? Instance => The<MergeComboRewardController>();

    /// <summary>Without the race: a milestone is full, and its reward waits.</summary>
    public bool HasUnpaidMilestone =>
        Combo is { IsRunning: true, MergeComboRaceActive: false } && !RewardsOver && MergeComboLevel <= Ladder.CountFull(MergeComboPointsInMenuBar);

    /// <summary>The race is over, and the player hasn't closed its result.</summary>
    public bool IsResultDue =>
        Combo.MergeComboRemoteEnabled && MergeComboCompleteClaimed == 0
        && MergeComboStateController.Instance!.State is MergeComboStates.REWARDSREMAINING or MergeComboStates.DISABLED;

    public bool HasUnfinishedClaim => payout.HasUnfinishedClaim;

    /// <summary>Without the race: every milestone is paid.</summary>
    public static bool RewardsOver => !Combo.MergeComboRaceActive && MergeComboLevel > Ladder.MergeComboRewards.Count;

    static MergeComboController Combo => MergeComboController.Instance!;

    static MergeComboRewardsSO Ladder => MergeComboSettingsProvider.GetSettings().GetRewardSO();

    static MergeComboStateController State => MergeComboStateController.Instance!;

    static int Place => MergeComboRaceController.Instance!.PlayerNumber + 1;

    /// <summary>Names the cycle that the player takes part in.</summary>
    public static string RunId => FormattableString.Invariant($"{OfferCount}:{MergeComboTargetTimer?.Ticks}");

    public static void Install(Scene scene)
    {
        var rewards = scene.Add<MergeComboRewardController>();
        rewards.payout = EventPayout.Install(scene, "MergeCombo", MarkPaid, ReportPaid);
        rewards.resultTurn = HomeTurn.Install(
            scene, "ComboRushComplete", OfferPriorities.ComboRushCompleteShowPriority, forced: true, () => rewards.IsResultDue, rewards.ShowResult);
        rewards.claimTurn = HomeTurn.Install(
            scene, "ComboRushRewardClaim", OfferPriorities.ComboRushCompleteShowPriority, forced: true, () => rewards.HasUnpaidMilestone, rewards.ShowMilestones);

        // The next cycle isn't offered before the player has seen how the last one ended.
        rewards.resultTurn.CanWait = static () => State.State != MergeComboStates.REWARDSREMAINING && Cycle.Current(LiveOpKey.ComboRush) is null;
        rewards.resultTurn.RequestsOnArrival = rewards.claimTurn.RequestsOnArrival = true;
    }

    /// <summary>The milestone to claim next; past the last one, that one.</summary>
    public static MergeComboReward GetCurrentReward() => Ladder.MergeComboRewards[Math.Min(MergeComboLevel, Ladder.MergeComboRewards.Count) - 1];

    /// <summary>Shows the result of the race, if one waits.</summary>
    public void RequestResult() => resultTurn.Request();

    /// <summary>Closes the cycle, and shows the result of a race.</summary>
    public void EndCycle()
    {
        var hasPrize = Combo.MergeComboRaceActive && MergeComboSettingsProvider.RewardsOf(Place).Count > 0;
        MergeComboOffered = hasPrize ? 1 : 0;
        MergeComboCompleteClaimed = Combo.MergeComboRaceActive ? 0 : 1;
        State.State = hasPrize ? MergeComboStates.REWARDSREMAINING : MergeComboStates.DISABLED;
        if (Combo.MergeComboRaceActive)
            resultTurn.Request();
    }

    /// <summary>Pays the current milestone and goes on to the next. The last one ends the event.</summary>
    /// <returns>False if it can't be paid now.</returns>
    public bool TryClaimMilestone()
    {
        var rewards = GetCurrentReward().ToReward();
        if (!HasUnpaidMilestone || !payout.TryPay(RunId, MergeComboLevel, [rewards]))
            return false;

        ReportMilestone([rewards]);
        return true;
    }

    /// <summary>Closes the result of the race. A prize is paid first.</summary>
    /// <returns>False if it can't be paid now; the result stays open.</returns>
    public bool TryCloseResult()
    {
        if (!IsResultDue)
            return true;

        var rewards = State.State == MergeComboStates.REWARDSREMAINING ? MergeComboSettingsProvider.RewardsOf(Place) : [];
        if (rewards.Count == 0)
        {
            CountWin(Place);
            CloseRace();
            MergeComboEventListener.Mission.SendFailed("lost");
            Flush();
        }
        else if (!TryPayPrize(rewards))
        {
            Log.Warning("The prize of the combo rush can't be paid now; its result stays open");
            return false;
        }

        CloudBackupRuntime.RequestLiveOpsBackup();
        return true;
    }

    /// <summary>Pays the prize of the player's place while the race still runs, and ends the event for the player.</summary>
    /// <returns>False if it can't be paid now, or if there is none.</returns>
    public bool TryClaimRacePrize()
    {
        var rewards = MergeComboSettingsProvider.RewardsOf(Place);
        if (rewards.Count == 0 || !Combo.IsRunning || !TryPayPrize(rewards))
            return false;

        MergeComboPushNotificationController.ClearAll();
        CloudBackupRuntime.RequestLiveOpsBackup();
        return true;
    }

    protected override void WhenActive() => this.Listen(EventTypesMergeCombo.MergeComboRewardGain, () => claimTurn.Request());

    /// <summary>The win count is saved together with the removal of the claim, so a repeated call after a crash counts once.</summary>
    /// <returns>False if the milestone or the prize was paid before.</returns>
    static bool MarkPaid(EventClaim claim)
    {
        var isCurrent = claim.RunId == RunId;
        if (claim.Step > RaceStep)
        {
            CountWin(claim.Step - RaceStep);
            if (!isCurrent)
                return false;

            var isOpen = MergeComboCompleteClaimed == 0;
            MergeComboTimeController.Instance!.Runs.Finish();
            CloseRace();
            return isOpen;
        }

        CountWin(Place);
        if (!isCurrent || claim.Step < MergeComboLevel)
            return false;

        MergeComboPoint = 0;
        MergeComboLevelLastCollected = claim.Step;
        MergeComboLevel = claim.Step + 1;
        return true;
    }

    static void ReportPaid(EventClaim claim)
    {
        if (claim.Step > RaceStep)
            ReportPrize(claim.ToRewards());
        else
            ReportMilestone(claim.ToRewards());
    }

    static void ReportMilestone(List<ItemReward> rewards)
    {
        EventMission.SendEarned($"combo_rush{Place}", rewards);
        if (RewardsOver)
            MergeComboTimeController.Instance!.TimeOver();
        else
            EventTypesMergeCombo.MergeComboRewardClaimed.Raise();

        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    static void ReportPrize(List<ItemReward> rewards)
    {
        EventMission.SendEarned($"combo_rush{Place}", rewards);
        MergeComboEventListener.Mission.SendCompleted(rewards);
    }

    static void CloseRace()
    {
        MergeComboOffered = MergeComboRewardOffered = 0;
        MergeComboCompleteClaimed = 1;
        State.State = MergeComboStates.DISABLED;
    }

    /// <param name="place">The player's place in the race.</param>
    static void CountWin(int place)
    {
        if (place == 1)
            GlobalVariables.GameData.ComboRushWinCount++;
    }

    bool TryPayPrize(List<ItemReward> rewards)
    {
        if (!payout.TryPay(RunId, RaceStep + Place, rewards))
            return false;

        isShowingReward = true;
        GiveRewardPopup.FlyGranted(rewards, () => isShowingReward = false);
        ReportPrize(rewards);
        return true;
    }

    IEnumerator<Wait> ShowResult()
    {
        yield return StartSequence(HomeTurn.Popup(MergeComboRaceCompleteCanvas.Instance));
        yield return Wait.Until(() => !isShowingReward);
    }

    IEnumerator<Wait> ShowMilestones()
    {
        while (HasUnpaidMilestone && HomeTurn.IsOnMainPage)
        {
            var level = MergeComboLevel;
            yield return StartSequence(HomeTurn.Popup(MergeComboRewardClaimCanvas.Instance));
            if (MergeComboLevel == level)
                yield break;
        }
    }
}
