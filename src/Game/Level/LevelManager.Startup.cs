using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The steps between a loaded save and the first screen. One that fails blocks play, and nothing is saved.</summary>
partial class LevelManager
{
    const int FirstStageWithHomePage = 2;

    public void PrepareStartup(SaveLoadController save)
    {
        PrepareLevel();
        save.PrepareRecoveryLevel();
        DecideAndSetSlowCoins();
        RememberHighestCoin();
        if (GlobalVariables.IsRestarted)
            RestartDataManipulation.ReturnToCheckpoint();

        var hasCheckpoints = CheckPointBucketMigration.PrepareBeforeGameplay();
        DDAStartupMigrationAnalytics.SendCheckPointBucketIssue();
        if (!hasCheckpoints)
        {
            save.FailStartupPreparation("CheckPointBucketMigrationNotReady", recoveryNeeded: false);
            return;
        }

        CheckAndPayBorrowedMoney(useStartupSave: true);
        MoneyManager.Instance?.SetMoneyAmount(GlobalVariables.CurrentLevelData.CurrentMoneyAmount);

        if (DifficultyFault(save) is { } fault)
            save.FailStartupPreparation(fault, recoveryNeeded: false);
        else if (save.CompleteStartupPreparation())
            Begin();
    }

    /// <summary>How fast coins fly on this level.</summary>
    public void DecideAndSetSlowCoins()
    {
        var isSlow = GlobalVariables.CurrentLevelData.GetSlowCoins();
        GlobalVariables.VudoTransitionSpeed = isSlow ? VudoTransitionSpeedType.Slow : VudoTransitionSpeedType.Normal;
        GlobalVariables.VudoTransitionDelay = isSlow ? 5 : 1;
        GlobalVariables.VudoTransitionHeight = isSlow ? 1.5f : 1;
    }

    /// <summary>Pays coins that were promised and saved, but not yet given.</summary>
    /// <param name="useStartupSave">The save is still being prepared.</param>
    public void CheckAndPayBorrowedMoney(bool useStartupSave)
    {
        if (!PendingRewards.PayAll())
            return;

        if (useStartupSave)
        {
            SaveLoadController.Instance?.SaveGameDataForStartup();
            return;
        }

        SaveLoadController.Instance?.SaveGameData();
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
    }

    /// <summary>The saved level, or the first one with the coins that a new player starts with.</summary>
    static void PrepareLevel()
    {
        GlobalVariables.CurrentLevelData = null!;
        if (GlobalVariables.GameData.Player.GetCurrentLevelValuesVirtual() is { } saved)
        {
            GlobalVariables.CurrentLevelData = CheckRemoteLevelData.GetLevelData(saved.CurrentTableIndex);
            return;
        }

        var level = GlobalVariables.CurrentLevelData = CheckRemoteLevelData.GetLevelData(1);
        if (level.CurrentMoneyAmount == 0)
            level.CurrentMoneyAmount = MainEconomyController.Instance?.GetStartMoneyAmount() ?? level.GetStartMoneyAmount();
    }

    static void RememberHighestCoin()
    {
        var highest = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber;
        if (highest >= Preferences.GetInt(LevelValuesVirtual.MaxReachedVudoNumberKey))
            Preferences.SetInt(LevelValuesVirtual.MaxReachedVudoNumberKey, highest);
    }

    /// <summary>New players and those who left from inside a level go straight to the table, all others come home first.</summary>
    void Begin()
    {
        EventManager.Instance?.RefreshVudoBalanceForVrel();
        EventManager.Instance?.RefreshBoosterBalancesForVrel();
        if (GlobalVariables.IsRestarted)
        {
            LoadLevel();
            StartSequence(RaiseRestartedIntoLevelRoutine());
            return;
        }

        var isNew = GetSetPlayerDataValues.GetCheckPointRealStage() < FirstStageWithHomePage;
        if (isNew || Preferences.GetFlag(GlobalVariables.QuitFromInGameKey))
            LoadLevel();
        else
            GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);
    }

    static IEnumerator<Wait> RaiseRestartedIntoLevelRoutine()
    {
        yield return Wait.NextFrame;
        EventTypes.RESTARTED_INTO_LEVEL.Raise();
    }
}
