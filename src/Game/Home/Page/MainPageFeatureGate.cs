/*
 * Answers from remote switches whether a sub-page exists, which the footer asks before
 * highlighting or pressing a tab.
 */
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides from the remote configuration and the live calendar which sub-pages exist.</summary>
public static class MainPageFeatureGate
{
    /// <summary>
    /// Needs both the remote switch and today's calendar; a missing configuration counts as off.
    /// </summary>
    public static bool IsLeaderboardCollectionActive =>
        GlobalVariables.RemoteConfigRecord?.LeaderboardSetup is { isLeaderBoardActive: true }
        && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.WeeklyContest);

    public static bool IsCollectionSetupActive => GlobalVariables.RemoteConfigRecord?.CollectionSetup is { isCollectionActive: true };

    /// <summary>
    /// Trophies stays open while either of its two features is on.
    /// </summary>
    public static bool IsStateAvailable(MainPageStates state) => state switch
    {
        MainPageStates.Trophies => IsCollectionSetupActive || IsLeaderboardCollectionActive,
        MainPageStates.Leaderboard => IsLeaderboardCollectionActive,
        _ => true,
    };
}
