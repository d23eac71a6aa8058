namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Coins that are earned, but wait for a panel to hand them out. They stand in the save meanwhile, so whoever leaves before gets them at the
/// next start. Rewards of several kinds can wait together; each is paid out of its own share.
/// </summary>
public static class PendingRewards
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static GameData Save => GlobalVariables.GameData;

    public static void AddPending(float coins) => Level.BorrowedMoneyFromUser += coins;

    public static void AddPendingForPiggyBank(int coins) => Save.PiggyBankBorrowedMoney += coins;

    /// <summary>Pays a promised reward. What was paid in another way meanwhile isn't paid again.</summary>
    /// <param name="multiplier">The player gets it so many times.</param>
    /// <returns>What was paid.</returns>
    public static float Pay(float promised, int multiplier = 1)
    {
        var due = Math.Min(promised, Level.BorrowedMoneyFromUser);
        if (due <= 0 || MoneyManager.Instance is not { } purse)
            return 0;

        Level.BorrowedMoneyFromUser -= due;
        purse.ChangeMoneyAmount(due * multiplier);
        return due * multiplier;
    }

    /// <inheritdoc cref="Pay"/>
    public static void PayIntoPiggyBank(int promised, int multiplier = 1)
    {
        var due = Math.Min(promised, Save.PiggyBankBorrowedMoney);
        Save.PiggyBankBorrowedMoney -= due;

        // It takes what there is room for.
        var room = GlobalVariables.RemoteConfigRecord.PiggyBankMoneyLimit - Save.PiggyBankMoneyAmount;
        Save.PiggyBankMoneyAmount += Math.Clamp(due * multiplier, 0, Math.Max(0, room));
    }

    /// <summary>Pays everything that waits, without a panel.</summary>
    /// <returns>False when there was nothing.</returns>
    public static bool PayAll()
    {
        if (Level is not { BorrowedMoneyFromUser: var coins } || (coins <= 0 && Save.PiggyBankBorrowedMoney <= 0))
            return false;

        PayIntoPiggyBank(Save.PiggyBankBorrowedMoney);
        Level.BorrowedMoneyFromUser = 0;
        Level.CurrentMoneyAmount += coins;
        MoneyManager.Instance?.SetMoneyAmount(Level.CurrentMoneyAmount);
        return true;
    }
}
