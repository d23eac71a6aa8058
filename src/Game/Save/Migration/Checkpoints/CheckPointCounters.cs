/*
 * Of copies the migration fields out of a player into an immutable record, and RestoreDefaults
 * writes those captured values, not defaults, back into the player it is given, so take the
 * snapshot before the first change.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>A snapshot of the save fields that a checkpoint migration changes, for rolling back.</summary>
sealed record CheckPointCounters(
    int CheckPointStage,
    int RealStageIndex,
    int TableStartStage,
    int TableStartRealStageIndex,
    bool HasMarker,
    int Marker,
    int SourceTable,
    bool WasNormalized,
    int SourceVersion,
    bool HasOffset)
{
    /// <summary>
    /// The arguments are matched by position, and neighbours often share a type: two swapped ints
    /// would still compile but come back in each other's field.
    /// </summary>
    public static CheckPointCounters Of(PlayerData player) => new(
        player.CheckPointStage,
        player.LastReachedCheckPointRealStageIndex,
        player.TableStartCheckPointStage,
        player.TableStartLastReachedCheckPointRealStageIndex,
        player.HasAppliedCheckPointBucket,
        player.AppliedCheckPointBucket,
        player.V0SlotMigrationTable,
        player.SlotMigrationSourceWasNormalized,
        player.SlotMigrationSourceDdaVersion,
        player.HasCheckPointBucketMigrationRealIndexOffset);

    public void RestoreDefaults(PlayerData player)
    {
        player.CheckPointStage = CheckPointStage;
        player.LastReachedCheckPointRealStageIndex = RealStageIndex;
        player.TableStartCheckPointStage = TableStartStage;
        player.TableStartLastReachedCheckPointRealStageIndex = TableStartRealStageIndex;
        player.HasAppliedCheckPointBucket = HasMarker;
        player.AppliedCheckPointBucket = Marker;
        // Goes back together with the marker, because UsesSourceTable needs both: table 5 without
        // a marker isn't a source table.
        player.V0SlotMigrationTable = SourceTable;
        player.SlotMigrationSourceWasNormalized = WasNormalized;
        player.SlotMigrationSourceDdaVersion = SourceVersion;
        player.HasCheckPointBucketMigrationRealIndexOffset = HasOffset;
    }
}
