/*
 * Listens for initialisation, level, bar and attempt events and keeps CurrentConfig fitting the
 * level in play. Initialisation and real checkpoints first make sure that the saved state is
 * prepared, then call RunForCheckpoint, which enters the level, updates its chapter record, picks
 * the difficulty, rebuilds the configuration and evaluates the micro rules. A level without a
 * chapter ends with no configuration. Level, chapter, type and difficulty are shared fields, so
 * EnterLevel has to run before the steps that read them.
 */
using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the difficulty at the start of each level and hands the deal and the elements their configuration.</summary>
public sealed partial class DDAController : Component
{
    const string SessionCountKey = "PlayerSessionCount";

    /// <summary>
    /// Both are -1 while no level with a chapter is entered; DropConfig brings them back to that.
    /// </summary>
    int currentCheckpointId = -1;
    int currentChapterIndex = -1;
    /// <summary>
    /// The difficulty before a shift within the level, whereas CurrentDifficulty includes it.
    /// </summary>
    DDA_CheckpointDifficultyTypes baseDifficulty = MEDIUM;
    DDA_LevelDifficultyType? currentLevelType;
    DDAGameContext context;
    /// <summary>
    /// The last level whose missing type was logged. A successful lookup resets it, so a later
    /// failure is logged again.
    /// </summary>
    int? levelWithoutType;
    bool isInitialized;
    bool isForcedAdaptive;

    public static DDAController? Instance => The<DDAController>();

    /// <summary>The configuration in force; null also while the engine is switched off.</summary>
    public static DDAFinalConfig? ActiveConfig => DDAState.Version != 0 ? Instance?.CurrentConfig : null;

    public static bool IsGlobalDifficultyRemoteLocked => ChapterDifficultyService.IsGlobalDifficultyRemoteLocked(DDAState.Version);

    public static bool ShouldTrackLevelScore => MacroDDAManager.IsLevelScoreCapApplicable;

    public Action<DDA_LevelDifficultyType>? OnCurrentLevelDifficultyTypeChanged { get; set; }

    /// <summary>Null for a level without a chapter, which then uses its own numbers.</summary>
    public DDAFinalConfig? CurrentConfig { get; set; }

    /// <summary>The difficulty of the level in play, including a shift or a welcome back.</summary>
    public DDA_CheckpointDifficultyTypes CurrentDifficulty { get; private set; } = MEDIUM;

    /// <summary>False in the versions that only observe and always play at medium.</summary>
    public bool IsAdaptiveMode => isForcedAdaptive || DDAState.Version is >= 2 and <= 9;

    string ModeName => IsAdaptiveMode ? "Adaptive" : "ObservationOnly";

    /// <summary>
    /// The event handlers are registered only if an instance exists, so they can rely on it. The
    /// lookups of level type and reward may run without one and check DDAResolver.Instance
    /// themselves.
    /// </summary>
    static DDAResolver Resolver => DDAResolver.Instance!;

    MacroDDAManager Macro => field ??= new(Resolver);

    ChapterDifficultyService ChapterService => field ??= new(Macro, Resolver);

    DDAWelcomeBackController WelcomeBack => field ??= new(Macro, Resolver.Balance.PreFilterSettings.SmoothStart);

    public bool TryGetCurrentLevelDifficultyType(out DDA_LevelDifficultyType type) => TryGetLevelDifficultyType(DDAState.Level, out type);

    /// <summary>False, with a normal type, for a level without a chapter.</summary>
    public bool TryGetLevelDifficultyType(int checkpointId, out DDA_LevelDifficultyType type)
    {
        var level = DDAState.Version == 0 ? null : DDAResolver.Instance?.GetCheckpointSettings(checkpointId);
        type = level?.LevelDifficultyType ?? DDA_LevelDifficultyType.Normal;
        // With version 0 and the remote configuration loaded, the engine is switched off and a
        // missing type is expected. Version 0 without that configuration is logged, as it is not
        // ready yet.
        if (level is not null)
            levelWithoutType = null;
        else if (DDAState.Version != 0 || GlobalVariables.RemoteConfigRecord is null)
            LogLevelDifficultyTypeLookupWarning(checkpointId);
        return level is not null;
    }

    /// <summary>The gold for completing a level; false when the balance leaves it to the economy.</summary>
    public bool TryGetLevelCompleteRewardAmount(int checkpointId, out int rewardAmount)
    {
        rewardAmount = 0;
        // Level 1 has no chapter but still earns a reward: the failed lookup leaves the type at
        // Normal, and the amount for Normal is used.
        return (TryGetLevelDifficultyType(checkpointId, out var type) || checkpointId == 1 && DDAState.Version != 0)
            && DDAResolver.Instance?.Balance.Chapters.TryGetLevelCompleteRewardAmount(type, out rewardAmount) == true;
    }

    /// <summary>The record of the current level's chapter; null without one.</summary>
    public ChapterPerformance? GetChapterPerformance() =>
        isPrepared && Resolver.GetChapterIndexByCheckpoint(DDAState.Level) is >= 0 and var chapter ? GetChapterPerformance(chapter) : null;

    /// <summary>
    /// A missing record is created and stored at once, so changes made to the result end up in the
    /// save. The saved data must exist and the index must belong to a chapter.
    /// </summary>
    internal static ChapterPerformance GetChapterPerformance(int chapterIndex)
    {
        var chapters = DDAState.Saved!.chapterPerfById ??= [];
        return chapters.GetValueOrDefault(chapterIndex) ?? (chapters[chapterIndex] = new(chapterIndex));
    }

    protected override void WhenActive()
    {
        // Without an engine or a resolver no listener is registered, so none of the event handlers
        // runs.
        if (DDAState.Version == 0 || DDAResolver.Instance is null)
            return;

        DDALog.Detail($"DDAController: Balance secimi yapildi. DDAVersion={DDAState.Version}, Mode={ModeName}");
        this.Listen(GameEventManagerDDA.EventTypes.InitializeDDA, OnInitializeDDA);
        this.Listen(EventTypes.CHECKPOINT_REACHED, OnCheckpointReached);
        this.Listen(EventTypes.CheckPointBarRealCheckForDDA, OnCheckPointBarRealUpdated);
        this.Listen<bool>(EventTypes.AttemptChanged, OnAttemptEnd);
    }

    /// <summary>
    /// The next activation has to prepare the state again.
    /// </summary>
    protected override void WhenInactive() =>
        isInitialized = isPrepared = canStartBeforeChapter = wasStateReplaced = hasUnsavedPreparation = false;

    void OnInitializeDDA(object? parameter)
    {
        // The event may carry the full payload or a bare value. Plain false means not restarted;
        // anything else, null included, counts as a restart.
        var start = parameter as DDAInitializationEventParameters? ?? new(IsRestarted: parameter is not false, IsCustomJump: false);
        // The return value reports only a change by the remote lock, so success is read from
        // isPrepared. FinishInitialization saves what changed.
        PrepareState();
        if (!isPrepared)
        {
            BlockUnlessDeferred("DDAVersionInitializationNotReady");
            isInitialized = false;
            DropConfig();
            CaptureDebugPanelSnapshot("OnInitializeDDA", "DDAVersionStateNotReady", recomputeContext: "InitializeDDA");
            DDALog.Detail($"DDAController: InitializeDDA ertelendi. DDAVersion state henuz hazir degil. CP={DDAState.Level}");
            return;
        }

        // Read before the evaluation, which may put an override in place, so the report can name
        // both sides of the change.
        var before = GetDifficultyBeforeWelcomeBack();
        // A restart is no return to the game, and a replaced difficulty says nothing about how the
        // player did before the break.
        var checksWelcomeBack = IsAdaptiveMode && !wasStateReplaced && !start.IsRestarted;
        if (checksWelcomeBack)
            WelcomeBack.EvaluateWelcomeBack(before);

        DDALog.Detail($"DDAController: InitializeDDA eventi alindi. Mode={ModeName}, isRestarted={start.IsRestarted}, CP={DDAState.Level}");
        var isTutorial = GameStateManager.Instance?.GetCurrentGameState() == GameStates.TUTORIAL;
        // The welcome back is evaluated before this call, because RunForCheckpoint takes its
        // difficulty from WelcomeBack.
        RunForCheckpoint(DDAState.Level, isTutorial ? RunForCheckpointType.Tutorial : RunForCheckpointType.Onboarding);
        // Pending element setups wait until the configuration is built. After a custom jump the
        // current slots are left out.
        hasUnsavedPreparation |= InGameElementStage.ApplyPendingDDASetup(applyToCurrentSlots: !start.IsCustomJump);
        if (checksWelcomeBack && WelcomeBack.IsOverrideActive)
            ReportWelcomeBack(before, WelcomeBack.GetEffectiveDifficulty());
        FinishInitialization();
    }

    void OnCheckpointReached(object? parameter)
    {
        if (parameter is not LevelUpEParams { IsRealCheckPoint: true })
            return;

        // Remembered because preparation may have failed at initialisation, for instance on level
        // 1. This checkpoint then tries again and, if it succeeds, also finishes the
        // initialisation below.
        var wasPrepared = isPrepared;
        if (!wasPrepared)
            PrepareState();
        if (!isPrepared)
        {
            BlockUnlessDeferred("DDAVersionCheckpointNotReady");
            CaptureDebugPanelSnapshot("OnCheckpointReached", "DDAVersionStateNotReady", "RealCheckpoint", "CheckpointRetry");
            DDALog.Detail($"DDAController: Real checkpoint DDA state hazir olmadigi icin atlandi. CP={DDAState.Level}");
            return;
        }

        // A welcome back ends with its level. It must be gone before RunForCheckpoint asks for the
        // effective difficulty, or the next level would inherit it.
        WelcomeBack.ClearWelcomeBackOverride();
        DDALog.Detail($"DDAController: Real checkpoint reached. CP={DDAState.Level}");
        RunForCheckpoint(DDAState.Level, RunForCheckpointType.RealCheckpoint);
        if (!wasPrepared)
            FinishInitialization();
    }

    void BlockUnlessDeferred(string reason)
    {
        // Waiting on level 1 is expected and does not fail the startup.
        if (!canStartBeforeChapter)
            SaveLoadController.Instance?.FailStartupPreparation(reason, recoveryNeeded: false);
    }

    void FinishInitialization()
    {
        isInitialized = true;
        DDAWelcomeBackController.UpdateLastActivityTimestamp();
        // Saved only if preparation or the element setup changed something. The flags are cleared
        // afterwards, so the next initialisation starts afresh.
        if (hasUnsavedPreparation)
            SaveLoadController.Instance?.SaveGameData();
        hasUnsavedPreparation = wasStateReplaced = false;
    }

    void RunForCheckpoint(int checkpointId, RunForCheckpointType type)
    {
        const string Source = nameof(RunForCheckpoint);
        var chapter = Resolver.GetChapterIndexByCheckpoint(checkpointId);
        DDALog.Detail($"DDAController: RunForCheckpoint basladi. Mode={ModeName}, CP={checkpointId}, Type={type}, "
            + $"ChapterIndex={chapter}, SavedChapterIndex={DDAState.Saved?.CurrentChapterIndex}");
        if (chapter < 0)
        {
            if (checkpointId != 1)
                DDALog.Detail($"DDAController: Checkpoint {checkpointId} için geçerli bir chapter bulunamadı, DDA atlanıyor.");
            // Dropped before the capture, so the snapshot shows no level instead of the previous
            // one.
            DropConfig();
            CaptureDebugPanelSnapshot(Source, "ChapterNotFound", $"{type}");
            return;
        }

        EnterLevel(checkpointId, chapter);
        ClearLevelEffects();
        var performance = GetChapterPerformance(chapter);
        // Registered before UpdateContext, which derives the context from this record. The session
        // number is -1 if none is stored.
        performance.RegisterSession(Preferences.GetInt(SessionCountKey, -1));
        UpdateContext(performance);
        // Only a real checkpoint moves the player to another chapter; starting or restarting a
        // level leaves the saved index alone. This happens before the difficulty is read, so a
        // change to it would already count for this level.
        if (type == RunForCheckpointType.RealCheckpoint && chapter != DDAState.Saved!.CurrentChapterIndex)
            EnterChapter(chapter);

        var difficulty = IsAdaptiveMode ? WelcomeBack.GetEffectiveDifficulty() : MEDIUM;
        if (!Macro.Supports(difficulty))
        {
            DDALog.Detail($"DDAController: Mevcut difficulty {difficulty} için genel macro ayarı bulunamadı, DDA atlanıyor.");
            // Unlike DropConfig, this keeps the level and chapter entered, so the snapshot still
            // names the level that was skipped.
            CurrentConfig = null;
            CaptureDebugPanelSnapshot(Source, "GeneralMacroNotFound", $"{type}");
            return;
        }

        baseDifficulty = difficulty;
        // The unshifted value stays in baseDifficulty, while the configuration is built for the
        // restored shift. Versions that only observe skip the restoring and stay at medium.
        RebuildConfig(IsAdaptiveMode ? RestoreShiftedDifficulty() : difficulty, Source);
        EvaluateMicroRules();
        CaptureDebugPanelSnapshot(Source, "ConfigApplied", $"{type}");
        DDALog.Detail($"DDAController: RunForCheckpoint uygulandi. CP={checkpointId}, ChapterIndex={chapter}, "
            + $"BaseDiff={baseDifficulty}, ActiveDiff={CurrentDifficulty}, ProgressInCPReal={progress.Percent:F2}");
    }

    void EnterLevel(int checkpointId, int chapter)
    {
        (currentCheckpointId, currentChapterIndex) = (checkpointId, chapter);
        // Kept to raise the event only when the type changes. Null and Normal count as different
        // here, although listeners receive Normal for both.
        var before = currentLevelType;
        currentLevelType = Resolver.GetCheckpointSettings(checkpointId)?.LevelDifficultyType;
        if (currentLevelType != before)
            OnCurrentLevelDifficultyTypeChanged?.Invoke(currentLevelType ?? DDA_LevelDifficultyType.Normal);
    }

    void UpdateContext(ChapterPerformance performance)
    {
        var before = context;
        context = DDAGameContext.Of(performance);
        if (context != before)
            DDALog.Detail($"DDAGameContextService: Context guncellendi. Once={before}, Simdi={context}, Degisen=[{context.ChangesSince(before)}]");
    }

    /// <summary>Logged once for a level. Level 1 is expected to have no chapter.</summary>
    void LogLevelDifficultyTypeLookupWarning(int checkpointId)
    {
        if (checkpointId == 1 || checkpointId == levelWithoutType)
            return;

        levelWithoutType = checkpointId;
        var reason = GlobalVariables.RemoteConfigRecord is null ? "RemoteConfigNotReady" : DDAResolver.Instance is null ? "ResolverNull" : "CheckpointNotFound";
        DDALog.Detail($"DDAController: CP={checkpointId} icin LevelDifficultyType cozumlenemedi. Reason={reason}, RuntimeFallback=Normal.");
    }

    /// <summary>
    /// Entering level -1 resets the shared fields in one place and tells listeners if the level
    /// type changes with it.
    /// </summary>
    void DropConfig()
    {
        (CurrentConfig, selectedSetting) = (null, null);
        EnterLevel(-1, -1);
    }
}

public enum RunForCheckpointType { Tutorial, Onboarding, RealCheckpoint }

/// <summary>The payload of <c>InitializeDDA</c>.</summary>
public readonly record struct DDAInitializationEventParameters(bool IsRestarted, bool IsCustomJump);
