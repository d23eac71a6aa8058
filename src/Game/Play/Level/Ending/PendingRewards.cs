namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Gold that is earned but not yet claimed on a panel. It is kept in the save, so a player who quits first is paid at the next start.
/// Each pending reward is paid from its own share.
/// </summary>
public static class PendingRewards
{
    public const string PurchaseName = "check_point";

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static GameData Save => GlobalVariables.GameData;

    public static void AddPending(float coins) => Level.BorrowedMoneyFromUser += coins;

    public static void AddPendingForPiggyBank(int coins) => Save.PiggyBankBorrowedMoney += coins;

    /// <summary>Pays a pending reward, at most the amount still pending.</summary>
    /// <param name="multiplier">Multiplies the amount paid.</param>
    /// <param name="credit">Adds the gold to the balance in place of the wallet's usual change.</param>
    /// <returns>What was paid.</returns>
    public static float Pay(float pending, int multiplier = 1, Action<float>? credit = null)
    {
        var due = Math.Min(pending, Level.BorrowedMoneyFromUser);
        if (due <= 0 || MoneyManager.Instance is not { } wallet)
            return 0;

        Level.BorrowedMoneyFromUser -= due;
        if (credit is null)
            wallet.ChangeMoneyAmount(due * multiplier, countsForMissions: false);
        else
            credit(due * multiplier);

        MissionHandler.Instance?.CountLevelGold((int)(due * multiplier));

        return due * multiplier;
    }

    /// <summary>Pays a pending share into the piggy bank, at most the amount still pending.</summary>
    public static void PayIntoPiggyBank(int pending, int multiplier = 1)
    {
        var due = Math.Min(pending, Save.PiggyBankBorrowedMoney);
        Save.PiggyBankBorrowedMoney -= due;

        // Limited to the piggy bank's free capacity.
        var room = GlobalVariables.RemoteConfigRecord.PiggyBankMoneyLimit - Save.PiggyBankMoneyAmount;
        var added = Math.Clamp(due * multiplier, 0, Math.Max(0, room));
        Save.PiggyBankMoneyAmount += added;
        if (added > 0)
            PiggyBankController.Instance?.OnDeposited(Save.PiggyBankMoneyAmount - added, added);
    }

    /// <summary>Pays and reports all pending rewards without a panel.</summary>
    /// <returns>False when there was nothing.</returns>
    public static bool PayAll()
    {
        if (Level is not { BorrowedMoneyFromUser: var coins } || (coins <= 0 && Save.PiggyBankBorrowedMoney <= 0))
            return false;

        PayIntoPiggyBank(Save.PiggyBankBorrowedMoney);
        Level.BorrowedMoneyFromUser = 0;
        Level.CurrentMoneyAmount += coins;
        MoneyManager.Instance?.SetMoneyAmount(Level.CurrentMoneyAmount);
        MissionsManager.Instance?.CountLeftGold((int)coins);
        if (coins > 0)
            EventManager.Instance?.SendMoneyEvent(PurchaseName, ProcessType.Earned, (int)coins, GetSetPlayerDataValues.GetCheckPointRealStage() - 1);

        return true;
    }
}
