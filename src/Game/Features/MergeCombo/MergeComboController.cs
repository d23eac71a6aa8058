using Quenmarsh.MergeCombo;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The combo rush: merging several slots at once earns points until the end of a calendar cycle. At home they fill milestones. Each is a
/// cup in a race against simulated rivals, or without the race a reward.
/// </summary>
public sealed class MergeComboController : Component
{
    public static MergeComboController? Instance => The<MergeComboController>();

    public static MergeComboRemoteSetup Setup => GlobalVariables.RemoteConfigRecord.MergeComboRemoteSetup;

    public bool MergeComboRemoteEnabled { get; private set; }

    public bool MergeComboMultiplierActive => MergeComboRemoteEnabled;

    public bool MergeComboRaceActive { get; private set; }

    /// <summary>Whether the rewards page also lists the cups of the race. Only the developer panel switches it on.</summary>
    public bool MergeComboAchievementActive { get; set; }

    public static int MergeComboActivationLevel => Setup.ActivationLevel;

    /// <summary>Whether combos score now.</summary>
    public bool IsRunning => MergeComboExistAndActive() && MergeComboStateController.Instance is { State: MergeComboStates.STARTED };

    /// <summary>The next win counts more, or would if the multiplier weren't lost.</summary>
    public bool CanShowMergeComboMultiplierAtCompleteUI => MergeComboMultiplierActive && IsRunning;

    /// <summary>True from the offer until the result is closed.</summary>
    public bool MergeComboExistAndActive() => MergeComboRemoteEnabled && MergeComboOffered > 0;

    /// <summary>Giving up would lower the multiplier.</summary>
    public bool CanShowMergeComboAreYouSure() => CanShowMergeComboMultiplierAtCompleteUI && MergeComboStreakCount > 0;

    /// <summary>Giving up would lose the points earned in this level.</summary>
    public bool CanShowMergeComboLightningsAreYouSure() => CanShowMergeComboMultiplierAtCompleteUI && PointsInLevel > 0;

    /// <summary>The variant is fixed when the scene is built.</summary>
    protected override void WhenCreated()
    {
        MergeComboRemoteEnabled = Setup is { Enable: true, MultiplierActive: true };
        MergeComboRaceActive = MergeComboRemoteEnabled && Setup.RaceActive;
    }

    protected override void WhenActive() =>
        this.Listen<MergeButtonClickedEventParameters>(EventTypes.MERGE_BUTTON_CLICKED_EVENT, OnMergeClicked);

    protected override void WhenStarted()
    {
        var bucket = !MergeComboRemoteEnabled ? 0 : MergeComboRaceActive ? 2 : 1;

        // A prize that waits is paid first.
        if (bucket != 0 && bucket != MergeComboLastBucketID && MergeComboStateController.Instance!.State != MergeComboStates.REWARDSREMAINING)
        {
            ResetOnBucketChange();
            MergeComboTimeController.Instance!.Runs.Kept.Clear();
            MergeComboRaceController.Instance!.ResetRace();
            MergeComboStateController.Instance.State = MergeComboStates.ACTIVATED;
        }

        MergeComboLastBucketID = bucket;
        if (IsRunning)
            EventTypesMergeCombo.MergeComboActivated.Raise();
    }

    /// <summary>A challenge has no counter, and scores nothing.</summary>
    void OnMergeClicked(MergeButtonClickedEventParameters merge)
    {
        if (IsRunning && !GameStateManager.IsInChallenge)
            EventTypesMergeCombo.MergeComboMerged.Raise(new MergeComboMergeParameters([.. merge.SlotSystems.Distinct()]));
    }
}
