using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The stored days and counters of the login reward. Days are written as "yyyy-MM-dd".</summary>
public sealed class LoginRewardState
{
    public const string DayIdFormat = "yyyy-MM-dd";

    /// <summary>The latest day on which the clock was read, so that a clock that was set back offers nothing.</summary>
    public string LatestObservedDayId = "";

    public List<string> ClaimedDayIds = [];

    /// <summary>The days on which the boxes were closed without a pick.</summary>
    public List<string> RejectedDayIds = [];

    public string LastClaimedRewardDayId = "";
    public string LastClaimedRewardType = "";
    public string LastClaimedRewardGroup = "";

    /// <summary>How many claims in a row were of that group.</summary>
    public int SameRewardStreak;

    /// <summary>Day 1 of the reports' "LoginRewardDay".</summary>
    public string DailyRewardAnalyticsCycleStartDayId = "";

    public string LastDailyRewardTriggerDayId = "";
    public string LastDailyRewardClaimDayId = "";
    public string LastDailyRewardStreakPreparedDayId = "";

    /// <summary>The number of days on which the boxes were shown.</summary>
    public int DailyRewardID;

    public int DailyRewardTotalClaimed;
    public int DailyRewardStreak;

    public static string ToDayId(DateTime date) => date.ToString(DayIdFormat, CultureInfo.InvariantCulture);

    public static bool TryParseDayId(string? dayId, out DateTime date) =>
        DateTime.TryParseExact(dayId, DayIdFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    public static bool IsValid(LoginRewardState state) => state is
    {
        ClaimedDayIds: not null, RejectedDayIds: not null, LastClaimedRewardType: not null, LastClaimedRewardGroup: not null,
    };

    /// <summary>Forgets the days after today.</summary>
    /// <returns>Those on which the player had the boxes.</returns>
    public IReadOnlyList<string> ForgetLaterDays(DateTime now)
    {
        var today = ToDayId(now);
        List<string> closed = [.. ClaimedDayIds.Concat(RejectedDayIds).Where(IsLater)];
        ClaimedDayIds.RemoveAll(IsLater);
        RejectedDayIds.RemoveAll(IsLater);
        LatestObservedDayId = today;
        LastClaimedRewardDayId = Past(LastClaimedRewardDayId);
        DailyRewardAnalyticsCycleStartDayId = Past(DailyRewardAnalyticsCycleStartDayId);
        LastDailyRewardTriggerDayId = Past(LastDailyRewardTriggerDayId);
        LastDailyRewardClaimDayId = Past(LastDailyRewardClaimDayId);
        LastDailyRewardStreakPreparedDayId = Past(LastDailyRewardStreakPreparedDayId);
        return closed;

        bool IsLater(string dayId) => string.CompareOrdinal(dayId, today) > 0;

        string Past(string dayId) => IsLater(dayId) ? "" : dayId;
    }

    public bool IsBeforeObservedDay(DateTime today) => TryParseDayId(LatestObservedDayId, out var latest) && today.Date < latest;

    /// <summary>This and the other registering methods return whether anything changed.</summary>
    public bool RegisterObservedDate(DateTime date)
    {
        var dayId = ToDayId(date);
        if (LatestObservedDayId == dayId || IsBeforeObservedDay(date))
            return false;

        LatestObservedDayId = dayId;
        return true;
    }

    public bool HasClaimed(DateTime date) => ClaimedDayIds.Contains(ToDayId(date));

    public bool HasRejected(DateTime date) => RejectedDayIds.Contains(ToDayId(date));

    /// <summary>A day is never in both lists.</summary>
    public bool RegisterClaim(DateTime date)
    {
        RejectedDayIds.Remove(ToDayId(date));
        return AddOnce(ClaimedDayIds, ToDayId(date));
    }

    public bool RegisterReject(DateTime date) => !HasClaimed(date) && AddOnce(RejectedDayIds, ToDayId(date));

    /// <summary>Days without a claim don't end a streak of the same reward.</summary>
    public void RegisterClaimedReward(DateTime date, LoginRewardType type, string rewardGroupId)
    {
        SameRewardStreak = GetLastClaimedRewardGroup() == rewardGroupId ? Math.Max(1, SameRewardStreak) + 1 : 1;
        (LastClaimedRewardDayId, LastClaimedRewardType, LastClaimedRewardGroup) = (ToDayId(date), type.ToString(), rewardGroupId);
    }

    public string GetLastClaimedRewardGroup() => LastClaimedRewardGroup != "" ? LastClaimedRewardGroup : LastClaimedRewardType;

    /// <param name="max">0 sets no limit.</param>
    public bool IsSameRewardStreakBlocked(string rewardGroupId, int max) =>
        max > 0 && SameRewardStreak >= max && GetLastClaimedRewardGroup() == rewardGroupId;

    public bool EnsureDailyRewardAnalyticsCycle(DateTime date) => DailyRewardAnalyticsCycleStartDayId == "" && StartDailyRewardAnalyticsCycle(date);

    public bool StartDailyRewardAnalyticsCycle(DateTime date)
    {
        var isChanged = DailyRewardAnalyticsCycleStartDayId != ToDayId(date);
        DailyRewardAnalyticsCycleStartDayId = ToDayId(date);
        return isChanged;
    }

    public int GetDailyRewardDay(DateTime today) =>
        TryParseDayId(DailyRewardAnalyticsCycleStartDayId, out var start) ? Math.Max(1, (today.Date - start).Days + 1) : 1;

    public int GetDailyRewardID() => Math.Max(1, DailyRewardID);

    /// <summary>Counts a day on which the boxes were shown.</summary>
    public bool RegisterDailyRewardAnalyticsTrigger(DateTime date)
    {
        var dayId = ToDayId(date);
        var isChanged = EnsureDailyRewardAnalyticsCycle(date);
        if (LastDailyRewardTriggerDayId != dayId)
        {
            // The first day ever keeps a number that a restored save brought along.
            var isFirst = LastDailyRewardTriggerDayId == "";
            LastDailyRewardTriggerDayId = dayId;
            DailyRewardID = Math.Max(1, isFirst ? DailyRewardID : DailyRewardID + 1);
            isChanged = true;
        }

        if (LastDailyRewardStreakPreparedDayId == dayId)
            return isChanged;

        DailyRewardStreak = CalculateDailyRewardAnalyticsStreak(date);
        LastDailyRewardStreakPreparedDayId = dayId;
        return true;
    }

    /// <summary>Counts a day with a claim, once.</summary>
    public bool RegisterDailyRewardAnalyticsClaim(DateTime date)
    {
        var dayId = ToDayId(date);
        var isChanged = EnsureDailyRewardAnalyticsCycle(date);
        if (LastDailyRewardClaimDayId == dayId)
            return isChanged;

        DailyRewardStreak = LastDailyRewardStreakPreparedDayId == dayId ? Math.Max(1, DailyRewardStreak) : CalculateDailyRewardAnalyticsStreak(date);
        (LastDailyRewardClaimDayId, LastDailyRewardStreakPreparedDayId) = (dayId, dayId);
        DailyRewardTotalClaimed = Math.Max(0, DailyRewardTotalClaimed) + 1;
        return true;
    }

    int CalculateDailyRewardAnalyticsStreak(DateTime date)
    {
        var daysSinceClaim = TryParseDayId(LastDailyRewardClaimDayId, out var last) ? (date.Date - last).Days : int.MaxValue;
        return daysSinceClaim switch
        {
            0 => Math.Max(1, DailyRewardStreak),
            1 => Math.Max(1, DailyRewardStreak) + 1,
            _ => 1,
        };
    }

    static bool AddOnce(List<string> dayIds, string dayId)
    {
        if (dayIds.Contains(dayId))
            return false;

        dayIds.Add(dayId);
        return true;
    }
}
