using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Decides whether the weekly contest is open to the player. It opens at the unlock level; the levels after that one score.</summary>
public sealed class LeaderboardWeeklyGateController : Component
{
    bool isForced;

    public static LeaderboardWeeklyGateController? Instance => The<LeaderboardWeeklyGateController>();

    public int WeeklyUnlockLevel { get; set; } = 25;

    /// <summary>Later than the base level while the contest waits in the staged unlock queue.</summary>
    public int EffectiveUnlockLevel => LiveOpsStagedUnlockGate.GetWeeklyContestEffectiveUnlockLevel(WeeklyUnlockLevel);

    public bool IsWeeklyUnlocked => IsForcedWeeklyContestSessionOpen || CurrentLevel >= EffectiveUnlockLevel;

    public bool IsStagingSatisfied => LiveOpsStagedUnlockGate.IsWeeklyContestStagingSatisfied(WeeklyUnlockLevel, CurrentLevel);

    /// <summary>A developer has forced the contest open, until they leave the page.</summary>
    public bool IsForcedWeeklyContestSessionOpen => isForced && MainPageController.Instance is null or { MainPageState: MainPageStates.Leaderboard };

    static int CurrentLevel => LeaderboardManager.GetCurrentPlayerLevel();

    public bool IsWeeklyCountingAllowed(int level) => MainPageFeatureGate.IsLeaderboardCollectionActive && level > EffectiveUnlockLevel;

    /// <summary>Up to the unlock level, keeps the weekly points at 0 and the week's start value at the player's level.</summary>
    public void EnforceWeeklyPointsLockPolicy()
    {
        if (CurrentLevel > EffectiveUnlockLevel || LeaderboardManager.Instance is not { } manager || !manager.IsFeatureUnlocked())
            return;

        var before = (manager.Save.WeeklyStartValue, manager.CurrentWeeklyPoints);
        manager.UpdateWeeklyProgress(CurrentLevel);

        // Adding no points reports the reset score.
        if (IsStagingSatisfied && before != (manager.Save.WeeklyStartValue, manager.CurrentWeeklyPoints))
            manager.AddPointsToAllLeaderboards(0);
    }

    /// <summary>Switches the open page to the weekly tab, or to the world board while the contest is locked.</summary>
    public void ApplyGateAndDefaultTab()
    {
        if (TheCreated<LeaderboardTabsUI>() is not { Object.IsActive: true } page)
            return;

        if (IsWeeklyUnlocked || LeaderboardManager.Instance is { HasPendingWeeklyReward: true })
            page.OpenWeeklyTab();
        else
            page.OpenWorldTab();
    }

    public void ForceOfferWeeklyContestFromDevelopmentSettings()
    {
        if (!MainPageFeatureGate.IsStateAvailable(MainPageStates.Leaderboard))
        {
            DeveloperLog.Skipped("Weekly Contest force offer skipped. Leaderboard setup is inactive.");
            return;
        }

        LiveOpsStagedUnlockGate.MarkWeeklyContestOffered();
        MainPageLeaderboardCoordinator.Instance?.SkipNextOpenSlideAnimation();
        MainPageFooterUIController.Instance?.ForceOpenLeaderboardButton();
        if (MainPageController.Instance?.MainPageState != MainPageStates.Leaderboard)
        {
            DeveloperLog.Skipped("Weekly Contest force offer skipped. The home page is not open.");
            return;
        }

        isForced = true;
        ApplyGateAndDefaultTab();
        DeveloperLog.Done("Weekly Contest force offer opened from development settings.");
    }

    public void EndForcedVisit() => isForced = false;
}
