/*
 * Turns a level number into a playable state. Both entry points share two steps:
 * ProgressionPosition.Find locates the checkpoint and table, then TryBuildLevel assembles board,
 * closed values and targets and makes the result current. CustomLoadLevel goes on to reset
 * counters, move the difficulty state and save, while PrepareRecovery replaces the difficulty
 * record. The parts communicate through GlobalVariables.CurrentLevelData, so whatever is needed
 * from the previous level has to be held in a local before the build.
 */
using Quenmarsh.Vellacor.Core;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Builds the starting board of any level from the tables alone. Used for developer jumps and to replace a lost board. On failure
/// nothing is changed.
/// </summary>
public static partial class LoadCustomCheckpoint
{
    /// <summary>
    /// PrepareRecovery applies this limit twice, to the requested level and to the sub-stage found
    /// for it.
    /// </summary>
    const int LastLevelToRecover = 100_000;

    /// <summary>
    /// Read from the global at each use, so it returns the new level as soon as TryBuildLevel has
    /// assigned it.
    /// </summary>
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>Makes a level current and saves it. The caller still has to build its table.</summary>
    public static bool CustomLoadLevel(int value)
    {
        // Zero and negative numbers load level 1.
        if (ProgressionPosition.Find(Math.Max(1, value)) is not { } place)
            return LogFailure("Custom checkpoint load icin checkpoint verisi bulunamadi.");

        // Keeps the old level, because Level returns the new one after the build.
        var before = Level;
        if (!TryBuildLevel(place, out var fault))
            return LogFailure(fault);

        Level.SetLastOpenedVudoNumber(place.Completed.VudoNumber);
        // Deal price and merge count carry over only within the same table; on another table the
        // fresh level keeps its own values.
        if (place.Table == before.CurrentTableIndex)
            (Level.CurrentDealPrice, Level.MergeCountInCurrentTable) = (before.CurrentDealPrice, before.MergeCountInCurrentTable);

        SetPlayerProgressValues(place);
        ResetCounters(isOtherTable: place.Table != before.CurrentTableIndex);
        SetDDAProgressValues(place.RealStage);
        InGameElementStage.MarkCurrentLevelForDDASetup();
        if (GlobalVariables.RemoteConfigRecord.InGameBoostersActive)
            BoosterActivationController.Instance?.CheckAllBoosters();

        TutorialController.Instance?.SkipForCustomLevel();
        GlobalVariables.CustomLoadLevel = -1;
        // Saved last, so that position, counters and difficulty all belong to the same level.
        SaveLoadController.Instance?.SaveGameData();
        return true;
    }

    /// <summary>Rebuilds a level during startup recovery, without saving.</summary>
    public static bool PrepareRecovery(int targetRealStage)
    {
        var before = GlobalVariables.CurrentLevelData;
        // Checked before anything is touched. The old level must exist because TryBuildLevel takes
        // the money amount from it.
        if (targetRealStage is < 1 or > LastLevelToRecover || GlobalVariables.GameData?.Player?.SlotVirtuals is null || before is null
            || !CheckPointBucketMigration.IsSupportedCheckPointBucket(GlobalVariables.RemoteConfigRecord.CheckPointBucket))
            return false;

        try
        {
            // A false result needs no cleanup here, since TryBuildLevel leaves the previous level
            // current.
            if (ProgressionPosition.Find(targetRealStage) is not { SubStage: <= LastLevelToRecover } place || !TryBuildLevel(place, out _))
                return false;

            SetPlayerProgressValues(place);
            (Player.HasAppliedCheckPointBucket, Player.AppliedCheckPointBucket) = (true, GlobalVariables.RemoteConfigRecord.CheckPointBucket);
            Player.HasCheckPointBucketMigrationRealIndexOffset = false;
            Player.SetCurrentLevelValuesVirtual(Level);
            // The difficulty record is replaced as a whole, unlike in a jump, which adjusts the
            // saved one.
            GlobalVariables.GameData.DDAData = CreateRecoveredDDAData(targetRealStage);
            return true;
        }
        catch (Exception error)
        {
            // An exception can arrive after the new level became current, so the old one is put
            // back.
            GlobalVariables.CurrentLevelData = before;
            CustomLogger.Log(
                $"[SaveRecovery] Current checkpoint configuration could not rebuild progress: {error.GetType().Name}",
                CustomLogger.Color.Yellow, CustomLogger.LogTyle.DDA_Tech);
            return false;
        }
    }

    static bool LogFailure(string reason)
    {
        Log.Warning(reason);
        return false;
    }

    /// <summary>Builds the level and makes it current.</summary>
    /// <param name="fault">The reason for a failure; the previous level then stays current.</param>
    static bool TryBuildLevel(ProgressionPosition place, out string fault)
    {
        var before = Level;
        var level = CheckRemoteLevelData.GetFreshLevelData(place.Table, place.SubStage);
        var targets = place.CalculateTargetValues(level.TargetList);
        // TrueForAll is also true for an empty list, so a table without targets and one with all
        // targets passed both fail here.
        fault = targets.TrueForAll(static target => target.isTargetReached) ? "Custom checkpoint load icin target listesi bulunamadi." : "";
        if (fault.Length > 0)
            return false;

        // RestoreVudoClosures and SetCheckpointCoins work on Level, so the new level has to be
        // current before they run.
        GlobalVariables.CurrentLevelData = level;
        var smallest = 0;
        if (place.Table > 1)
        {
            smallest = NextTableTransition.ManipulateCurrentLevelDataForNextLevel(level, place.LastReachedTarget, NextTableTransition.NoSmallestVudo, changeLastValues: false);
            // Zero stands for "no smallest value" and makes RestoreVudoClosures count back from
            // the table's start instead.
            smallest = smallest == NextTableTransition.NoSmallestVudo ? 0 : Math.Abs(smallest);
        }

        var newest = place.Completed.VudoNumber;
        // Has to be read before SetCheckpointCoins shifts the coins. With a highest coin index of
        // 11 and a last target of 10 it is 12.
        var tableStart = CalculateLastOpenedVudoNumber(place.LastReachedTarget, level);
        // The order matters from here: closures are marked on the entries of this list, and the
        // coins take their lower limit from the first entry still in play.
        level.VudoInfos = [];
        GameDataContainer.Instance.EnsureVudoInfosForProgress(newest);
        RestoreVudoClosures(smallest, tableStart, newest);
        if (!SetCheckpointCoins(place.Completed))
        {
            GlobalVariables.CurrentLevelData = before;
            fault = "Custom checkpoint load icin yeterli normal coin bulunamadi.";
            return false;
        }

        level.LastOpenedVudoNumber = level.InitialLastOpenedVudoValue = level.InitialLastOpenedVudoValueForCheckpoint = newest;
        level.TargetList = targets;
        // Finds an entry in any case, because the check above refused lists with no open target.
        level.CurrentTargetIndex = targets.FindIndex(static target => !target.isTargetReached);
        level.CurrentTarget = targets[level.CurrentTargetIndex];
        level.CurrentMoneyAmount = before.CurrentMoneyAmount;
        // Taken after the checkpoint's coins were placed, so that both starting layouts include
        // them.
        level.SlotInitialDatas = level.Slots.ConvertAll(static slot => slot.Copy());
        level.SlotInitialDatasForCheckpoint = level.Slots.ConvertAll(static slot => slot.Copy());
        // Stored only once the build can no longer fail.
        if (place.Table > 1)
            Preferences.SetInt(NextTableTransition.SmallestVudoIndexKey, smallest);

        return true;
    }

    /// <summary>
    /// Writes the current and the checkpoint fields together so that they agree. With 14 completed
    /// and 10 as the last target, the level is 14, the table starts at 10 and the level in the
    /// table is 5. Two zeros are raised to 1 and give 1.
    /// </summary>
    static void SetPlayerProgressValues(ProgressionPosition place)
    {
        var (level, tableStartLevel) = (Math.Max(place.Completed.VudoNumber, 1), Math.Max(place.LastReachedTarget, 1));
        Player.CheckPointRealStage = place.RealStage;
        Player.LastReachedCheckPointRealStageIndex = place.RealStage - 1;
        Player.CheckPointStage = Player.ActiveInGameElementStage = place.SubStage;
        Player.IsNextLevelDue = false;
        Player.Level = Player.CheckPointLevel = level;
        Player.TableStartLevel = Player.CheckPointTableStartLevel = tableStartLevel;
        Player.LevelInTable = Player.CheckPointLevelInTable = Math.Max(level - tableStartLevel, 0) + 1;
        Player.TableStartRealCheckPointStage = place.TableStartRealStage;
        Player.TableStartCheckPointStage = place.TableStartSubStage;
        Player.TableStartLastReachedCheckPointRealStageIndex = place.TableStartRealStage - 1;
    }

    /// <summary>
    /// Attempt and level counters restart on every jump; restarts and table time are kept while the
    /// table stays the same.
    /// </summary>
    static void ResetCounters(bool isOtherTable)
    {
        GetSetPlayerDataValues.ResetAttempt(LevelAttemptTypes.level_up);
        LevelAttemptRules.ResetLevelCounters();
        GameManager.Instance?.SetHasMissionStartedOnceForThisCheckpoint(false);
        if (!isOtherTable)
            return;

        Player.Restart_Count = 0;
        Player.TimerTableLevel = 1;
        EVentLevelSystem.timeElapsedForTableLevel = 0;
    }

    /// <summary>
    /// Returns -1 when there is no chapter to use, which includes a version below 1 and a missing
    /// resolver.
    /// </summary>
    static int ChapterOf(int realStage) => DDAState.Version < 1 ? -1 : DDAResolver.Instance?.GetChapterIndexByCheckpoint(realStage) ?? -1;

    /// <summary>
    /// Starts the chapter with an empty performance entry, or gives a default record when none is
    /// found.
    /// </summary>
    static DDASaveData CreateRecoveredDDAData(int realStage) => ChapterOf(realStage) is >= 0 and var chapter
        ? new() { CurrentChapterIndex = chapter, PendingEvaluationRebaseChapterIndex = chapter, chapterPerfById = { [chapter] = new(chapter) } }
        : new();

    /// <summary>Moves the difficulty engine to the level's chapter.</summary>
    static void SetDDAProgressValues(int realStage)
    {
        if (DDAState.Version == 0 || DDAState.Saved is not { } saved)
            return;

        var chapter = ChapterOf(realStage);
        if (chapter < 0)
        {
            // Only logged: the jump continues with the saved difficulty state as it was.
            DDALog.Detail($"Custom checkpoint load icin DDA chapter bulunamadi. Checkpoint={realStage}");
            return;
        }

        // Within the same chapter the running evaluation window is kept.
        if (chapter != saved.CurrentChapterIndex)
            DDAController.RestartEvaluationWindow(saved, chapter);
        DDAController.GetChapterPerformance(chapter).BoosterUsedInCurrentAttempt = false;
        if (saved.HasMicroCheckpointOverride)
            MicroOverrideService.Clear(DDAState.GlobalDifficulty);
    }
}
