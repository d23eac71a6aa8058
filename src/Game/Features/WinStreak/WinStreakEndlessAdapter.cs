using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's gate to the rest of the game: it decides whether the streak runs, and passes on wins and fails.</summary>
public sealed partial class WinStreakEndlessAdapter : Component
{
    public const string winStreakOfferKey = "WinStreakEndless_Offered";

    const float ButtonEventDelaySeconds = 0.1f;

    bool isForcedSession;

    public static WinStreakEndlessAdapter? Instance => The<WinStreakEndlessAdapter>();

    /// <summary>True once the offer has shown in this cycle.</summary>
    public static bool IsOffered
    {
        get => Preferences.GetInt(winStreakOfferKey) == 1;
        set => Preferences.SetFlag(winStreakOfferKey, value);
    }

    /// <summary>The time is over and the cycle waits for the player to close it.</summary>
    public static bool IsFinishedWaiting => WinStreakManager.WinStreakShowFinishedState && Save.IsWinStreakFinishedWaiting();

    public static bool IsSystemActive => Config is { WinstreakSystemActive: true };

    /// <summary>The player has been offered the running cycle and has entered it.</summary>
    public bool HasJoined => IsOffered && Save.GetFirstEnter() == 1;

    public bool IsUnlocked => GetLevelIndex() >= Config.WinStreakOfferLevelIndex;

    /// <summary>The climb that a level won now counts for; null for none.</summary>
    public string? ActiveRun =>
        WinStreakIsActiveForLevelComplete() ? Save.GetWinStreakDurationTime().Ticks.ToString(CultureInfo.InvariantCulture) : null;

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;
    static SaveLoadController Save => SaveLoadController.Instance!;
    static WinStreakManager Manager => WinStreakManager.Instance!;
    static WinStreakTimeController Timer => WinStreakTimeController.Instance!;
    static DateTime Now => CloudEventClock.Now;
    static bool IsCycleCompleted => Save.GetLastCompletedCycleStartDate() == Timer.GetCurrentCycleStartDate();

    /// <summary>The level that the player sees.</summary>
    public int GetLevelIndex() => GetSetPlayerDataValues.GetCheckPointRealStage();

    public int GetWinCount() => Save.GetWinCount();

    /// <summary>No pause is longer, so a start that lies further ahead was stored while the clock was ahead, or before a flight west.</summary>
    static bool IsPausing => Save.GetWinStreakNextStartTime() - Now is var left && left > TimeSpan.Zero && left <= WinStreakManager.PauseAfterReset;

    /// <param name="controlForFail">Lets a fail count even before the calendar's cycle has begun.</param>
    public bool WinStreakIsActive(bool controlForFail)
    {
        if (!IsSystemActive)
            return false;

        if (IsFinishedWaiting)
            return !controlForFail;

        if (!IsWithinCycle(ignoresStart: controlForFail))
            return false;

        if (Save.GetWinStreakNextStartTime() > Save.GetWinStreakDurationTime())
            Save.SetWinStreakNextStartTime(Now);

        return HasStartedForPlayer();
    }

    /// <summary>True if a level completed now counts as a win.</summary>
    public bool WinStreakIsActiveForLevelComplete() =>
        IsSystemActive && !IsFinishedWaiting && HasJoined && IsWithinCycle(ignoresStart: false) && HasStartedForPlayer();

    /// <summary>True if the reward panel shows the streak, or the player is warned of losing it.</summary>
    public bool CanShowWinstreakForLevelEnd()
    {
        if (!WinStreakIsActiveForLevelComplete())
            return false;

        return GameStateManager.Instance?.GetCurrentGameState() switch
        {
            GameStates.LEVEL_COMPLETE => true,
            GameStates.LEVEL_FAIL when Manager.IsLastFailProtected => false,
            GameStates.LEVEL_FAIL when Manager.WasProgressLostInLastFail => true,
            _ => GetWinCount() > Save.GetLastCheckpoint(),
        };
    }

    /// <summary>Also ends a forced session whose time is over.</summary>
    public bool IsForcedWinStreakSessionActive() => isForcedSession = isForcedSession && Now < Save.GetWinStreakDurationTime();

    public void OnLevelComplete(LevelUpEParams level)
    {
        if (IsSystemActive && level.IsRealCheckPoint)
            OfferWinstreak();
    }

    /// <summary>The player has quit or restarted a level.</summary>
    public void OnLevelFailed()
    {
        if (IsFinishedWaiting || !HasJoined || !WinStreakIsActive(controlForFail: true))
            return;

        Manager.OnLevelFailed();
        CheckMainMenuButton();
    }

    public void CheckMainMenuButton()
    {
        Manager.ActivationMainMenuButton();
        Tweens.Later(this, ButtonEventDelaySeconds, static () => EventTypes.SetWinstreakButtons.Raise());
    }

    protected override void WhenActive() => this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelComplete);

    bool IsWithinCycle(bool ignoresStart) =>
        Now < Save.GetWinStreakDurationTime() && !IsCycleCompleted
        && (ignoresStart || IsForcedWinStreakSessionActive() || Now >= Timer.GetCurrentCycleStartDate());

    bool HasStartedForPlayer() => !IsPausing && (IsForcedWinStreakSessionActive() || IsUnlocked);
}
