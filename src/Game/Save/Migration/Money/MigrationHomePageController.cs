using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Introduces two changes to older players, one after the other: the home page, and gold and prices three times as high.
/// The gold changes when the player closes the second panel.
/// </summary>
public sealed partial class MigrationHomePageController : Component
{
    /// <summary>Previous states, as analytics names them.</summary>
    const string Legacy = "Legacy", Homepage = "Homepage";

    const int PanelPriority = 3;

    public static MigrationHomePageController? Instance => The<MigrationHomePageController>();

    static GameData Save => GlobalVariables.GameData;

    static bool IsReady => SaveLoadController.IsGameDataReady && GlobalVariables.CurrentLevelData is not null && !MigrationBetweenControls.IsDue;

    static bool NeedsScaledEconomy => GetSetPlayerDataValues.IsScaledEconomy() && Save is { IsStartedWithScaledHomePage: false, MigratedToHomePageScaledV1: false };

    /// <summary>Queues the home page introduction. True if it is queued or not needed.</summary>
    public bool ShowHomePageMigration()
    {
        if (!IsReady || MigrationHomePageUIController.Instance is not { } panel || UIShowController.Instance is not { } popups)
            return false;
        if (!Save.MigratedToHomePageV1)
        {
            if (!Commit(static save => save.MigratedToHomePageV1 = save.PendingHomePageMigrationIntroduction = true))
                return false;

            EndBigRaceCooldown();
        }

        if (Save.PendingHomePageMigrationIntroduction && !popups.IsInQueue(panel))
        {
            panel.OnRemoveAction += ShowScaledEconomyAfterwards;
            popups.AddOffer(panel, PanelPriority, showNow: true);
        }

        return true;
    }

    /// <summary>Saves that the introduction was seen. False if that fails; the panel then stays open.</summary>
    public bool TryCompleteHomePageIntroduction() =>
        IsReady && (!Save.PendingHomePageMigrationIntroduction || Commit(static save => save.PendingHomePageMigrationIntroduction = false));

    protected override void WhenStarted() => StartSequence(ShowPendingIntroductions());

    IEnumerator<Wait> ShowPendingIntroductions()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady && !MigrationBetweenControls.IsDue);

        if (GlobalVariables.RemoteConfigRecord is not { HomePageActive: true })
            yield break;

        if (Save.PendingHomePageMigrationIntroduction || Save is { IsStartedWithHomePage: false, MigratedToHomePageV1: false })
            ShowHomePageMigration();
        else if (NeedsScaledEconomy)
            ShowScaledEconomyMigration(Homepage);
    }

    /// <summary>The new home page offers the race at once.</summary>
    static void EndBigRaceCooldown()
    {
        if (BigRaceManager.Instance?.Engine is not { SaveData: { } saved } race)
            return;

        saved.cooldownEndUtcTicks = Time.UtcNow.Ticks;
        race.CheckEventStatus();
    }

    void ShowScaledEconomyAfterwards()
    {
        if (IsReady && !Save.PendingHomePageMigrationIntroduction && NeedsScaledEconomy)
            ShowScaledEconomyMigration(Legacy);
    }

    /// <summary>Changes the save and writes it. A failed write is rolled back, unless it may have reached the disk.</summary>
    static bool Commit(Action<GameData> change)
    {
        var (money, introduced, pending) = (GlobalVariables.CurrentLevelData.CurrentMoneyAmount, Save.PendingHomePageMigrationIntroduction, Save.PendingScaledEconomyMigration);
        var (hasHomePage, hasScaledEconomy) = (Save.MigratedToHomePageV1, Save.MigratedToHomePageScaledV1);
        change(Save);
        var commit = SaveLoadController.Instance!.CommitMigration();
        if (!commit.FileCommitted && !commit.FileCommitUncertain)
        {
            GlobalVariables.CurrentLevelData.CurrentMoneyAmount = money;
            (Save.PendingHomePageMigrationIntroduction, Save.PendingScaledEconomyMigration) = (introduced, pending);
            (Save.MigratedToHomePageV1, Save.MigratedToHomePageScaledV1) = (hasHomePage, hasScaledEconomy);
        }

        return commit.FileCommitted;
    }
}
