using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>What is changed is written at once. If that fails, it is taken back, and the next start tries again.</summary>
partial class CheckPointBucketMigration
{
    /// <summary>What the last preparation had trouble with; null when all went well.</summary>
    public static string? LastPrepareSubType { get; private set; }

    /// <summary>"Blocked" or "Recovered".</summary>
    public static string? LastPrepareOutcome { get; private set; }

    public static string LastPrepareExceptionType { get; private set; } = "None";

    static bool HasRealIndexOffset => Player.CheckPointRealStage != Player.LastReachedCheckPointRealStageIndex + 1;

    public static void ClearLastPrepareIssue() => (LastPrepareSubType, LastPrepareOutcome, LastPrepareExceptionType) = (null, null, "None");

    public static void SetLastPrepareIssue(string subType, bool gameplayBlocked, Exception? exception)
    {
        (LastPrepareSubType, LastPrepareOutcome) = (subType, gameplayBlocked ? "Blocked" : "Recovered");
        LastPrepareExceptionType = exception?.GetType().Name ?? "None";
        Log.Error($"The checkpoints of the save: {subType}, {LastPrepareOutcome}{(exception is null ? "" : $" ({exception.Message})")}");
    }

    /// <summary>Moves the counters to where the board lies on the active way.</summary>
    static bool CountAnew(string origin)
    {
        var way = Balances.levelUpActivationSCO.ProgressionFrom(GetActiveLoopStartVudoNumber(ActiveBucket));
        if (PlaceOfBoard(way) is not { } place
            || CheckPointCursor.Of(way, Level.SlotInitialDatas, Level.VudoInfos, Level.InitialLastOpenedVudoValue) is not { } tableStart)
            return Block("BoardFingerprintUnavailable");

        var before = CheckPointCounters.Of(Player);
        (Player.CheckPointStage, Player.LastReachedCheckPointRealStageIndex) = (place.CheckPointStage, place.RealCheckPointIndex);
        (Player.TableStartCheckPointStage, Player.TableStartLastReachedCheckPointRealStageIndex) = (tableStart.CheckPointStage, tableStart.RealCheckPointIndex);
        if (ActiveBucket == SawHardBucket)
            Player.V0SlotMigrationTable = 0;

        SetMarker(ActiveBucket);
        var commit = Commit();
        if (commit.FileCommitted)
        {
            Log.Info($"The checkpoints were counted anew {origin}: {before.CheckPointStage} became {place.CheckPointStage}, the level stays {Player.CheckPointRealStage}");
            return true;
        }

        if (commit.FileCommitUncertain)
            return Block("GameDataFileCommitUncertain", commit.FileError);

        before.RestoreDefaults(Player);
        return Block("GameDataFileWriteFailed", commit.FileError);
    }

    /// <summary>Notes which way the counters belong to, without changing them.</summary>
    /// <param name="source">The table that is to be finished on that way; without one, what the save says about it stays.</param>
    static bool Mark(int bucket, TableSource? source = null)
    {
        var before = CheckPointCounters.Of(Player);
        if (source is { } given)
        {
            Player.SlotMigrationSourceWasNormalized = Player.V0SlotMigrationTable >= 1 && given.Table > 0;
            Player.SlotMigrationSourceDdaVersion = given.Version;
            Player.V0SlotMigrationTable = given.Table;
        }

        SetMarker(bucket);
        var commit = Commit();
        if (commit.FileCommitted)
            return true;
        if (commit.FileCommitUncertain)
            return Block("MarkerOnlyCommitUncertain", commit.FileError);

        before.RestoreDefaults(Player);
        if (source is not null)
            return Block("SlotMigrationWriteFailed", commit.FileError);
        if (SaveLoadController.Instance is not ({ CanPrepareStartup: true } or { IsReady: true }))
            return Block("MarkerOnlySourceProtectionFailed", commit.FileError);

        // The counters are right all the same, so the player needn't wait for the next start.
        SetLastPrepareIssue("MarkerOnlySaveFailed", gameplayBlocked: false, commit.FileError);
        return true;
    }

    static void SetMarker(int bucket)
    {
        (Player.HasAppliedCheckPointBucket, Player.AppliedCheckPointBucket) = (true, bucket);
        Player.HasCheckPointBucketMigrationRealIndexOffset = HasRealIndexOffset;
    }

    static MigrationCommitResult Commit()
    {
        var commit = SaveLoadController.Instance!.CommitMigration();
        if (commit is { FileCommitted: true, PreferencesError: { } error })
            SetLastPrepareIssue("PreferencesFlushFailed", gameplayBlocked: false, error);

        return commit;
    }

    static bool Block(string subType, Exception? error = null)
    {
        SetLastPrepareIssue(subType, gameplayBlocked: true, error);
        return false;
    }

    /// <summary>A table that is finished on the old way, and the version of the difficulty engine that it was begun with.</summary>
    readonly record struct TableSource(int Table, int Version);
}
