namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush's bus. It is in no scene yet.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerMergeCombo : EventBus<EventTypesMergeCombo>
{
    public static GameEventManagerMergeCombo? Instance => The<GameEventManagerMergeCombo>();
}

public enum EventTypesMergeCombo
{
    MergeComboOfferPanelOpened, MergeComboInfoPanelOpened, MergeComboAchievementCompleted, MergeComboMerged, MergeComboActivated,
    MergeComboRewardsPanelOpen, MergeComboRewardsPanelClose, MergeComboRewardGain, MergeComboRewardClaimed,
    MergeComboAchievementRewardClaimed, MergeComboAchievementRewardsPanelOpen, MergeComboTimeOver, MergeComboCollectPoints,
    MergeComboTimerOverWhenOffline, MergeComboStarted, MergeComboCompletedOnline, MergeComboCompletedOffline,
    MergeComboRacerNumberChange, MergeComboRaceRewardGain, MergeComboLevelComplete, MergeComboStateChanged,
    MergeComboRaceCompleteCanvasOpen = 22, MergeComboRaceCompleteCanvasClose,
}
