using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>How a race popup was last opened.</summary>
public enum RacePopupOpenSource { AutoOffer, ManualMenuClick, FlowContinuation }

/// <summary>
/// Binds one race's engine to the game: won levels are points, the calendar and the setup decide when it runs, and the bots run on while
/// the game is closed. Screens ask it for everything; its economy pays.
/// </summary>
public abstract partial class RaceManagerBase : Component
{
    const double BackgroundEngineTickInterval = 1;
    const double WatchedSimulatorTickInterval = 1;
    const double BackgroundSimulatorTickInterval = 30;

    /// <summary>Two frames further apart mean that the machine was asleep.</summary>
    const double LongestFrameSeconds = 10;

    bool isPaused;
    DateTime lastFrame;
    double nextEngineTick;
    double nextSimulatorTick;

    /// <summary>After every move of the bots.</summary>
    public event Action? OnBotSimulationTicked;

    /// <inheritdoc cref="RaceEngine.OnTimerTick"/>
    public event Action<TimeSpan>? OnTimerTick;

    /// <inheritdoc cref="RaceEngine.OnStateChanged"/>
    public event Action<RaceEngineState, RaceEngineState>? OnStateChanged;

    public event Action? OnCooldownComplete;
    public event Action<ProgressInfo>? OnProgressUpdated;
    public event Action<RaceStartInfo>? OnRaceStartedEvent;

    /// <summary>The race's home button must check whether it shows.</summary>
    public event Action? OnRaceButtonInitialize;

    /// <summary>The start of the race's stored keys, such as "space_race_".</summary>
    public abstract string PrefKeyPrefix { get; }

    public string RaceId => PrefKeyPrefix.TrimEnd('_');

    public abstract LiveOpKey CalendarKey { get; }

    public abstract RaceTelemetryTheme Theme { get; }

    public abstract string DisplayName { get; }

    /// <summary>A run lasts until the end of the calendar cycle.</summary>
    public virtual bool IsCalendarDurationDriven => false;

    /// <summary>While a race screen watches, the bots move every second.</summary>
    public virtual bool UpdateRacersOnTick => false;

    /// <summary>A lost level resets the player's score.</summary>
    public virtual bool IsStreakModeActive => false;

    public RaceRepository Repository => field ??= new RaceRepository(PrefKeyPrefix);

    public RaceBotSimulator BotSimulator => field ??= new RaceBotSimulator(this);

    public RaceEconomy Economy => field ??= new RaceEconomy(this);

    /// <summary>Null until the save is ready.</summary>
    public RaceEngine? Engine { get; private set; }

    /// <summary>A race screen is open.</summary>
    public bool IsActivelyObserved { get; private set; }

    public RacePopupOpenSource PopupOpenSource { get; set; }

    /// <summary>Levels won in the whole game.</summary>
    public static float CurrentCheckpointLevel => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>The level at which the current stage began.</summary>
    public float StartScore
    {
        get => Repository.StartScore is >= 0 and var stored ? stored : CurrentCheckpointLevel - (Engine?.GetPlayer()?.score ?? 0);
        private set => Repository.StartScore = value;
    }

    /// <summary>The level at which the stage's target is reached.</summary>
    public float TargetScore
    {
        get => Repository.TargetScore is >= 0 and var stored ? stored : StartScore + (Engine?.CurrentStageTarget ?? 0);
        private set => Repository.TargetScore = value;
    }

    /// <summary>The number of runs started, which is also the number of the current one.</summary>
    public int RacePlayCount => Repository.PlayCount;

    /// <summary>The player's rank as last shown.</summary>
    public int LastOrder { get => Repository.LastOrder; set => Repository.LastOrder = value; }

    public bool RewardCanBeClaimable { get => Repository.RewardCanBeClaimable; set => Repository.RewardCanBeClaimable = value; }

    public bool InfoButtonTutorialShowed { get => Repository.InfoButtonTutorialShowed; set => Repository.InfoButtonTutorialShowed = value; }

    /// <summary>Called by an open race screen, so that the race ticks every frame.</summary>
    public void SetActivelyObserved(bool active)
    {
        if (active == IsActivelyObserved)
            return;

        IsActivelyObserved = active;
        nextEngineTick = 0;
    }

    /// <summary>Moves the bots now, if a stage runs.</summary>
    public void ForceSimulatorTick()
    {
        if (Engine is { CurrentState: RaceEngineState.Active })
            TickSimulator();
    }

    public void InitializeRaceButton() => OnRaceButtonInitialize?.Invoke();

    /// <summary>In the installer.</summary>
    public void CountWonLevels() => WonLevels.CountFor(
        CalendarKey, () => Engine is { CurrentState: RaceEngineState.Active } ? $"{GetCurrentRunId()}:{Engine.CurrentStageIndex}" : null, CountWonLevel);

    protected override void WhenStarted() => StartSequence(InitializeWhenReady());

    protected override void WhenActive() =>
        this.Listen([EventTypes.LEVEL_FAIL_HARD, EventTypes.ExitLevelButtonClicked, EventTypes.RESTART], OnLevelFail);

    protected override void EachFrame()
    {
        lastFrame = Time.UtcNow;
        if (Engine is null || isPaused)
            return;

        FollowClock();
        if (IsActivelyObserved || Time.Unscaled >= nextEngineTick)
        {
            nextEngineTick = Time.Unscaled + (IsActivelyObserved ? 0 : BackgroundEngineTickInterval);
            Engine.Tick();
        }

        if (Time.Now >= nextSimulatorTick)
            ForceSimulatorTick();
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused == isPaused)
            return;

        if (paused)
        {
            // After the machine's sleep, the pause comes only now. The bots then catch up as after any other.
            if ((Time.UtcNow - lastFrame).TotalSeconds < LongestFrameSeconds)
                ForceSimulatorTick();

            SaveRun();
        }

        isPaused = paused;
        if (!paused)
            CatchUpAfterPause();
    }

    protected override void WhenFocused(bool focused)
    {
        if (!focused)
            SaveRun();
    }

    protected override void WhenQuitting()
    {
        ForceSimulatorTick();
        SaveRun();
    }

    IEnumerator<Wait> InitializeWhenReady()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady);

        InitializeEngine();
        CheckCalendarCycleTransition();
        TryUpdateConfiguration();
        SyncPlayerProgress();
    }

    /// <summary>One won level is one point.</summary>
    void CountWonLevel()
    {
        Engine!.AddPlayerScore(1);
        Repository.Save();
        SendProgressStepTelemetry();
    }

    void OnLevelFail()
    {
        if (Engine is not { CurrentState: RaceEngineState.Active } || !IsStreakModeActive)
            return;

        Engine.ResetPlayerScore();
        BeginScoreHere();
        Repository.Save();
        CustomLogger.Log($"[{GetType().Name}] OnLevelFail: Streak reset to 0. New StartScore={StartScore}", CustomLogger.Color.Yellow);
    }

    void TickSimulator()
    {
        if (isPaused)
            return;

        FollowClock();
        nextSimulatorTick = Time.Now
            + (IsActivelyObserved && UpdateRacersOnTick ? WatchedSimulatorTickInterval : BackgroundSimulatorTickInterval);
        BotSimulator.TickSimulator();
        OnBotSimulationTicked?.Invoke();
    }

    void SaveRun()
    {
        Engine?.SaveState();
        Repository.Save();
    }

    void CatchUpAfterPause()
    {
        FollowClock();
        if (Engine is not { SaveData: { state: RaceEngineState.Active } run, ActiveConfig: { } config })
            return;

        CatchUpOffline(run, config);
        RacePersistence.Save(run);
        BotSimulator.ResetTimers();
        ForceSimulatorTick();

        // Adding nothing makes the engine rank the racers and report their progress.
        if (Engine.CurrentState == RaceEngineState.Active && run.participants.Find(static racer => !racer.isPlayer) is { } bot)
            Engine.AddOpponentScore(bot.id, 0);

        Engine.CheckEventStatus();
        Repository.Save();
    }

    /// <summary>The points from here on count for the current stage.</summary>
    void BeginScoreHere()
    {
        StartScore = CurrentCheckpointLevel;
        TargetScore = StartScore + GetCurrentStageTargetGoal();
    }
}
