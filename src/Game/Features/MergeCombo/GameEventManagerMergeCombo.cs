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

public sealed record MergeComboOfferParameters(int OfferCount);

/// <param name="SlotSystems">Without duplicates.</param>
public sealed record MergeComboMergeParameters(IReadOnlyList<SlotSystem> SlotSystems);

/// <param name="SlotSystems">Without duplicates.</param>
/// <param name="Point">The points of this merge, multiplied.</param>
public sealed record MergeComboPointsParameters(IReadOnlyList<SlotSystem> SlotSystems, int Point);

public sealed record MergeComboStartedParameters(bool UseDevelopmentTestTimer);

/// <summary>The player's place, from 0.</summary>
public sealed record MergeComboRaceParameters(int NumberBeforePointAdded, int NumberAfterPointAdded);

public sealed record MergeComboTimerOverParameters(int DelayBetweenEvents);
