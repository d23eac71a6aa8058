namespace Quenmarsh.Vellacor.Endless;

/// <summary>The steps between a loaded save and the first screen. One that fails blocks play, and nothing is saved.</summary>
partial class LevelManager
{
    const string MaxReachedVudoNumberKey = "MaxReachedVudoNumber";

    public void PrepareStartup(SaveLoadController save)
    {
        PrepareLevel();
        save.PrepareRecoveryLevel();
        DecideAndSetSlowCoins();
        RememberHighestCoin();
        CheckAndPayBorrowedMoney(useStartupSave: true);
        MoneyManager.Instance?.SetMoneyAmount(GlobalVariables.CurrentLevelData.CurrentMoneyAmount);

        if (DifficultyFault(save) is { } fault)
            save.FailStartupPreparation(fault, recoveryNeeded: false);
        else if (save.CompleteStartupPreparation())
            ShowFirstScreen();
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
        if (GlobalVariables.CurrentLevelData is not { BorrowedMoneyFromUser: > 0 } level)
            return;

        level.CurrentMoneyAmount += level.BorrowedMoneyFromUser;
        level.BorrowedMoneyFromUser = 0;
        MoneyManager.Instance?.SetMoneyAmount(level.CurrentMoneyAmount);
        if (useStartupSave)
            SaveLoadController.Instance?.SaveGameDataForStartup();
        else
            SaveLoadController.Instance?.SaveGameData();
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
        if (highest >= Preferences.GetInt(MaxReachedVudoNumberKey))
            Preferences.SetInt(MaxReachedVudoNumberKey, highest);
    }

    /// <summary>Why the difficulty engine isn't ready; null when it is, or when it is off and its memory says so.</summary>
    static string? DifficultyFault(SaveLoadController save) => GlobalVariables.RemoteConfigRecord switch
    {
        null or { DDAVersion: < 0 } => "ActiveDDAVersionInvalid",
        { DDAVersion: 0 } => PrepareDisabledDDAStateBeforeGameplay(save) ? null : "DisabledDDAStateNotReady",

        // There is no difficulty engine yet that could get ready.
        _ => "DDAVersionStateNotReady",
    };

    static bool PrepareDisabledDDAStateBeforeGameplay(SaveLoadController save)
    {
        var root = GlobalVariables.GameData;
        if (root.DDAData?.IsCleanDisabledState() == true)
            return true;

        root.DDAData = new DDASaveData { LastAppliedDDAVersion = 0 };
        var commit = save.CommitMigration();
        if (commit.FileError is { } error)
            Log.Error("The difficulty engine's old memory could not be cleared on the disk", error);

        // What isn't on the disk yet goes there with the next save.
        return !commit.FileCommitUncertain && (save.CanPrepareStartup || save.IsReady);
    }

    /// <summary>There is no home page yet, so everybody goes straight to the table.</summary>
    void ShowFirstScreen()
    {
        var isRestarted = GlobalVariables.IsRestarted;
        LoadLevel();
        if (isRestarted)
            StartSequence(RaiseRestartedIntoLevelRoutine());
    }

    static IEnumerator<Wait> RaiseRestartedIntoLevelRoutine()
    {
        yield return Wait.NextFrame;
        GameEventManager.Instance?.Raise(null, EventTypes.RESTARTED_INTO_LEVEL);
    }
}
