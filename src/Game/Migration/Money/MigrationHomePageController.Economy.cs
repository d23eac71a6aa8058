/*
 * Offers the tripled coins and hands them over in two steps that are saved separately. Showing the
 * offer first commits a pending record with the balance and its converted value, then queues the
 * panel. Applying it writes the new balance, clears the record and sets the migrated flag in one
 * commit. The amount is worked out from the live balance at each read, so coins earned or spent
 * between the two steps carry over one for one.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>The coins become three times as many, when the player takes them.</summary>
partial class MigrationHomePageController
{
    /// <param name="fromState">Where the player comes from, for the report.</param>
    public void ShowScaledEconomyMigration(string fromState)
    {
        if (!IsReady || Save.MigratedToHomePageScaledV1)
            return;
        if (MigrationScaledEconomyUIController.Instance is not { } panel || UIShowController.Instance is not { } popups)
            return;

        // A record left by an earlier start is used again, with its old MoneyBefore as the
        // baseline. ConvertedMoney comes second because it is null until a record exists.
        if ((Save.PendingScaledEconomyMigration is null && !Prepare(fromState)) || ConvertedMoney is null)
        {
            Log.Warning("The player's coins can't be converted to the new prices; they stay as they are");
            return;
        }

        panel.Compare(Save.PendingScaledEconomyMigration!);
        popups.AddOffer(panel, PanelPriority, showNow: true);
    }

    /// <summary>The player takes the new coins. True when there is nothing left to take.</summary>
    public bool ApplyScaledEconomyMigration()
    {
        if (!IsReady)
            return false;
        if (Save.MigratedToHomePageScaledV1 || Save.PendingScaledEconomyMigration is not { } pending)
            return true;
        // With 100 before, 300 after and 120 coins now, this gives 120 - 100 + 300 = 320. A
        // negative result or one above int.MaxValue gives null, and nothing changes.
        if (ConvertedMoney is not { } money)
            return false;

        var isCommitted = Commit(save =>
        {
            // The balance must change inside this callback: Commit notes the old values before it
            // runs and puts them back together if the file isn't written.
            GlobalVariables.CurrentLevelData.CurrentMoneyAmount = money;
            (save.PendingScaledEconomyMigration, save.MigratedToHomePageScaledV1) = (null, true);
        });
        // The commit has cleared the record in the save, so the report works from the reference
        // taken earlier.
        if (isCommitted)
            Report(pending);

        return isCommitted;
    }

    /// <summary>The new coins no longer fit into the purse. The player goes on with the old ones and is asked again at the next start.</summary>
    public bool TryDeferScaledEconomyMigration() =>
        IsReady
        && Save is { MigratedToHomePageScaledV1: false, PendingScaledEconomyMigration: not null }
        && float.IsFinite(GlobalVariables.CurrentLevelData.CurrentMoneyAmount)
        && ConvertedMoney is null
        && Commit(static _ => { });

    /// <summary>What the player will have; null when that doesn't fit.</summary>
    static float? ConvertedMoney => Save.PendingScaledEconomyMigration is { } pending
        ? CarriedMoney.Convert(GlobalVariables.CurrentLevelData.CurrentMoneyAmount, pending.MoneyBefore, pending.MoneyAfter)
        : null;

    /// <summary>
    /// Saves only the record and leaves the balance alone. False when the balance has no converted
    /// value or the commit fails.
    /// </summary>
    static bool Prepare(string fromState)
    {
        var money = GlobalVariables.CurrentLevelData.CurrentMoneyAmount;
        return ScaledEconomyMigrationData.Convert(money) is { } after
            && Commit(save => save.PendingScaledEconomyMigration = new() { MoneyBefore = money, MoneyAfter = after, FromState = fromState });
    }

    static void Report(ScaledEconomyMigrationData migration)
    {
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
        var from = string.IsNullOrEmpty(migration.FromState) ? "Unknown" : migration.FromState;
        var to = GlobalVariables.RemoteConfigRecord.HomePageActive ? "HomepageScaledEconomy" : "ScaledEconomy";
        var versions = VersionController.Instance;
        var running = Runtime.Current.Host.Device.Version;
        // The balance may hold a fraction, so it is rounded up before the delta is taken: 10.2
        // counts as 11.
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
