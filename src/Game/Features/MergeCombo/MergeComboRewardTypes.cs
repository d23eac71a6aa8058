namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rewards in the combo rush's tables.</summary>
public enum MergeComboRewardTypes
{
    /// <summary>Endless hearts; the amount is in seconds.</summary>
    INFINITE_LIVE,

    COINS,
    HAMMER,
    FREE_MOVE,
    SHUFFLE,

    /// <summary>A cup for the race.</summary>
    TROPHY_MERGECOMBO,

    PACK_BROWN,
    PACK_GREEN,
    PACK_BLUE,
    PACK_PURPLE,
    PACK_LEGEND,
}

public static class MergeComboRewardRelations
{
    /// <summary><see cref="ItemName.none"/> for a cup, which isn't paid.</summary>
    public static ItemName ToItemName(this MergeComboRewardTypes type) => RewardKinds.PayableItemOf(type);
}
