/*
 * Picks the checkpoint and slot tables by bucket and reads each from the assets on first use.
 * GameplayLevelUpBalance takes the player's applied bucket if the migration check says the current
 * table uses its source; otherwise it follows the remote config, as the slot table does. Repeated
 * queries return the same instance, so the newest bar can compare references to notice a changed
 * table.
 */
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the checkpoint and slot-opening tables for the lifetime of the process.</summary>
public sealed class BalancesController
{
    public static BalancesController Instance => Runtime.Current.Part<BalancesController>();

    /// <summary>The checkpoints in use: the configured ones, or those the player started the current table with.</summary>
    public LevelUpActivationSCO GameplayLevelUpBalance =>
        GlobalVariables.GameData?.Player is { } player && CheckPointBucketMigration.UsesSourceTable(player, GlobalVariables.CurrentLevelData?.CurrentTableIndex ?? 0)
            ? OfBucket(player.AppliedCheckPointBucket)
            : levelUpActivationSCO;

    /// <summary>
    /// Without a remote config the SawHard bucket applies.
    /// </summary>
    public LevelUpActivationSCO levelUpActivationSCO => OfBucket(GlobalVariables.RemoteConfigRecord?.CheckPointBucket ?? DdaTableSchedule.SawHardBucket);

    /// <summary>
    /// Read and checked on first access, then kept; an assigned table replaces it without passing
    /// that check.
    /// </summary>
    public LevelUpActivationSCO levelUpActivationSCO_Element_SawHard { get => field ??= Read("checkpoints", DdaTableSchedule.SawHardLoopStart); set; }

    public LevelUpActivationSCO levelUpActivationSCO_Element_SawChain { get => field ??= Read("checkpoints-chain", DdaTableSchedule.SawChainLoopStart); set; }

    /// <summary>Progressions of old releases. Only needed to migrate old saves.</summary>
    public LevelUpActivationSCO levelUpActivationSCO_Element_Easy { get => field ??= Read("checkpoints-easy", DdaTableSchedule.SawHardLoopStart); set; }

    /// <inheritdoc cref="levelUpActivationSCO_Element_Easy"/>
    public LevelUpActivationSCO levelUpActivationSCO_Element_Hard { get => field ??= Read("checkpoints-hard", DdaTableSchedule.SawHardLoopStart); set; }

    /// <inheritdoc cref="levelUpActivationSCO_Element_Easy"/>
    public LevelUpActivationSCO levelUpActivationSCO_Element_Harder { get => field ??= Read("checkpoints-harder", DdaTableSchedule.SawHardLoopStart); set; }

    /// <summary>The level from which each slot of a table is free.</summary>
    public OpenSlotBalance openSlotBalance => SlotsOfBucket(GlobalVariables.RemoteConfigRecord?.CheckPointBucket ?? DdaTableSchedule.SawHardBucket);

    public OpenSlotBalance openSlotBalance_Element_SawHard { get => field ??= ReadSlots("slot-opening"); set; }

    public OpenSlotBalance openSlotBalance_Element_SawChain { get => field ??= ReadSlots("slot-opening-chain"); set; }

    /// <summary>
    /// A bucket other than SawChain gets the SawHard table, unknown numbers included. The easy,
    /// hard and harder tables can't be reached by bucket.
    /// </summary>
    public LevelUpActivationSCO OfBucket(int bucket) =>
        bucket == DdaTableSchedule.SawChainBucket ? levelUpActivationSCO_Element_SawChain : levelUpActivationSCO_Element_SawHard;

    /// <summary>
    /// Must choose by the same rule as OfBucket, or checkpoints and slots would come from different
    /// progressions.
    /// </summary>
    public OpenSlotBalance SlotsOfBucket(int bucket) =>
        bucket == DdaTableSchedule.SawChainBucket ? openSlotBalance_Element_SawChain : openSlotBalance_Element_SawHard;

    static OpenSlotBalance ReadSlots(string name) => DataFolder.Assets.Read<OpenSlotBalance>(name, OpenSlotBalance.FindErrors);

    /// <summary>
    /// The loop start decides what FindErrors accepts: for a start of 10, a level must end on value
    /// 10 and the list on value 18.
    /// </summary>
    static LevelUpActivationSCO Read(string name, int loopStart) =>
        DataFolder.Assets.Read<LevelUpActivationSCO>(name, balance => LevelUpActivationSCO.FindErrors(balance, loopStart));
}
