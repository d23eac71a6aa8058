namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>What a box can hold. The names are stored and served.</summary>
public enum LoginRewardType : byte
{
    VUDO, HEARTH, HEARTH_WITH_SECONDS, RENT, UNDO, HAMMER, SHUFFLE, REVERSE, FREEMOVE,
    PACK_BROWN, PACK_GREEN, PACK_BLUE, PACK_PURPLE, PACK_LEGEND,
}

public enum LoginRewardTier : byte
{
    LOW, MID, HIGH,

    /// <summary>Never lies in a box that can be picked; it only replaces boxes that weren't.</summary>
    LOSS_ONLY,
}
