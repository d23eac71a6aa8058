using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Migrates players of the release whose gold and prices were ten times as high. The computed amounts stay in the save, so that a
/// conversion that can't be written is tried again with the same numbers.
/// </summary>
public sealed class MigrationBetweenControls : Component
{
    const float RetrySeconds = 5;

    /// <summary>Only players of the old release have this preference.</summary>
    const string OldReleaseKey = "HasSkipItGivenFromStart";

    const string OldRaceKey = "Race_Active";

    /// <summary>The token of the conversion whose old race was deleted, so that a current race is never deleted.</summary>
    const string CleanupReceiptKey = "ControlMigrationRaceCleanup";

    double nextRetryTime;

    static GameData Save => GlobalVariables.GameData;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>True while the gold is still in the old release's scale. No other conversion may run before this one.</summary>
    public static bool IsDue =>
        Save is { PendingControlMigration: not null } || (Save is { IsMigrateCompletedFromOldToNewControl: false } && Preferences.Has(OldReleaseKey));

    /// <summary>Converts the gold, or finishes an earlier attempt. True when nothing is left to do.</summary>
    public bool MigrateControl()
    {
        nextRetryTime = Time.Unscaled + RetrySeconds;
        if (!SaveLoadController.IsGameDataReady || Level is null || Save.Player.GetCurrentLevelValuesVirtual() != Level)
            return false;
        if (Save.IsMigrateCompletedFromOldToNewControl)
            return Save.PendingControlMigration is not { } rest || CompletePendingCleanup(rest);
        if (Prepare() is not { } pending || !RewardClaimGuard.CanDeliver || MigrationBetweenControlsUIController.Instance is not { } panel)
            return false;

        var before = Level.CurrentMoneyAmount;
        if (MoneyConversion.Convert(before, pending.MoneyBefore, pending.MoneyAfter) is not { } money)
            return false;

        (Level.CurrentMoneyAmount, Save.IsMigrateCompletedFromOldToNewControl) = (money, true);
        var commit = SaveLoadController.Instance!.CommitMigration();
        if (!commit.FileCommitted)
        {
            if (!commit.FileCommitUncertain)
                (Level.CurrentMoneyAmount, Save.IsMigrateCompletedFromOldToNewControl) = (before, false);

            return false;
        }

        CompletePendingCleanup(pending);
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
        panel.ShowConversion(pending);
        return true;
    }

    protected override void EachFrame()
    {
        if (Time.Unscaled >= nextRetryTime && SaveLoadController.IsGameDataReady && IsDue && RewardClaimGuard.CanDeliver)
            MigrateControl();
    }

    static ControlMigrationData? Prepare()
    {
        if (Save.PendingControlMigration is null && ControlMigrationData.Convert(Level.CurrentMoneyAmount) is { } money)
            Save.PendingControlMigration = new() { MoneyBefore = Level.CurrentMoneyAmount, MoneyAfter = money, CleanupToken = Guid.NewGuid().ToString("N") };

        return Save.PendingControlMigration;
    }

    /// <summary>Deletes the old release's race, which would never end by itself, and clears the pending conversion.</summary>
    static bool CompletePendingCleanup(ControlMigrationData data)
    {
        if (!RewardClaimGuard.CanDeliver)
            return false;

        if (Preferences.GetText(CleanupReceiptKey) != data.CleanupToken)
        {
            Preferences.Delete(OldRaceKey);
            Preferences.SetText(CleanupReceiptKey, data.CleanupToken);
        }

        if (!Preferences.Flush())
            return false;

        Save.PendingControlMigration = null;
        return true;
    }
}
