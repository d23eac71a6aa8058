namespace Quenmarsh.Vellacor.Endless.RVCap;

/// <summary>The bus of the daily rewarded-ad caps.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerRVCap : EventBus<RVCapEventTypes>
{
    public static GameEventManagerRVCap? Instance => The<GameEventManagerRVCap>();
}

/// <summary>The count events carry an <see cref="RVCapEParams"/>, the other three nothing.</summary>
public enum RVCapEventTypes
{
    BOOSTER_SHUFFLE_RVCAP_COUNT_CHANGED,
    BOOSTER_HAMMER_RVCAP_COUNT_CHANGED,
    BOOSTER_FREEMOVE_RVCAP_COUNT_CHANGED,
    BOOSTER_UNDO_RVCAP_COUNT_CHANGED,
    BOOSTER_REVERSE_RVCAP_COUNT_CHANGED,
    RENT_RVCAP_COUNT_CHANGED,
    REVIVE_RVCAP_COUNT_CHANGED,
    HEART_RVCAP_COUNT_CHANGED,
    SPIN_RVCAP_COUNT_CHANGED,
    VUDO_OFFER_RVCAP_COUNT_CHANGED,

    /// <summary>The live ads setup changed.</summary>
    RVCAP_ADAPTED,

    /// <summary>A new day began. The counts go to 0 without count events.</summary>
    CHECK_USED_COUNT,

    LEVEL_COMPLETE_REWARD_RVCAP_COUNT_CHANGED,
    BOOSTER_RV_AVAILABILITY_CHANGED,
}
