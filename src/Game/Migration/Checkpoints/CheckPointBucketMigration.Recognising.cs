/*
 * Finds out which way a save without a marker was counted on, by testing its counters and board
 * against each candidate way. PrepareMarkerlessSave goes from the strictest evidence to the
 * weakest, and the first match decides: Mark keeps the counters, CountAnew replaces them, and
 * Block stops play when nothing matches. The tests themselves only read the save; writing is left
 * to those three.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Older saves don't say which way their counters belong to. Counters and board together tell it.</summary>
partial class CheckPointBucketMigration
{
    static CheckPointCursor Counters => new(Player.CheckPointStage, Player.LastReachedCheckPointRealStageIndex);

    static CheckPointCursor CountersAtTableStart => new(Player.TableStartCheckPointStage, Player.TableStartLastReachedCheckPointRealStageIndex);

    static bool PrepareMarkerlessSave()
    {
        var (active, loopStart) = (ActiveBucket, GetActiveLoopStartVudoNumber(ActiveBucket));
        var other = active == SawHardBucket ? SawChainBucket : SawHardBucket;
        // The active way is tried first, so counters that would fit both ways are kept as they
        // are.
        if (Fits(active, loopStart))
            return Mark(active);
        // The chain bucket may have been played with either loop start, so both are tried for it;
        // the hard bucket has just one.
        if (Fits(other, SawHardLoopStart) || (other == SawChainBucket && Fits(other, SawChainLoopStart)))
            return CountAnew($"from bucket {other}");
        // Comes after both exact tests, since here the counters are allowed to disagree with the
        // board.
        if (IsRolledBack(active, loopStart))
            return Mark(active);
        if (IsRolledBack(other, SawHardLoopStart) || (other == SawChainBucket && IsRolledBack(other, SawChainLoopStart)))
            return CountAnew($"from bucket {other}, where a level was begun again");

        LevelUpActivationSCO[] old =
            [Balances.levelUpActivationSCO_Element_Easy, Balances.levelUpActivationSCO_Element_Hard, Balances.levelUpActivationSCO_Element_Harder];
        return Array.Exists(old, balance => Fits(balance.ProgressionFrom(SawHardLoopStart))) ? CountAnew("from an old release") : Block("MarkerlessBalanceUnproven");
    }

    static bool Fits(int bucket, int loopStart) => Fits(Balances.OfBucket(bucket).ProgressionFrom(loopStart));

    /// <summary>The counters can only have come about on this way, with this board.</summary>
    static bool Fits(EndlessProgression way) =>
        PlaceOfBoard(way) is { } place && Counters.IsOn(way) && Supports(way, place) && CountersAtTableStart.IsOn(way);

    /// <summary>The board may lie somewhat behind the counters, as coins merge away, but not behind its newest value.</summary>
    static bool Supports(EndlessProgression way, CheckPointCursor place)
    {
        if (place == Counters)
            return true;

        // Stages count from 1 and At from 0, hence the - 1. With the board at stage 5 and the
        // counters at 7, points 4 and 6 must both ask for the board's newest value, so that only
        // the number of coins can have dropped.
        return place.CheckPointStage < Counters.CheckPointStage
            && place.RealCheckPointIndex <= Counters.RealCheckPointIndex
            && way.At(place.CheckPointStage - 1)!.VudoNumber == Level.LastOpenedVudoNumber
            && way.At(Counters.CheckPointStage - 1)!.VudoNumber == Level.LastOpenedVudoNumber;
    }

    /// <summary>The board was put back to the last level's end, while the counters stand before the end of the next one.</summary>
    static bool IsRolledBack(int bucket, int loopStart)
    {
        var way = Balances.OfBucket(bucket).ProgressionFrom(loopStart);
        // An example that passes: the board lies at stage 6 with 2 levels behind it, the counters
        // at stage 8 with 2 as well, and point 7 ends a level with a higher value than the board
        // has.
        return IsBoardOfLastLevelEnd()
            && Counters.IsOn(way)
            && CountersAtTableStart.IsOn(way)
            && PlaceOfBoard(way) is { RealCheckPointIndex: > 0 } place
            && place.CheckPointStage < Counters.CheckPointStage
            && place.RealCheckPointIndex == Counters.RealCheckPointIndex
            && way.At(Counters.CheckPointStage - 1) is { IsRealCheckPoint: true } next
            && next.VudoNumber > Level.LastOpenedVudoNumber;
    }

    /// <summary>
    /// Zip stops at the shorter list and All is true for an empty one, so the counts are checked
    /// first: each slot needs a partner, and there must be at least one slot.
    /// </summary>
    static bool IsBoardOfLastLevelEnd() =>
        Level.InitialLastOpenedVudoValueForCheckpoint == Level.LastOpenedVudoNumber
        && Level.LastOpenedVudoNumber > 0
        && Level.Slots.Count > 0
        && Level.SlotInitialDatasForCheckpoint.Count >= Level.Slots.Count
        && Level.Slots.Zip(Level.SlotInitialDatasForCheckpoint).All(pair => HaveSameCoins(pair.First, pair.Second));

    static bool HaveSameCoins(SlotVirtual slot, SlotVirtual other) =>
        slot.PlacedVudoIndexes.SequenceEqual(other.PlacedVudoIndexes)
        && slot.VudoUsageTypes.SequenceEqual(other.VudoUsageTypes)
        && slot.GUIDList.SequenceEqual(other.GUIDList);

    /// <summary>
    /// Null when the board lies beyond the search limit; then neither Fits nor IsRolledBack can
    /// hold.
    /// </summary>
    static CheckPointCursor? PlaceOfBoard(EndlessProgression way) => CheckPointCursor.Of(way, Level.Slots, Level.VudoInfos, Level.LastOpenedVudoNumber);
}
