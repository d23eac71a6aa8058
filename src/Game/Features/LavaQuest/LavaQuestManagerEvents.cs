using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The lava quest's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class LavaQuestManagerEvents : EventBus<LavaQuestEvents>
{
    public static LavaQuestManagerEvents? Instance => The<LavaQuestManagerEvents>();
}

/// <summary>The first five name steps that the quest takes from the main bus; nobody raises them.</summary>
public enum LavaQuestEvents
{
    OnGameLevelUpNextClicked, OnGameLevelUp, OnGameStateChanged, OnLavaQuestTimeOver, OnLavaQuestLevelUp,

    /// <summary>With a <see cref="StreakEventFailContext"/> for a restart, and without payload for a quit.</summary>
    OnLavaQuestLevelFail,

    /// <summary>With the new <see cref="LavaQuestStates"/>.</summary>
    OnLavaQuestStateChanged,

    OnLavaQuestMainPanelOpened,
    OnLavaQuestMainPanelClosed,

    /// <summary>With true if a staged quest goes on to its next stage.</summary>
    OnLavaQuestProgressionStart,

    /// <summary>With the gold that was paid.</summary>
    OnLavaQuestProgressionComplete,

    /// <summary>With "time_over" if the event ended.</summary>
    OnLavaQuestProgressionFail,

    OnLavaQuestCompletePanelMoneyClaimClicked,
    OnLavaQuestCompletePanelMoneyCollected,
    OnLavaQuestStageComplete,
}
