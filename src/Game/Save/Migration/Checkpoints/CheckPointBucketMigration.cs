using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// The configuration selects one of two level progressions: bucket 7 or 8. The save stores which one its counters belong to.
/// If they differ, the counters are recomputed from the board, or the player first finishes the table in the old bucket.
/// The level number, gold and rewards are kept.
/// </summary>
public static partial class CheckPointBucketMigration
{
    static PlayerData Player => GlobalVariables.GameData.Player;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static BalancesController Balances => BalancesController.Instance;

    static int ActiveBucket => GlobalVariables.RemoteConfigRecord.CheckPointBucket;

    static int ActiveVersion => GlobalVariables.RemoteConfigRecord.DDAVersion;

    /// <summary>Aligns the save's counters with the active progression. False if that is impossible; play is then blocked.</summary>
    public static bool PrepareBeforeGameplay()
    {
        ClearLastPrepareIssue();
        try
        {
            return Prepare();
        }
        catch (Exception error)
        {
            return Block("UnexpectedMigrationException", error);
        }
    }

    static bool Prepare()
    {
        if (SaveLoadController.Instance is null || GlobalVariables.GameData is null || GlobalVariables.CurrentLevelData is null || GlobalVariables.RemoteConfigRecord is null)
            return Block("StartupStateMissing");
        if (!IsSupportedCheckPointBucket(ActiveBucket))
            return Block("UnsupportedActiveBucket");

        Balances.levelUpActivationSCO.Execute(GetActiveLoopStartVudoNumber(ActiveBucket));
        if (FindSourceProgression() is { } old)
            return KeepSourceProgression(old);

        var hasLeftOldTable = IsMarked(SawHardBucket) && Player.V0SlotMigrationTable != 0;
        if (hasLeftOldTable && ActiveBucket == SawHardBucket && !IsScheduled)
            return Mark(SawHardBucket, new TableSource(Table: 0, Version: 0));

        if (!Player.HasAppliedCheckPointBucket)
            return IsAtStart(Player) ? Mark(ActiveBucket) : PrepareMarkerlessSave();
        if (IsMarked(ActiveBucket))
            return true;

        return RequiresPhysicalMigration(Player.AppliedCheckPointBucket, ActiveBucket)
            ? MoveFrom(Player.AppliedCheckPointBucket, $"from bucket {Player.AppliedCheckPointBucket}")
            : Block("UnsupportedAppliedBucketTransition");
    }

    /// <summary>Marks a new or reset player with the active bucket.</summary>
    public static void MarkNewPlayer(PlayerData player)
    {
        if (GlobalVariables.RemoteConfigRecord is { CheckPointBucket: var bucket } && IsSupportedCheckPointBucket(bucket))
            (player.HasAppliedCheckPointBucket, player.AppliedCheckPointBucket) = (true, bucket);
    }

    /// <summary>True if this table is still played in the saved bucket, whatever the configuration says.</summary>
    public static bool UsesSourceTable(PlayerData? player, int table) =>
        player is { HasAppliedCheckPointBucket: true } && table > 0 && table == player.V0SlotMigrationTable && IsSupportedCheckPointBucket(player.AppliedCheckPointBucket);

    /// <summary>The position in the active progression after a table's last target.</summary>
    public static bool TryGetNextTableCursor(Target completedTarget, out CheckPointCursor cursor)
    {
        var progression = Balances.levelUpActivationSCO.ProgressionFrom(GetActiveLoopStartVudoNumber(ActiveBucket));
        var found = CheckPointCursor.Of(progression, completedTarget.targetNumberValue, completedTarget.requiredItemCountForTargetReach);
        cursor = found ?? default;
        return found is not null;
    }

    public static int GetLoopStartVudoNumber(int bucket, int ddaVersion) =>
        bucket == SawChainBucket && ForVersion(ddaVersion).CheckPointBucket == SawChainBucket ? SawChainLoopStart : SawHardLoopStart;

    public static int GetActiveLoopStartVudoNumber(int bucket) => GetLoopStartVudoNumber(bucket, GlobalVariables.RemoteConfigRecord?.DDAVersion ?? 0);

    public static bool IsSupportedCheckPointBucket(int bucket) => bucket is SawHardBucket or SawChainBucket;

    public static bool RequiresPhysicalMigration(int source, int target) =>
        IsSupportedCheckPointBucket(source) && IsSupportedCheckPointBucket(target) && source != target;

    /// <summary>The difficulty version that the save was played with; negative if unknown.</summary>
    public static int GetSourceDdaVersion()
    {
        var applied = GlobalVariables.GameData.DDAData?.LastAppliedDDAVersion ?? -1;
        return applied < 0 && LegacyDDASourceStore.TryGetPending(out var pending) && pending.ResolutionReason == LegacyDDASourceStore.RemoteValue
            ? pending.SourceDDAVersion
            : applied;
    }

    /// <summary>True if the active bucket is the one that the difficulty version was made for.</summary>
    static bool IsScheduled => ForVersion(ActiveVersion).CheckPointBucket == ActiveBucket;

    /// <summary>All progressions start alike, so a player at the start needs no detection.</summary>
    static bool IsAtStart(PlayerData player) =>
        player.GetCurrentLevelValuesVirtual() is null
        && (player.CheckPointRealStage, player.TableStartRealCheckPointStage) == (1, 1)
        && Counters == CheckPointCursor.Start
        && CountersAtTableStart == CheckPointCursor.Start;

    static bool IsMarked(int bucket) => Player.HasAppliedCheckPointBucket && Player.AppliedCheckPointBucket == bucket;

    /// <summary>The old progression, if the current table must be finished in it.</summary>
    static OldProgression? FindSourceProgression()
    {
        if (Level.CurrentTableIndex < 1 || !IsScheduled)
            return null;

        var sourceVersion = GetSourceDdaVersion();
        var source = ForVersion(sourceVersion);
        var mayTransfer = ActiveBucket == SawHardBucket || ForVersion(ActiveVersion).SupportsSawChainTransfers;
        var isTransfer = sourceVersion != ActiveVersion && source.SupportsSawChainTransfers && mayTransfer && IsUnmarkedOr(SawChainBucket);
        var loopStart = isTransfer ? SawChainLoopStart : SawHardLoopStart;

        if (UsesSourceTable(Player, Level.CurrentTableIndex))
            return new OldProgression(Player.AppliedCheckPointBucket, loopStart, IsRecorded: true);
        if (HasLevelNumberDrifted(sourceVersion))
            return new OldProgression(Player.AppliedCheckPointBucket, loopStart);

        var isFromHard = source.CheckPointBucket == SawHardBucket && ActiveBucket == SawChainBucket
            && Player.GetCurrentLevelValuesVirtual() is not null && IsUnmarkedOr(SawHardBucket);
        return isTransfer || isFromHard ? new OldProgression(source.CheckPointBucket, loopStart) : null;
    }

    static bool IsUnmarkedOr(int bucket) => !Player.HasAppliedCheckPointBucket || Player.AppliedCheckPointBucket == bucket;

    /// <summary>Version 7 could let the level number drift from the counters.</summary>
    static bool HasLevelNumberDrifted(int sourceVersion) =>
        (ActiveVersion, sourceVersion) == (7, 7)
        && IsMarked(SawChainBucket)
        && Player.V0SlotMigrationTable == 0
        && Player.HasCheckPointBucketMigrationRealIndexOffset
        && HasRealIndexOffset;

    /// <summary>Without the board of the table's start the counters can't be recomputed, so the table is finished in the old bucket.</summary>
    static bool MoveFrom(int bucket, string origin)
    {
        if (Level is { InitialLastOpenedVudoValue: > 0, SlotInitialDatas.Count: > 0 })
            return RecomputeCounters(origin);

        return FinishTable(bucket, UsesSourceTable(Player, Level.CurrentTableIndex)) && GoOn("BoardFingerprintUnavailable", error: null);
    }

    static bool KeepSourceProgression(OldProgression old)
    {
        var isProven = old.IsRecorded || Player.HasAppliedCheckPointBucket
            || MatchesProgression(old.Bucket, old.LoopStart) || IsRolledBack(old.Bucket, old.LoopStart);
        return isProven ? FinishTable(old.Bucket, old.IsRecorded) : PrepareMarkerlessSave();
    }

    /// <param name="isRecorded">True if the save already names the table and its bucket.</param>
    static bool FinishTable(int bucket, bool isRecorded)
    {
        if (!isRecorded && !Mark(bucket, new TableSource(Level.CurrentTableIndex, GetSourceDdaVersion())))
            return false;

        Balances.OfBucket(bucket).Execute(bucket == SawChainBucket ? SawChainLoopStart : SawHardLoopStart);
        return true;
    }

    /// <param name="LoopStart">The coin value at which its loop has started so far.</param>
    /// <param name="IsRecorded">True if the save already records this.</param>
    readonly record struct OldProgression(int Bucket, int LoopStart, bool IsRecorded = false);
}
