using System.Globalization;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Which of the ranks 1 to 3 wait to be celebrated this week, and which already were. It is kept in the main save.</summary>
public static class WeeklyRankMilestones
{
    public const int LastRank = 3;

    public static bool HasPending => GetLeaderboardWeeklyRankPopupPendingRanks() != "" && Pending.Count > 0;

    /// <summary>The best pending rank, or 0.</summary>
    public static int NextPending => Pending.DefaultIfEmpty().Min();

    public static List<int> Pending =>
    [
        .. GetLeaderboardWeeklyRankPopupPendingRanks().Split(',')
            .Select(static piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var rank) ? rank : 0)
            .Where(IsMilestone)
            .Distinct(),
    ];

    public static bool IsShown(int rank) => IsMilestone(rank) && (GetLeaderboardWeeklyRankPopupShownRanksMask() & BitOf(rank)) != 0;

    /// <summary>Starts afresh if the week is another one, and then returns true.</summary>
    public static bool TrackWeek(string weeklyId)
    {
        if (weeklyId == GetLeaderboardWeeklyRankPopupTrackedWeeklyId())
            return false;

        SetLeaderboardWeeklyRankPopupTrackedWeeklyId(weeklyId);
        SetLeaderboardWeeklyRankPopupShownRanksMask(0);
        SavePending([]);
        return true;
    }

    /// <summary>Makes this rank and the worse milestones pending, unless they were shown.</summary>
    public static void Enqueue(int rank)
    {
        if (IsMilestone(rank))
            SavePending(Pending.Union(From(rank).Where(static milestone => !IsShown(milestone))));
    }

    /// <summary>Showing a rank also settles the worse ones.</summary>
    public static void MarkShown(int rank)
    {
        if (!IsMilestone(rank))
            return;

        SavePending(Pending.Except(From(rank)));
        SetLeaderboardWeeklyRankPopupShownRanksMask(GetLeaderboardWeeklyRankPopupShownRanksMask() | From(rank).Sum(BitOf));
    }

    static bool IsMilestone(int rank) => rank is >= 1 and <= LastRank;
    static int BitOf(int rank) => 1 << (rank - 1);
    static IEnumerable<int> From(int rank) => Enumerable.Range(rank, LastRank - rank + 1);
    static void SavePending(IEnumerable<int> ranks) => SetLeaderboardWeeklyRankPopupPendingRanks(string.Join(',', ranks.Order()));
}
