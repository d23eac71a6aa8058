using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Introduces two changes to players who began before them, one after the other: the home page, and prices and coins three times
/// as high. The coins change when the player closes the panel that says so.
/// </summary>
public sealed partial class MigrationHomePageController : Component
{
    /// <summary>States that a player can come from, as reports name them.</summary>
    const string Legacy = "Legacy", Homepage = "Homepage";

    const int PanelPriority = 3;

    public static MigrationHomePageController? Instance => The<MigrationHomePageController>();

    static GameData Save => GlobalVariables.GameData;

    static bool IsReady => SaveLoadController.IsGameDataReady && GlobalVariables.CurrentLevelData is not null && !MigrationBetweenControls.IsDue;

    static bool NeedsScaledEconomy => GetSetPlayerDataValues.IsScaledEconomy() && Save is { IsStartedWithScaledHomePage: false, MigratedToHomePageScaledV1: false };

    /// <summary>The home page is new to the player. True when the panel is on its way, or needn't be.</summary>
    public bool ShowHomePageMigration()
    {
        if (!IsReady || MigrationHomePageUIController.Instance is not { } panel || UIShowController.Instance is not { } popups)
            return false;
        if (!Save.MigratedToHomePageV1 && !Commit(save => save.MigratedToHomePageV1 = save.PendingHomePageMigrationIntroduction = true))
            return false;

        if (Save.PendingHomePageMigrationIntroduction && !popups.IsInQueue(panel))
        {
            panel.OnRemoveAction += ShowScaledEconomyAfterwards;
            popups.AddOffer(panel, PanelPriority, showNow: true);
        }

        return true;
    }

    /// <summary>The player has seen it. False when that can't be written down: the panel stays then.</summary>
    public bool TryCompleteHomePageIntroduction() =>
        IsReady && (!Save.PendingHomePageMigrationIntroduction || Commit(static save => save.PendingHomePageMigrationIntroduction = false));

    protected override void WhenStarted() => StartSequence(IntroduceWhatIsNew());

    IEnumerator<Wait> IntroduceWhatIsNew()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady && !MigrationBetweenControls.IsDue);

        if (GlobalVariables.RemoteConfigRecord is not { HomePageActive: true })
            yield break;

        if (Save.PendingHomePageMigrationIntroduction || Save is { IsStartedWithHomePage: false, MigratedToHomePageV1: false })
            ShowHomePageMigration();
        else if (NeedsScaledEconomy)
            ShowScaledEconomyMigration(Homepage);
    }

    void ShowScaledEconomyAfterwards()
    {
        if (IsReady && !Save.PendingHomePageMigrationIntroduction && NeedsScaledEconomy)
            ShowScaledEconomyMigration(Legacy);
    }

    /// <summary>Changes the save and writes it. What isn't written is taken back, unless it may stand on the disk.</summary>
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
