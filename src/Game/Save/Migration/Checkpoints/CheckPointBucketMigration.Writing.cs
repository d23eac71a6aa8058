using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Changes are written at once. A failed write is rolled back, and the next start tries again. While the disk refuses, play goes on with
/// them, and the next save writes them.
/// </summary>
partial class CheckPointBucketMigration
{
    /// <summary>The problem of the last preparation; null if there was none.</summary>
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
        Log.Error($"Checkpoint migration: {subType}, {LastPrepareOutcome}{(exception is null ? "" : $" ({exception.Message})")}");
    }

    /// <summary>Recomputes the counters from the board's position in the active progression.</summary>
    static bool RecomputeCounters(string origin)
    {
        var progression = Balances.levelUpActivationSCO.ProgressionFrom(GetActiveLoopStartVudoNumber(ActiveBucket));
        if (BoardPosition(progression) is not { } position
            || CheckPointCursor.Of(progression, Level.SlotInitialDatas, Level.VudoInfos, Level.InitialLastOpenedVudoValue) is not { } tableStart)
            return Block("BoardFingerprintUnavailable");

        var before = CheckPointCounters.Of(Player);
        (Player.CheckPointStage, Player.LastReachedCheckPointRealStageIndex) = (position.CheckPointStage, position.RealCheckPointIndex);
        (Player.TableStartCheckPointStage, Player.TableStartLastReachedCheckPointRealStageIndex) = (tableStart.CheckPointStage, tableStart.RealCheckPointIndex);
        if (ActiveBucket == SawHardBucket)
            Player.V0SlotMigrationTable = 0;

        SetMarker(ActiveBucket);
        var commit = Commit();
        if (commit.FileCommitted)
        {
            Log.Info($"The checkpoints were recomputed {origin}: {before.CheckPointStage} became {position.CheckPointStage}, the level stays {Player.CheckPointRealStage}");
            return true;
        }

        if (commit.FileCommitUncertain)
            return Block("GameDataFileCommitUncertain", commit.FileError);
        if (commit.IsPutOff)
            return GoOn("GameDataFileWriteFailed", commit.FileError);

        before.RestoreDefaults(Player);
        return Block("GameDataFileWriteFailed", commit.FileError);
    }

    /// <summary>Stores the bucket that the counters belong to, without changing them.</summary>
    /// <param name="source">The table to finish in that bucket; null keeps the saved one.</param>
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
        if (commit.IsPutOff && source is not null)
            return GoOn("SlotMigrationWriteFailed", commit.FileError);

        before.RestoreDefaults(Player);
        if (source is not null)
            return Block("SlotMigrationWriteFailed", commit.FileError);
        if (SaveLoadController.Instance is not ({ CanPrepareStartup: true } or { IsReady: true }))
            return Block("MarkerOnlySourceProtectionFailed", commit.FileError);

        // The counters are still correct.
        return GoOn("MarkerOnlySaveFailed", commit.FileError);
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

    static bool GoOn(string subType, Exception? error)
    {
        SetLastPrepareIssue(subType, gameplayBlocked: false, error);
        return true;
    }

    static bool Block(string subType, Exception? error = null)
    {
        SetLastPrepareIssue(subType, gameplayBlocked: true, error);
        return false;
    }

    /// <summary>A table that is finished in the old bucket, and the difficulty version it was started with.</summary>
    readonly record struct TableSource(int Table, int Version);
}
