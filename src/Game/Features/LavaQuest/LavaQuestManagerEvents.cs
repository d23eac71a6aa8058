namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lava quest's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class LavaQuestManagerEvents : EventBus<LavaQuestEvents>
{
    public static LavaQuestManagerEvents? Instance => The<LavaQuestManagerEvents>();
}

public enum LavaQuestEvents
{
    OnGameLevelUpNextClicked, OnGameLevelUp, OnGameStateChanged, OnLavaQuestTimeOver, OnLavaQuestLevelUp, OnLavaQuestLevelFail,
    OnLavaQuestStateChanged, OnLavaQuestMainPanelOpened, OnLavaQuestMainPanelClosed, OnLavaQuestProgressionStart,
    OnLavaQuestProgressionComplete, OnLavaQuestProgressionFail, OnLavaQuestCompletePanelMoneyClaimClicked,
    OnLavaQuestCompletePanelMoneyCollected, OnLavaQuestStageComplete,
}
