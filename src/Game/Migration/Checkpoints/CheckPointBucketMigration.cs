using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Two ways lead through the levels, and the configuration chooses one of them: bucket 7 or 8. The save notes which one its
/// counters belong to. When that isn't the chosen one, the counters are made anew from the board, or the player first finishes
/// the table on the old way. The number of the level, coins and rewards stay.
/// </summary>
public static partial class CheckPointBucketMigration
{
    static PlayerData Player => GlobalVariables.GameData.Player;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static BalancesController Balances => BalancesController.Instance;

    static int ActiveBucket => GlobalVariables.RemoteConfigRecord.CheckPointBucket;

    static int ActiveVersion => GlobalVariables.RemoteConfigRecord.DDAVersion;

    /// <summary>Makes the save's counters fit the way that is played on. False when that can't be done: then nobody may play.</summary>
    public static bool PrepareBeforeGameplay()
    {
        ClearLastPrepareIssue();
        if (SaveLoadController.Instance is null || GlobalVariables.GameData is null || GlobalVariables.CurrentLevelData is null || GlobalVariables.RemoteConfigRecord is null)
            return Block("StartupStateMissing");
        if (!IsSupportedCheckPointBucket(ActiveBucket))
            return Block("UnsupportedActiveBucket");

        Balances.levelUpActivationSCO.Execute(GetActiveLoopStartVudoNumber(ActiveBucket));
        if (OldWayOfTable() is { } old)
            return StayOn(old);

        var hasLeftOldTable = IsMarked(SawHardBucket) && Player.V0SlotMigrationTable != 0;
        if (hasLeftOldTable && ActiveBucket == SawHardBucket && !IsScheduled)
            return Mark(SawHardBucket, new TableSource(Table: 0, Version: 0));

        if (!Player.HasAppliedCheckPointBucket)
            return HasNotBegun(Player) ? Mark(ActiveBucket) : PrepareMarkerlessSave();
        if (IsMarked(ActiveBucket))
            return true;

        return RequiresPhysicalMigration(Player.AppliedCheckPointBucket, ActiveBucket)
            ? CountAnew($"from bucket {Player.AppliedCheckPointBucket}")
            : Block("UnsupportedAppliedBucketTransition");
    }

    /// <summary>Who begins now, or begins anew, is counted by the way of now.</summary>
    public static void MarkNewPlayer(PlayerData player)
    {
        if (GlobalVariables.RemoteConfigRecord is { CheckPointBucket: var bucket } && IsSupportedCheckPointBucket(bucket))
            (player.HasAppliedCheckPointBucket, player.AppliedCheckPointBucket) = (true, bucket);
    }

    /// <summary>The player still plays this table on the way that the save notes, whatever the configuration says.</summary>
    public static bool UsesSourceTable(PlayerData? player, int table) =>
        player is { HasAppliedCheckPointBucket: true } && table > 0 && table == player.V0SlotMigrationTable && IsSupportedCheckPointBucket(player.AppliedCheckPointBucket);

    /// <summary>Where the chosen way goes on after the last target of a table.</summary>
    public static bool TryGetNextTableCursor(Target completedTarget, out CheckPointCursor cursor)
    {
        var way = Balances.levelUpActivationSCO.ProgressionFrom(GetActiveLoopStartVudoNumber(ActiveBucket));
        var found = CheckPointCursor.Of(way, completedTarget.targetNumberValue, completedTarget.requiredItemCountForTargetReach);
        cursor = found ?? default;
        return found is not null;
    }

    public static int GetLoopStartVudoNumber(int bucket, int ddaVersion) =>
        bucket == SawChainBucket && ForVersion(ddaVersion).CheckPointBucket == SawChainBucket ? SawChainLoopStart : SawHardLoopStart;

    public static int GetActiveLoopStartVudoNumber(int bucket) => GetLoopStartVudoNumber(bucket, GlobalVariables.RemoteConfigRecord?.DDAVersion ?? 0);

    public static bool IsSupportedCheckPointBucket(int bucket) => bucket is SawHardBucket or SawChainBucket;

    public static bool RequiresPhysicalMigration(int source, int target) =>
        IsSupportedCheckPointBucket(source) && IsSupportedCheckPointBucket(target) && source != target;

    /// <summary>The version of the difficulty engine that the save was played with; below 0 when nobody knows.</summary>
    public static int GetSourceDdaVersion()
    {
        var applied = GlobalVariables.GameData.DDAData?.LastAppliedDDAVersion ?? -1;
        return applied < 0 && LegacyDDASourceStore.TryGetPending(out var pending) && pending.ResolutionReason == LegacyDDASourceStore.RemoteValue
            ? pending.SourceDDAVersion
            : applied;
    }

    /// <summary>The active bucket is the one that the difficulty engine's version was made for.</summary>
    static bool IsScheduled => ForVersion(ActiveVersion).CheckPointBucket == ActiveBucket;

    /// <summary>All ways begin alike, so there is nothing to find out.</summary>
    static bool HasNotBegun(PlayerData player) =>
        player.GetCurrentLevelValuesVirtual() is null
        && (player.CheckPointRealStage, player.TableStartRealCheckPointStage) == (1, 1)
        && Counters == CheckPointCursor.Start
        && CountersAtTableStart == CheckPointCursor.Start;

    static bool IsMarked(int bucket) => Player.HasAppliedCheckPointBucket && Player.AppliedCheckPointBucket == bucket;

    /// <summary>The old way, if the player is to finish this table on it.</summary>
    static OldProgression? OldWayOfTable()
    {
        if (Level.CurrentTableIndex < 1 || !IsScheduled)
            return null;

        var sourceVersion = GetSourceDdaVersion();
        var source = ForVersion(sourceVersion);
        var mayTransfer = ActiveBucket == SawHardBucket || ForVersion(ActiveVersion).SupportsSawChainTransfers;
        var isTransfer = sourceVersion != ActiveVersion && source.SupportsSawChainTransfers && mayTransfer && IsUnmarkedOr(SawChainBucket);
        var loopStart = isTransfer ? SawChainLoopStart : SawHardLoopStart;

        if (UsesSourceTable(Player, Level.CurrentTableIndex))
            return new OldProgression(Player.AppliedCheckPointBucket, loopStart, IsNoted: true);
        if (IsLevelNumberAdrift(sourceVersion))
            return new OldProgression(Player.AppliedCheckPointBucket, loopStart);

        var isFromHard = source.CheckPointBucket == SawHardBucket && ActiveBucket == SawChainBucket
            && Player.GetCurrentLevelValuesVirtual() is not null && IsUnmarkedOr(SawHardBucket);
        return isTransfer || isFromHard ? new OldProgression(source.CheckPointBucket, loopStart) : null;
    }

    static bool IsUnmarkedOr(int bucket) => !Player.HasAppliedCheckPointBucket || Player.AppliedCheckPointBucket == bucket;

    /// <summary>Version 7 once let the number of the level run apart from the counters.</summary>
    static bool IsLevelNumberAdrift(int sourceVersion) =>
        (ActiveVersion, sourceVersion) == (7, 7)
        && IsMarked(SawChainBucket)
        && Player.V0SlotMigrationTable == 0
        && Player.HasCheckPointBucketMigrationRealIndexOffset
        && HasRealIndexOffset;

    static bool StayOn(OldProgression old)
    {
        if (!old.IsNoted)
        {
            if (!Player.HasAppliedCheckPointBucket && !Fits(old.Bucket, old.LoopStart) && !IsRolledBack(old.Bucket, old.LoopStart))
                return PrepareMarkerlessSave();
            if (!Mark(old.Bucket, new TableSource(Level.CurrentTableIndex, GetSourceDdaVersion())))
                return false;
        }

        Balances.OfBucket(old.Bucket).Execute(old.Bucket == SawChainBucket ? SawChainLoopStart : SawHardLoopStart);
        return true;
    }

    /// <param name="LoopStart">Where its loop started for the player so far.</param>
    /// <param name="IsNoted">The save says so already.</param>
    readonly record struct OldProgression(int Bucket, int LoopStart, bool IsNoted = false);
}
