/*
 * Takes a loaded save to the first screen. PrepareStartup settles the level first, because the
 * later steps read GlobalVariables.CurrentLevelData, then checks checkpoints, pays pending gold
 * and checks the difficulty data. Either check can stop the run through FailStartupPreparation,
 * and Begin is reached only if CompleteStartupPreparation succeeds. Begin then chooses between the
 * table and the home page.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The steps between loading the save and the first screen. A failed step blocks play and saving.</summary>
partial class LevelManager
{
    const int FirstStageWithHomePage = 2;

    public void PrepareStartup(SaveLoadController save)
    {
        PrepareLevel();
        save.PrepareRecoveryLevel();
        DecideAndSetSlowCoins();
        RecordHighestCoin();
        if (GlobalVariables.IsRestarted)
            RestartDataManipulation.ReturnToCheckpoint();

        // The result is kept so that the analytics call goes out whether or not the checkpoints
        // are ready.
        var hasCheckpoints = CheckPointBucketMigration.PrepareBeforeGameplay();
        DDAStartupMigrationAnalytics.SendCheckPointBucketIssue();
        if (!hasCheckpoints)
        {
            save.FailStartupPreparation("CheckPointBucketMigrationNotReady", recoveryNeeded: false);
            return;
        }

        CheckAndPayBorrowedMoney(useStartupSave: true);
        // Read after a possible return to the checkpoint and after the payout, so the manager
        // starts from the amount those steps left.
        MoneyManager.Instance?.SetMoneyAmount(GlobalVariables.CurrentLevelData.CurrentMoneyAmount);

        // The check does work of its own: with version 0 it may reset the difficulty data and
        // commit the save.
        if (DifficultyFault(save) is { } fault)
            save.FailStartupPreparation(fault, recoveryNeeded: false);
        else if (save.CompleteStartupPreparation())
            Begin();
    }

    /// <summary>How fast coins fly on this level.</summary>
    public void DecideAndSetSlowCoins()
    {
        // All three settings are written in both cases, so nothing lingers from a slower level.
        var isSlow = GlobalVariables.CurrentLevelData.GetSlowCoins();
        GlobalVariables.VudoTransitionSpeed = isSlow ? VudoTransitionSpeedType.Slow : VudoTransitionSpeedType.Normal;
        GlobalVariables.VudoTransitionDelay = isSlow ? 5 : 1;
        GlobalVariables.VudoTransitionHeight = isSlow ? 1.5f : 1;
    }

    /// <summary>Pays pending gold without a panel.</summary>
    /// <param name="useStartupSave">The save is still being prepared.</param>
    public void CheckAndPayBorrowedMoney(bool useStartupSave)
    {
        if (!PendingRewards.PayAll())
            return;

        if (useStartupSave)
        {
            // No balance refresh here, as Begin does that once preparation is complete.
            SaveLoadController.Instance?.SaveGameDataForStartup();
            return;
        }

        SaveLoadController.Instance?.SaveGameData();
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
    }

    /// <summary>Loads the saved level, or creates the first one with the starting gold.</summary>
    static void PrepareLevel()
    {
        // Cleared first, so that no earlier level stays in place if loading throws.
        GlobalVariables.CurrentLevelData = null!;
        if (GlobalVariables.GameData.Player.GetCurrentLevelValuesVirtual() is { } saved)
        {
            GlobalVariables.CurrentLevelData = CheckRemoteLevelData.GetLevelData(saved.CurrentTableIndex);
            return;
        }

        var level = GlobalVariables.CurrentLevelData = CheckRemoteLevelData.GetLevelData(1);
        InGameElementStage.MarkCurrentLevelForDDASetup();
        // An amount other than zero is kept. The economy controller decides the starting gold, and
        // the level's own figure serves when there is none.
        if (level.CurrentMoneyAmount == 0)
            level.CurrentMoneyAmount = MainEconomyController.Instance?.GetStartMoneyAmount() ?? level.GetStartMoneyAmount();
    }

    static void RecordHighestCoin()
    {
        var highest = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber;
        // With a record of 9, a 7 changes nothing and a 10 replaces it.
        if (highest >= Preferences.GetInt(LevelValuesVirtual.MaxReachedVudoNumberKey))
            Preferences.SetInt(LevelValuesVirtual.MaxReachedVudoNumberKey, highest);
    }

    /// <summary>New players and those who quit inside a level go straight to the table; others start on the home page.</summary>
    void Begin()
    {
        EventManager.Instance?.RefreshVudoBalanceForVrel();
        EventManager.Instance?.RefreshBoosterBalancesForVrel();
        // A restart comes before the home page rules and goes straight back to the table.
        if (GlobalVariables.IsRestarted)
        {
            LoadLevel();
            StartSequence(RaiseRestartedIntoLevelRoutine());
            return;
        }

        var isNew = GetSetPlayerDataValues.GetCheckPointRealStage() < FirstStageWithHomePage;
        var resumes = isNew || Preferences.GetFlag(GlobalVariables.QuitFromInGameKey);
        // Level 1 resumes by itself, level 2 only with the quit flag set. Without a gate, or when
        // the gate has to wait, even these players get the main menu.
        if (resumes && NoInternetBlockingController.Instance is { } gate && !gate.ShouldWaitForPlayOnLaunch(Runtime.Current.Host.HasNetwork))
            gate.RequestAutomaticResume(this, LoadLevel);
        else
            GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);
    }

    static IEnumerator<Wait> RaiseRestartedIntoLevelRoutine()
    {
        // Lets LoadLevel start its table sequence a frame before listeners hear of the restart.
        yield return Wait.NextFrame;
        EventTypes.RESTARTED_INTO_LEVEL.Raise();
    }
}
