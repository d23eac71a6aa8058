/*
 * Takes one attempt at a challenge level from opening to closing. PlayChallengeLevel selects the
 * level, and PlayLevel resets the attempt, builds table, screens, targets and limits, and leaves
 * Initialize to place the coins over several frames. RestartLevel tears the table down and calls
 * PlayLevel again, while TryCloseLevel checks the request and hands over to Close. Work that
 * outlasts a frame compares ChallengeSessionVersion, which rises with each opened attempt, to
 * notice that it is late.
 */
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opening, restarting and closing a level.</summary>
partial class ChallengeModeGamePlayManager
{
    bool isClosingLevel;

    public void PlayChallengeLevel(ChallengeLevelTablePropertiesScriptable? level)
    {
        if (!ChallengeSaveLoadController.HasUsableData || level is null)
            return;

        ChallengeModeManager.Instance?.EnsureLevelInfos();
        // The level must be current before PlayLevel runs, because CurrentRecord is looked up by
        // the order index that is set here.
        SetCurrentChallengeLevel(level);
        PlayLevel(level);
    }

    /// <summary>Starts a new attempt at the current level.</summary>
    public void PlayLevel(ChallengeLevelTablePropertiesScriptable level)
    {
        // The event gets the count from before this attempt, while the record already includes it.
        // On a first attempt the opened event carries 0, and the initialized event later carries
        // 1.
        var playedBefore = CurrentRecord is { } record ? record.PlayedCount++ : 0;
        CHALLENGE_LEVEL_OPENED.Raise(new ChallengeLevelOpenedEventParameters(lastCLevelLevelOrderID, playedBefore, level.LevelHardness));
        // Entering Opened raises ChallengeSessionVersion, so this must come before Initialize
        // reads it. Coroutines of an earlier attempt then see another version and stop.
        SetChallengeLevelState(ChallengeLevelStates.Opened);
        (isWon, isTargetSent, isTableCleared) = (false, false, false);
        clearingSlots.Clear();

        var table = SpawnTable(level);
        ShowScreens(level);
        SetUpTargets(level);
        SetRewardMoneyAmount(level.MoneyRewardAmount);
        // Follows ShowScreens because the move and timer controllers write their values through
        // ChallengeModeUI.Shown and skip the text when that is null.
        SetUpLimits(level);
        table.Run(Initialize(level, table));
    }

    public void RestartLevel()
    {
        // A level that is won but still playing its last animation can't be restarted, as its win
        // is already recorded. A failed level can.
        if (currentChallengeLevel is not { } level || isClosingLevel || isWon || challengeLevelState == ChallengeLevelStates.Complete)
            return;

        // Held coins are put back and the limits stopped while the table that they belong to still
        // exists.
        StopPlay();
        HideScreens();
        TableManager.Instance?.DestroyChallengeLevelTable();
        CHALLENGE_LEVEL_RESTARTED.Raise(new ChallengeLevelRestartEventParameters(lastCLevelLevelOrderID));
        PlayLevel(level);
    }

    public bool CloseLevel(ChallengeLevelCloseType closeType) => TryCloseLevel(closeType, ChallengeSessionVersion);

    /// <summary>False, and nothing happens, if the session is another one or the state doesn't fit the close type.</summary>
    /// <param name="onAccepted">Runs before the table is removed.</param>
    public bool TryCloseLevel(ChallengeLevelCloseType closeType, int expectedSessionVersion, Action? onAccepted = null)
    {
        if (expectedSessionVersion != ChallengeSessionVersion || isClosingLevel || currentChallengeLevel is null || !StateAllows(closeType))
            return false;

        // Blocks a second close or a restart from inside this one. If onAccepted or a listener
        // changes the game state, OnGameStateChanged calls CloseLevel again, and that call returns
        // false. The finally block lifts the block even when a callback throws.
        isClosingLevel = true;
        try
        {
            onAccepted?.Invoke();
            Close(closeType);
            return true;
        }
        finally
        {
            isClosingLevel = false;
        }
    }

    static SlotController SpawnTable(ChallengeLevelTablePropertiesScriptable level)
    {
        var tables = TableManager.Instance!;
        tables.DestroyChallengeLevelTable();
        var table = tables.SpawnChallengeLevel(level);
        ThemeManager.Instance?.ChangeTheme(level.LevelThemeValue);
        // From here on Slots returns this table. Initialize compares the two, so a table that
        // isn't registered would count as outdated and never start.
        tables.SetChallengeLevelTable(table);
        SetSlotValuesForTableCreate.SetSlotValuesForChallengeLevel(level, table.slotController);
        return table.slotController;
    }

    static void SetUpTargets(ChallengeLevelTablePropertiesScriptable level)
    {
        if (TargetController.Instance is not { } targets)
            return;

        // Called for levels without a target too, so that the target display is told to be off
        // before the method returns.
        targets.CheckAndSetCurrentTargetUISystem(level.TargetFeatureActive);
        if (!level.TargetFeatureActive)
            return;

        var system = new TargetSystem();
        level.TargetList.ForEach(target => system.AddTarget(target.targetNumberValue));
        targets.SetAttachedChallengeLevelTargetSystem(system);
        targets.GetAttachedChallengeTargetUISystem()?.SetTargetValues(calledFromLoad: true, delayTime: 0);
    }

    void SetUpLimits(ChallengeLevelTablePropertiesScriptable level)
    {
        ActivateLimits(true);
        if (level.MovementCounter)
            ChallengeModeMoveController.Instance?.SetMoveLeft(level.MoveLeft);

        if (!level.TimeCounter)
            return;

        // The maximum goes first, because SetTimerLeftValue divides by it for the slider: 90 of 90
        // seconds gives a fill of 1. It also resets the shown second, so the text is written even
        // if the last attempt showed the same number.
        ChallengeModeTimerController.Instance?.SetMaxTimer(level.TimeLeft);
        ChallengeModeTimerController.Instance?.SetTimerLeftValue(level.TimeLeft);
        ShowTimeLimit(level.TimeLeft);
    }

    /// <summary>A timed level stays initialised until the player starts the clock.</summary>
    IEnumerator<Wait> Initialize(ChallengeLevelTablePropertiesScriptable level, SlotController table)
    {
        var session = ChallengeSessionVersion;
        var isPlaced = false;
        yield return table.Run(SpawnPlacedCoinsOnTable.COR_SpawnChallengeModeCoins(level, table, IsCurrent, () => isPlaced = true));
        // The coroutine may end without placing the coins, or the attempt may have been replaced
        // meanwhile. In either case the state belongs to someone else or isn't ready, and is left
        // alone.
        if (!isPlaced || !IsCurrent() || challengeLevelState != ChallengeLevelStates.Opened)
            yield break;

        SetChallengeLevelState(ChallengeLevelStates.Initialized);
        CHALLENGE_LEVEL_INITIALIZED.Raise(
            new ChallengeLevelInitializedEventParameters(lastCLevelLevelOrderID, CurrentRecord?.PlayedCount ?? 0, level.TimeCounter, level.MovementCounter));
        // Asked again because a listener of the initialized event may have closed or restarted the
        // level.
        if (IsCurrent() && !level.TimeCounter)
            SetStateToPlaying();

        bool IsCurrent() => session == ChallengeSessionVersion && !isClosingLevel && Slots == table;
    }

    /// <summary>
    /// A playing level can't be quit directly: it has to be paused or failed first. The default
    /// case, used when the game state changes, accepts any state but Closed.
    /// </summary>
    bool StateAllows(ChallengeLevelCloseType closeType) => closeType switch
    {
        ChallengeLevelCloseType.Complete => challengeLevelState == ChallengeLevelStates.Complete,
        ChallengeLevelCloseType.Quit => challengeLevelState is ChallengeLevelStates.Paused or ChallengeLevelStates.Fail,
        ChallengeLevelCloseType.Fail => challengeLevelState == ChallengeLevelStates.Fail,
        _ => challengeLevelState != ChallengeLevelStates.Closed,
    };

    void Close(ChallengeLevelCloseType closeType)
    {
        // Kept to notice a listener that opens a level during the closed event. Another level
        // differs in the reference, and the same level reopened differs in the state. The screens
        // and the current level then belong to the new attempt and must stay.
        var level = currentChallengeLevel;
        StopPlay();
        TableManager.Instance?.DestroyChallengeLevelTable();
        ThemeManager.Instance?.ChangeTheme(ThemeManager.NumberFor(GlobalVariables.CurrentLevelData));
        RestoreLevelScreen();
        SetChallengeLevelState(ChallengeLevelStates.Closed);
        CHALLENGE_LEVEL_CLOSED.Raise(new ChallengeLevelCloseEventParameters(lastCLevelLevelOrderID, closeType));

        // A listener may have opened the next level.
        if (currentChallengeLevel != level || challengeLevelState != ChallengeLevelStates.Closed)
            return;

        HideScreens();
        SetCurrentChallengeLevel(null);
    }
}
