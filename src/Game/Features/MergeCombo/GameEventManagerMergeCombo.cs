namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerMergeCombo : EventBus<EventTypesMergeCombo>
{
    public static GameEventManagerMergeCombo? Instance => The<GameEventManagerMergeCombo>();
}

public enum EventTypesMergeCombo
{
    /// <summary>With <see cref="MergeComboOfferParameters"/>.</summary>
    MergeComboOfferPanelOpened,

    MergeComboInfoPanelOpened,
    MergeComboAchievementCompleted,

    /// <summary>With <see cref="MergeComboMergeParameters"/>.</summary>
    MergeComboMerged,

    MergeComboActivated,
    MergeComboRewardsPanelOpen,
    MergeComboRewardsPanelClose,

    /// <summary>Without the race: a milestone is full.</summary>
    MergeComboRewardGain,

    MergeComboRewardClaimed,
    MergeComboAchievementRewardClaimed,
    MergeComboAchievementRewardsPanelOpen,

    /// <summary>With <see cref="MergeComboTimerOverParameters"/>.</summary>
    MergeComboTimeOver,

    /// <summary>With <see cref="MergeComboPointsParameters"/>.</summary>
    MergeComboCollectPoints,

    MergeComboTimerOverWhenOffline,

    /// <summary>With <see cref="MergeComboStartedParameters"/> or nothing.</summary>
    MergeComboStarted,

    MergeComboCompletedOnline,
    MergeComboCompletedOffline,

    /// <summary>With <see cref="MergeComboRaceParameters"/>.</summary>
    MergeComboRacerNumberChange,

    MergeComboRaceRewardGain,
    MergeComboLevelComplete,
    MergeComboStateChanged,
    OnMergeComboRaceRewardGainImmediately,
    MergeComboRaceCompleteCanvasOpen,
    MergeComboRaceCompleteCanvasClose,
}
