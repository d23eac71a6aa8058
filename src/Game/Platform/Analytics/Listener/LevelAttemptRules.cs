using Quenmarsh.Vellacor.Core;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The game rules that follow the end of an attempt. The analytics listener applies them after its report, which needs the old
/// values, and whether or not that report succeeded.
/// </summary>
public static class LevelAttemptRules
{
    /// <summary>True once the start of the current attempt has been reported. Stored, so that a crash doesn't repeat the report.</summary>
    public static bool IsStartReported
    {
        get => GameManager.Instance?.GetMissionStartedOnceForThisCheckpoint() == true;
        set => GameManager.Instance?.SetHasMissionStartedOnceForThisCheckpoint(value);
    }

    public static void CompleteLevel()
    {
        if (GetAttemptId(LevelAttemptTypes.level_up) == 1)
            GlobalVariables.GameData.FirstTryWinsCount++;

        ResetAttempt(LevelAttemptTypes.level_up);
        EventTypes.AttemptChanged.Raise(true);
        IsStartReported = false;
        ResetLevelCounters();
    }

    /// <summary>Leaving through the settings costs an attempt here; after a failed level the restart controller counts it.</summary>
    public static void LeaveLevel(RestartLocation location)
    {
        if (location == RestartLocation.Settings)
        {
            IncreaseAttempt(LevelAttemptTypes.level_up);
            EventTypes.AttemptChanged.Raise(false);
        }

        EndAttempt();
    }

    public static void EndAttempt()
    {
        IsStartReported = false;
        DDAController.Instance?.ClearLevelEffects();
    }

    /// <summary>Zeroes everything that is counted per level, including the rising play-on price.</summary>
    public static void ResetLevelCounters()
    {
        SetComboCount(0);
        SetExtraVudoCount(0);
        SetNoMoreMovesCount(0);
        SetVudoMovedCount(0);
        SetVudoWrongMoved(0);
        SetShuffleUsedCountInCheckpoint(0);
        SetHammerUsedCountInCheckpoint(0);
        SetFreeMoveUsedCountInCheckpoint(0);
        SetRentUsedCountInCheckpoint(0);
        SetReviveUsedCountInCheckpoint(0);
        SetPlayOnUsedCountInCheckpoint(0);
        SetSpentMoneyInCheckpoint(0);
        SetEarnedMoneyInCheckpoint(0);
        SetPlayOnUsedCountWithMoneyInCheckpoint(0);
        SetPlayOnIncreasePriceCountInCP(0);
        SetLastCheckpointPlayedCount(0);
        SetRestartInCheckpoint(0);
        DDAController.Instance?.ClearLevelEffects();
    }
}
