/*
 * Shifts the current checkpoint away from its base difficulty and back, with the shift saved
 * through MicroOverrideService. RestoreShiftedDifficulty picks up a saved shift,
 * EvaluateMicroRules gets a step from MicroDDAManager and applies it through
 * TryShiftMicroDifficulty, and OnAttemptEnd records the result and removes a harder shift once its
 * level is won. While a welcome back is active, no new step is evaluated.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shifts one level's difficulty after streaks, many attempts or a long absence.</summary>
partial class DDAController
{
    DDA_CheckpointDifficultyTypes? SavedShift => MicroOverrideService.Find(currentCheckpointId, currentChapterIndex);

    /// <summary>
    /// The saved shift must equal the active difficulty, so a level made harder by other means does
    /// not count. Without a saved shift this is false.
    /// </summary>
    bool IsHardened => SavedShift == CurrentDifficulty && CurrentDifficulty > baseDifficulty;

    DDA_CheckpointDifficultyTypes RestoreShiftedDifficulty()
    {
        if (WelcomeBack.IsOverrideActive)
        {
            // Only a supported saved shift ends the method here with the base difficulty;
            // otherwise the normal restore below still runs.
            RegisterLevelEffect(WelcomeBackEffect);

            // The welcome back was derived from the shift, which stays saved.
            if (SavedShift is { } shift && Macro.Supports(shift))
                return baseDifficulty;
        }

        var difficulty = MicroOverrideService.Restore(baseDifficulty, currentCheckpointId, currentChapterIndex);
        if (!Macro.Supports(difficulty))
        {
            // The balance does not support the restored difficulty, so the override is cleared and
            // the level falls back to its base.
            MicroOverrideService.Clear(baseDifficulty);
            return baseDifficulty;
        }

        // An easier shift is restored too, but without registering an effect.
        if (difficulty > baseDifficulty)
            RegisterLevelEffect(FailControlEffect);
        return difficulty;
    }

    void EvaluateMicroRules()
    {
        if (GetChapterPerformance() is not { } performance)
            return;

        // Comes before the mode checks, so the context is refreshed even when no step is
        // evaluated.
        UpdateContext(performance);
        if (!IsAdaptiveMode || WelcomeBack.IsOverrideActive || CurrentConfig?.Micro is not { } micro)
            return;

        var before = CurrentDifficulty;
        var step = MicroDDAManager.Evaluate(context, micro);
        // Tested before any shift, so a checkpoint gets no second harder step: one step above the
        // base, a step of 1 is only logged, while -1 still leads back to the base.
        if (step > 0 && before > baseDifficulty)
        {
            DDALog.Detail($"DDAController: FailControl harder shift atlandi. Bu checkpoint icin harder override zaten uygulandi. "
                + $"BaseDiff={baseDifficulty}, ActiveDiff={before}");
        }
        else if (step > 0 && TryShiftMicroDifficulty(step))
        {
            RegisterLevelEffect(FailControlEffect);
            DDAState.Saved!.DifficultyIncreaseCount++;
            ReportShift(before, CurrentDifficulty, "DifficultyIncrease", "FailControl");
        }
        else if (step < 0 && TryShiftMicroDifficulty(step) && MicroDDAManager.IsAttemptLimitReached(context, CurrentConfig.Micro))
        {
            // Reached only after the easier shift succeeded, so a refused step keeps its attempts.
            // The reset starts the count towards the limit again, and the context is then rebuilt
            // from it.
            performance.ResetAttemptsInSession();
            UpdateContext(performance);
        }
    }

    bool TryShiftMicroDifficulty(int delta)
    {
        // Adding to an enum can give a value outside its members, so Supports has to judge the
        // target before anything is saved.
        var target = CurrentDifficulty + delta;
        if (currentChapterIndex < 0 || !Macro.Supports(target))
        {
            DDALog.Detail($"DDAController: Micro override kaydirma atlandi. {ShiftObstacle(target)}. CPReal={progress.Percent:F2}");
            return false;
        }

        // The base needs no override, so a shift that lands there clears the saved one instead of
        // storing it.
        if (target == baseDifficulty)
            MicroOverrideService.Clear(target);
        else
            MicroOverrideService.Persist(target, currentCheckpointId, currentChapterIndex);
        RebuildConfig(target, "MicroShift");
        CaptureDebugPanelSnapshot("MicroShift", delta > 0 ? "ShiftHarder" : "ShiftEasier");
        DDALog.Decision($"DDAController: Micro override {(delta > 0 ? "harder" : "easier")} -> {target}, CPReal={progress.Percent:F2}");
        return true;
    }

    /// <summary>
    /// Names the first cause that applies: no chapter, then a defined difficulty that the balance
    /// lacks, and last a step past the end of the scale.
    /// </summary>
    string ShiftObstacle(DDA_CheckpointDifficultyTypes target) =>
        currentChapterIndex < 0 ? "Gecerli checkpoint/chapter bilgisi yok"
        : Enum.IsDefined(target) ? $"Aktif balance {target} zorlugunu desteklemiyor"
        : "Difficulty sinirda";

    void MarkCurrentLevelMicroHardenedIfNeeded()
    {
        // The registration stands last in the condition because it changes the performance record;
        // it runs only for a tracked, hardened level.
        if (!ShouldTrackLevelScore || !IsHardened || !GetChapterPerformance(currentChapterIndex).RegisterLevelMicroHardened(currentCheckpointId))
            return;

        DDALog.Detail($"DDAController: Level micro-hardened olarak isaretlendi. CP={currentCheckpointId}, ChapterIndex={currentChapterIndex}, "
            + $"BaseDiff={baseDifficulty}, ActiveDiff={CurrentDifficulty}");
    }

    void OnAttemptEnd(bool isSuccess)
    {
        if (!isPrepared)
            return;
        if (isInitialized)
            DDAWelcomeBackController.UpdateLastActivityTimestamp();

        // After a win the level number has already moved on.
        var level = DDAState.Level - (isSuccess ? 1 : 0);
        // Uses the level just played: a win seen at level 13 counts for 12 and for the chapter of
        // 12, which may be an earlier one.
        var chapter = Resolver.GetChapterIndexByCheckpoint(level);
        if (chapter < 0)
            return;

        var performance = GetChapterPerformance(chapter);
        performance.UpdateAttempt(isSuccess);
        UpdateContext(performance);
        // Read before RevertFailControl can clear it. Outside adaptive mode it is null, and null >
        // difficulty is false, so neither branch below treats the level as hardened.
        var shift = IsAdaptiveMode ? MicroOverrideService.Find(level, chapter) : null;
        if (!isSuccess)
            RegisterFail(performance, level, isHardened: shift > DDAState.GlobalDifficulty);
        else if (shift > DDAState.GlobalDifficulty && level == currentCheckpointId)
            RevertFailControl(shift.Value);

        CaptureDebugPanelSnapshot("OnAttemptEnd", isSuccess ? "AttemptSucceeded" : "AttemptFailed", recomputeContext: "AttemptChangedEvent");
        DDALog.Detail($"AttemptEnd: success={isSuccess}, ChapterIndex={chapter}, Attempts={performance.Attempts}, "
            + $"SuccessStreak={performance.SuccessStreak}, FailStreak={performance.FailStreak}");
    }

    /// <summary>
    /// A fail leaves a harder override in place and saves the game, but ends the welcome back in
    /// either case.
    /// </summary>
    void RegisterFail(ChapterPerformance performance, int level, bool isHardened)
    {
        if (ShouldTrackLevelScore)
            performance.RegisterLevelScoreFail(level);
        if (isHardened)
        {
            SaveLoadController.Instance?.SaveGameData();
            DDALog.Detail($"DDAController: FailControl harder override fail sonrasi korundu. CP={level}, "
                + $"ChapterIndex={performance.ChapterId}, BaseDiff={DDAState.GlobalDifficulty}");
        }

        WelcomeBack.ClearWelcomeBackOverride();
    }

    void RevertFailControl(DDA_CheckpointDifficultyTypes hardened)
    {
        // Stands before the welcome back check, so the override goes in both cases; only the
        // counter and the report depend on that check.
        MicroOverrideService.Clear(DDAState.GlobalDifficulty);
        if (WelcomeBack.IsOverrideActive)
        {
            DDALog.Detail($"DDAController: WelcomeBack altinda tamamlanan FailControl override sessizce temizlendi. "
                + $"CP={currentCheckpointId}, ChapterIndex={currentChapterIndex}");
            return;
        }

        DDAState.Saved!.DifficultyDecreaseCount++;
        ReportShift(hardened, DDAState.GlobalDifficulty, "DifficultyDecrease", "FailControlRevert", currentCheckpointId);
    }

    /// <summary>
    /// Looks the shift up by DDAState.Level, not by currentCheckpointId. A missing or unsupported
    /// shift gives the global difficulty.
    /// </summary>
    DDA_CheckpointDifficultyTypes GetDifficultyBeforeWelcomeBack() =>
        MicroOverrideService.Find(DDAState.Level, Resolver.GetChapterIndexByCheckpoint(DDAState.Level)) is { } shift && Macro.Supports(shift)
            ? shift
            : DDAState.GlobalDifficulty;

    /// <summary>
    /// The effect is registered even without a valid chapter; the counter and the report need one.
    /// </summary>
    void ReportWelcomeBack(DDA_CheckpointDifficultyTypes before, DDA_CheckpointDifficultyTypes after)
    {
        RegisterLevelEffect(WelcomeBackEffect);
        if (currentChapterIndex < 0)
            return;

        DDAState.Saved!.DifficultyDecreaseCount++;
        ReportShift(before, after, "WelcomeBack", "WelcomeBack");
    }
}
