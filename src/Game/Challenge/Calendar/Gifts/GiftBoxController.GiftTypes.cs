namespace Quenmarsh.Calendar;

public sealed partial class GiftBoxController
{
    /// <summary>What a gift box of the challenge calendar can hold.</summary>
    public enum GiftTypes : byte
    {
        UNDO,
        FREE_MOVE,
        REVERSE,
        GOLD,
        SKIPIT,
        HAMMER,
        SHUFFLE,
        PACK_BROWN,
        PACK_GREEN,
        PACK_BLUE,
        PACK_PURPLE,
        PACK_LEGEND,
    }
}
