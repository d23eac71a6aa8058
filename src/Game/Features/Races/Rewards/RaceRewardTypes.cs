namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>What a race can pay. Saves and setups hold the member names, in any letter case.</summary>
public enum RaceRewardTypes : byte
{
    VUDO,
    ENERGY,
    SKIP_IT,
    FREE_MOVE,
    UNDO,
    SHUFFLE,
    REVERSE,
    HEARTH,
    HEARTH_WITH_SECONDS,
    RENT,
    TIME_FREEZE,
    HAMMER,
    PACK_BROWN,
    PACK_GREEN,
    PACK_BLUE,
    PACK_PURPLE,
    PACK_LEGEND,
}
