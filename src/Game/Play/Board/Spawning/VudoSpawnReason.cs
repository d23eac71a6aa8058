/*
 * Says why a coin is made; SpawnManager counts ByDeal coins towards the deal's total.
 */
namespace Quenmarsh.Vellacor.Endless;

public enum VudoSpawnReason : byte
{
    ByCreatingLevel,
    ByDeal,
    ByShuffle,
    AfterMerge,
    ByOfferedRewardVudo,
    ByClaimedRewardVudo,
    ConvertFromHiddenVudo,
    RevertByRainbowVudo,
    RevertByBomb,
    RevertByLockedVudo,
    ConvertFromIcedVudo,
}
