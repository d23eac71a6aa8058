/*
 * Works out which bucket's progression the saved counters follow when no marker says so.
 * PrepareMarkerlessSave tests candidates in turn by comparing the counters, the counters at table
 * start and the position that the board yields. The first match decides whether the save is only
 * marked, moved from the other bucket or recomputed; without a match it is blocked. The tests
 * themselves only read Player and Level, and changes begin in the chosen step.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Older saves have no bucket marker; their counters and board identify the progression.</summary>
partial class CheckPointBucketMigration
{
    static CheckPointCursor Counters => new(Player.CheckPointStage, Player.LastReachedCheckPointRealStageIndex);

    static CheckPointCursor CountersAtTableStart => new(Player.TableStartCheckPointStage, Player.TableStartLastReachedCheckPointRealStageIndex);

    /// <summary>
    /// The order matters: the active bucket wins if both fit, and both buckets are tried for a
    /// plain match before either is tried as rolled back. False means blocked, while true can also
    /// mean that the write was put off.
    /// </summary>
    static bool PrepareMarkerlessSave()
    {
        var (active, loopStart) = (ActiveBucket, GetActiveLoopStartVudoNumber(ActiveBucket));
        var other = active == SawHardBucket ? SawChainBucket : SawHardBucket;
        if (MatchesProgression(active, loopStart))
            return Mark(active);
        if (MatchesProgression(other, SawHardLoopStart) || (other == SawChainBucket && MatchesProgression(other, SawChainLoopStart)))
            return MoveFrom(other, $"from bucket {other}");
        if (IsRolledBack(active, loopStart))
            return Mark(active);
        if (IsRolledBack(other, SawHardLoopStart) || (other == SawChainBucket && IsRolledBack(other, SawChainLoopStart)))
            return MoveFrom(other, $"from bucket {other}, after a level restart");

        LevelUpActivationSCO[] old =
            [Balances.levelUpActivationSCO_Element_Easy, Balances.levelUpActivationSCO_Element_Hard, Balances.levelUpActivationSCO_Element_Harder];
        // The old balances only prove where the counters came from. RecomputeCounters then places
        // the board in the active progression, not in the old one that matched.
        return Array.Exists(old, balance => MatchesProgression(balance.ProgressionFrom(SawHardLoopStart))) ? RecomputeCounters("from an old release") : Block("MarkerlessBalanceUnproven");
    }

    static bool MatchesProgression(int bucket, int loopStart) => MatchesProgression(Balances.OfBucket(bucket).ProgressionFrom(loopStart));

    /// <summary>True if the counters are consistent with this progression and the board.</summary>
    static bool MatchesProgression(EndlessProgression progression) =>
        BoardPosition(progression) is { } position && Counters.IsOn(progression) && BoardSupportsCounters(progression, position) && CountersAtTableStart.IsOn(progression);

    /// <summary>The board may trail the counters, because coins merge away, but not by a whole coin value.</summary>
    static bool BoardSupportsCounters(EndlessProgression progression, CheckPointCursor position)
    {
        if (position == Counters)
            return true;

        // Stages count from one, hence the subtraction. With the board at stage 5 and the counters
        // at 7, entries 4 and 6 must both carry the last opened number.
        return position.CheckPointStage < Counters.CheckPointStage
            && position.RealCheckPointIndex <= Counters.RealCheckPointIndex
            && progression.At(position.CheckPointStage - 1)!.VudoNumber == Level.LastOpenedVudoNumber
            && progression.At(Counters.CheckPointStage - 1)!.VudoNumber == Level.LastOpenedVudoNumber;
    }

    /// <summary>True if the board was reset to the last level's end while the counters are already in the next level.</summary>
    static bool IsRolledBack(int bucket, int loopStart)
    {
        var progression = Balances.OfBucket(bucket).ProgressionFrom(loopStart);
        // Here the counters' entry must lie above the last opened number, say 13 against 12. With
        // equal numbers, BoardSupportsCounters is the test that can accept the board.
        return IsBoardOfLastLevelEnd()
            && Counters.IsOn(progression)
            && CountersAtTableStart.IsOn(progression)
            && BoardPosition(progression) is { RealCheckPointIndex: > 0 } position
            && position.CheckPointStage < Counters.CheckPointStage
            && position.RealCheckPointIndex == Counters.RealCheckPointIndex
            && progression.At(Counters.CheckPointStage - 1) is { IsRealCheckPoint: true } next
            && next.VudoNumber > Level.LastOpenedVudoNumber;
    }

    /// <summary>
    /// Zip stops at the shorter list, so the count check ensures that each slot is compared;
    /// surplus snapshots are ignored. An empty board would pass All, so it is excluded first.
    /// </summary>
    static bool IsBoardOfLastLevelEnd() =>
        Level.InitialLastOpenedVudoValueForCheckpoint == Level.LastOpenedVudoNumber
        && Level.LastOpenedVudoNumber > 0
        && Level.Slots.Count > 0
        && Level.SlotInitialDatasForCheckpoint.Count >= Level.Slots.Count
        && Level.Slots.Zip(Level.SlotInitialDatasForCheckpoint).All(pair => HaveSameCoins(pair.First, pair.Second));

    /// <summary>
    /// Order and GUIDs count too: equal coins in another order don't match.
    /// </summary>
    static bool HaveSameCoins(SlotVirtual slot, SlotVirtual other) =>
        slot.PlacedVudoIndexes.SequenceEqual(other.PlacedVudoIndexes)
        && slot.VudoUsageTypes.SequenceEqual(other.VudoUsageTypes)
        && slot.GUIDList.SequenceEqual(other.GUIDList);

    /// <summary>
    /// Null if the board has no position in this progression, which fails both tests and makes
    /// RecomputeCounters block.
    /// </summary>
    static CheckPointCursor? BoardPosition(EndlessProgression progression) => CheckPointCursor.Of(progression, Level.Slots, Level.VudoInfos, Level.LastOpenedVudoNumber);
}
