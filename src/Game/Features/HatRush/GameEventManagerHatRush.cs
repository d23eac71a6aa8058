namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerHatRush : EventBus<EventTypesHatRush>
{
    public static GameEventManagerHatRush? Instance => The<GameEventManagerHatRush>();
}

public enum EventTypesHatRush
{
    HatRushOffered, HatRushStartPanelOpened, HatRushStartPanelQuit, HatRushStartPanelContinue,
    HatRushInfoPanelOpened, HatRushInfoPanelClosed, HatRushInfoPanelContinue,

    /// <summary>Has no payload when it comes from giving up.</summary>
    HatRushMultiplierValueChanged,
    HatRushFailed, HatRushOrderChanged, HatRushSessionStarted,

    /// <summary>The end was noticed on the home page.</summary>
    HatRushSessionFinished,

    /// <summary>The race was closed, after its reward.</summary>
    HatRushSessionCompleted,
    HatRushPlayPanelOpened, HatRushPlayPanelClosed, HatRushCompletePanelContinue, HatRushRewardGained, HatRushRewardNotGained,

    /// <summary>The payload is the multiplier that scored, as an integer.</summary>
    HatRushScoreGained,
}

public sealed record HatRushOfferedEParams(int OfferCount);

/// <summary>Multiplier values, not indexes.</summary>
public sealed record HatRushMultiplierChangedEParams(int PreviousValue, int CurrentValue);

/// <param name="PreviousValue">-1 at the start of a race.</param>
public sealed record HatRushOrderChangedEParams(int PreviousValue, int NewValue);

/// <param name="CompletedWhileOffline">The end was found when the game started.</param>
public sealed record HatRushCompletedEParams(HatRushRewardData? RewardDatas, bool CompletedWhileOffline);
