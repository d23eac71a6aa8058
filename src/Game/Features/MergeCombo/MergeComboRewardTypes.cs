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
    public static ItemName ToItemName(this MergeComboRewardTypes type) => type switch
    {
        MergeComboRewardTypes.INFINITE_LIVE => ItemName.heart_with_second,
        MergeComboRewardTypes.COINS => ItemName.money,
        MergeComboRewardTypes.HAMMER => ItemName.hammer,
        MergeComboRewardTypes.FREE_MOVE => ItemName.free_move,
        MergeComboRewardTypes.SHUFFLE => ItemName.shuffle,
        MergeComboRewardTypes.PACK_BROWN => ItemName.pack_brown,
        MergeComboRewardTypes.PACK_GREEN => ItemName.pack_green,
        MergeComboRewardTypes.PACK_BLUE => ItemName.pack_blue,
        MergeComboRewardTypes.PACK_PURPLE => ItemName.pack_purple,
        MergeComboRewardTypes.PACK_LEGEND => ItemName.pack_legend,
        _ => ItemName.none,
    };
}
