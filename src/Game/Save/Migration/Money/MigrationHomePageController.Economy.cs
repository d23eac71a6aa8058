/*
 * Converts the gold in two separately saved stages. ShowScaledEconomyMigration stores the amounts
 * as pending and queues the panel, which calls ApplyScaledEconomyMigration when the player
 * collects. Stored amounts survive a restart and are used again instead of being computed anew. If
 * the result is out of range, TryDeferScaledEconomyMigration saves the game with the conversion
 * still pending.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>The conversion that triples the gold when the player collects it.</summary>
partial class MigrationHomePageController
{
    /// <param name="fromState">The player's previous state, for analytics.</param>
    public void ShowScaledEconomyMigration(string fromState)
    {
        if (!IsReady || Save.MigratedToHomePageScaledV1)
            return;
        if (MigrationScaledEconomyUIController.Instance is not { } panel || UIShowController.Instance is not { } popups)
            return;

        // The order matters: Prepare runs only if nothing is pending, and ConvertedMoney is null
        // until something is. A write that may have reached the disk also makes Prepare return
        // false, but its pending amounts stay in the save for a later call.
        if ((Save.PendingScaledEconomyMigration is null && !Prepare(fromState)) || ConvertedMoney is null)
        {
            Log.Warning("The player's gold can't be converted to the new prices and stays unchanged");
            return;
        }

        panel.Compare(Save.PendingScaledEconomyMigration!);
        popups.AddOffer(panel, PanelPriority, showNow: true);
    }

    /// <summary>Applies the pending conversion. True when nothing is left to apply.</summary>
    public bool ApplyScaledEconomyMigration()
    {
        if (!IsReady)
            return false;
        // Having nothing pending counts as success, so that the panel can close.
        if (Save.MigratedToHomePageScaledV1 || Save.PendingScaledEconomyMigration is not { } pending)
            return true;
        // The stored difference is added to the current balance: with 1000 and 3000 stored, a
        // balance of 1200 becomes 3200.
        if (ConvertedMoney is not { } money)
            return false;

        // Balance, flag and pending amounts change in one commit. Saved apart, an interruption
        // could leave converted gold that still counts as pending and would be raised again.
        var isCommitted = Commit(save =>
        {
            GlobalVariables.CurrentLevelData.CurrentMoneyAmount = money;
            (save.PendingScaledEconomyMigration, save.MigratedToHomePageScaledV1) = (null, true);
        });
        if (isCommitted)
            Report(pending);

        return isCommitted;
    }

    /// <summary>True if the converted amount is out of range: the player keeps the old one and is asked again at the next start.</summary>
    public bool TryDeferScaledEconomyMigration() =>
        IsReady
        && Save is { MigratedToHomePageScaledV1: false, PendingScaledEconomyMigration: not null }
        && float.IsFinite(GlobalVariables.CurrentLevelData.CurrentMoneyAmount)
        && ConvertedMoney is null
        && Commit(static _ => { });

    /// <summary>The balance after the conversion; null if it is out of range.</summary>
    static float? ConvertedMoney => Save.PendingScaledEconomyMigration is { } pending
        ? MoneyConversion.Convert(GlobalVariables.CurrentLevelData.CurrentMoneyAmount, pending.MoneyBefore, pending.MoneyAfter)
        : null;

    static bool Prepare(string fromState)
    {
        // The amount is read once, so that the stored pair belongs together. If Convert gives
        // null, the save isn't touched.
        var money = GlobalVariables.CurrentLevelData.CurrentMoneyAmount;
        return ScaledEconomyMigrationData.Convert(money) is { } after
            && Commit(save => save.PendingScaledEconomyMigration = new() { MoneyBefore = money, MoneyAfter = after, FromState = fromState });
    }

    static void Report(ScaledEconomyMigrationData migration)
    {
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
        // From Legacy with the home page active, the type sent is LegacyToHomepageScaledEconomy.
        var from = string.IsNullOrEmpty(migration.FromState) ? "Unknown" : migration.FromState;
        var to = GlobalVariables.RemoteConfigRecord.HomePageActive ? "HomepageScaledEconomy" : "ScaledEconomy";
        var versions = VersionController.Instance;
        var running = Runtime.Current.Host.Device.Version;
        // Rounded up as in MoneyComparison, so 100.4 is sent as 101, and the delta is counted from
        // 101. Both amounts are the prepared ones, not the balance at the time of collecting.
        var before = (int)MathF.Ceiling(migration.MoneyBefore);
        EventManager.Instance?.SendCustomEvent("Migration_ES", new Dictionary<string, object>
        {
            ["MigrationType"] = $"{from}To{to}",
            ["FromState"] = from,
            ["ToState"] = to,
            ["InstallVersion"] = versions?.GetInstallVersion() ?? running,
            ["PreviousVersion"] = versions?.GetPreviousVersion() ?? running,
            ["CurrentVersion"] = versions?.GetCurrentVersion() ?? running,
            ["MoneyBefore"] = before,
            ["MoneyAfter"] = migration.MoneyAfter,
            ["MoneyDelta"] = migration.MoneyAfter - before,
            ["ConversionRule"] = "multiply_by_3",
        }, sendVrel: true);
    }
}
