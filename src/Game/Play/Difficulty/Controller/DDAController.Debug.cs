/*
 * Lets a debug panel set or cycle the saved global difficulty, and records snapshots of the
 * controller's state. Setting enters the level, replaces the saved difficulty, rebuilds the
 * configuration and evaluates the micro rules before it captures and saves; cycling picks a target
 * and hands it to the setter. The capture method reads the controller's shared fields directly, so
 * callers run it after they have updated them.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Snapshots for the debug panel, and setting the difficulty by hand.</summary>
partial class DDAController
{
    public DDADebugHistory DebugHistory { get; } = new();

    /// <summary>Also switches an observing version to adapting, until the scene is left.</summary>
    public bool SetDifficultyFromDebugButton(DDA_CheckpointDifficultyTypes target)
    {
        const string Source = "DebugDifficultyButton";
        var chapter = Resolver.GetChapterIndexByCheckpoint(DDAState.Level);
        // The first refusal that applies wins, and null lets the change through. The isPrepared
        // check also protects ReplaceGlobalDifficulty, which dereferences the saved data:
        // preparation succeeds only when that data exists.
        var refusal = IsGlobalDifficultyRemoteLocked ? $"DDA{DDAState.Version} global difficulty yalnizca Remote Config tarafindan belirlenir."
            : !isPrepared ? "DDAVersion state henuz hazir degil."
            : chapter < 0 ? $"CP={DDAState.Level} icin chapter bulunamadi."
            : !Macro.Supports(target) ? $"{target} icin genel macro ayari bulunamadi."
            : null;
        if (refusal is not null)
        {
            DDALog.Detail($"DDA Debug: Difficulty set atlandi. {refusal}");
            return false;
        }

        (isForcedAdaptive, baseDifficulty) = (true, target);
        // The level has to be entered before the rebuild, which selects its setting by
        // currentCheckpointId. Replacing the difficulty also clears the micro override and the
        // welcome back, so neither outlives a choice made by hand.
        EnterLevel(DDAState.Level, chapter);
        ReplaceGlobalDifficulty(target);
        RebuildConfig(target, Source);
        EvaluateMicroRules();
        CaptureDebugPanelSnapshot(Source, "ManualDifficultySet", recomputeContext: "DebugButton");
        SaveLoadController.Instance?.SaveGameData();
        DDALog.Decision($"DDA Debug: Difficulty manuel set edildi -> {target}, CP={DDAState.Level}, ChapterIndex={chapter}, Progress={progress.Percent:F2}");
        return true;
    }

    /// <summary>Sets the next supported difficulty; the easiest follows the hardest.</summary>
    public bool CycleDifficultyFromDebugButton()
    {
        // False sorts before true and the sort is stable, so harder difficulties come first and
        // the others wrap around behind them. With EASY, MEDIUM and HARD listed in that order,
        // EASY leads to MEDIUM, while HARD makes every key true and leads to EASY.
        if (DDAState.Difficulties.Where(Macro.Supports).OrderBy(static difficulty => difficulty <= DDAState.GlobalDifficulty).ToList() is [var next, ..])
            return SetDifficultyFromDebugButton(next);

        DDALog.Detail("DDA Debug: Difficulty cycle atlandi. Aktif balance icin desteklenen General Macro ayari bulunamadi.");
        return false;
    }

    /// <summary>Development mode may have been switched on since the last decision, and the attempt may have moved on.</summary>
    public void CaptureCurrentState()
    {
        // Opening the panel again within the same attempt adds no second snapshot.
        if (DebugHistory.Snapshots is not [.., var last] || last.Attempt != DDAState.Attempt)
            CaptureDebugPanelSnapshot("DebugPanel", "PanelOpened");
    }

    /// <summary>Only in development builds: the rows cost far more than the recompute that they describe.</summary>
    void CaptureDebugPanelSnapshot(string source, string reason, string runType = "-", string recomputeContext = "N/A")
    {
        if (LevelManager.Instance is not { BuildType: BuildTypes.DEVELOPMENT } || DDAState.Saved is not { } saved)
            return;

        // The save is copied so that later changes to the live data do not rewrite history. The
        // chapter record is looked up without GetChapterPerformance, which would create a missing
        // one just because a snapshot was taken.
        DebugHistory.Add(new DDADebugPanelSnapshot
        {
            UpdateSource = source,
            Reason = reason,
            RunForCheckpointType = runType,
            RecomputeContext = recomputeContext,
            CheckpointId = currentCheckpointId,
            ChapterIndex = currentChapterIndex,
            SettingsCheckpointId = Resolver.GetCheckpointSettings(currentCheckpointId)?.Checkpoint,
            IsWaitingForDDAVersionChapter = !isPrepared,
            Progress = progress,
            LevelDifficultyType = currentLevelType,
            BaseCheckpointDifficulty = baseDifficulty,
            ActiveCheckpointDifficulty = CurrentDifficulty,
            WelcomeBackOverrideActive = WelcomeBack.IsOverrideActive,
            IsHardened = IsHardened,
            SelectedSetting = selectedSetting,
            Saved = saved.CreateMigrationCopy(),
            Scores = Macro.GetScoreCapDiagnostics(saved.chapterPerfById.GetValueOrDefault(currentChapterIndex), currentCheckpointId),
            ScoreBand = Resolver.GetChapterDifficultyPoints(currentChapterIndex, DDAState.GlobalDifficulty) ?? default,
            Context = context,
            Rows = DDADebugRows.Build(CurrentConfig, Macro.GetMacroSettingsByDifficulty(baseDifficulty)),
        }, CurrentConfig);
    }
}
