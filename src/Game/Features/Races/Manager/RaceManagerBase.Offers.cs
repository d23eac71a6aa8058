using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// How long the race stops offering itself after the player turned it down: half an hour twice a day, then until the next day. Every
/// read first checks whether a new day has begun.
/// </summary>
partial class RaceManagerBase
{
    const int MaxRejections = 3;
    const int RejectionCooldownMinutes = 30;
    const int DefaultDayStartHour = 1;
    const string LastRejectDateKey = "LastRejectDate";
    const string OfferCooldownEndKey = "OfferCooldownEndTime";

    /// <summary>Offers turned down today.</summary>
    public int RejectRaceCount
    {
        get
        {
            CheckAndResetDailyRejectCount();
            return Repository.RejectRaceCount;
        }

        private set
        {
            Repository.RejectRaceCount = value;
            Repository.SetString(LastRejectDateKey, GetCurrentRejectPeriod());
            Repository.Save();
        }
    }

    /// <summary>In UTC; the minimum for none.</summary>
    DateTime OfferCooldownEndTime
    {
        get => DateTime.TryParseExact(
            Repository.GetString(OfferCooldownEndKey), "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var end) ? end : default;
        set
        {
            Repository.SetString(OfferCooldownEndKey, value == default ? "" : value.ToString("o", CultureInfo.InvariantCulture));
            Repository.Save();
        }
    }

    /// <summary>The race must not offer itself now.</summary>
    public bool IsOfferCooldownActive() => GetRemainingOfferCooldown() > TimeSpan.Zero;

    public TimeSpan GetRemainingOfferCooldown()
    {
        if (RejectRaceCount >= MaxRejections)
            return GetNextDailyRejectResetTime() - Time.UtcNow;

        // No wait is longer, so a later end comes from a wrong clock.
        var left = OfferCooldownEndTime - Time.UtcNow;
        return left > TimeSpan.Zero && left.TotalMinutes <= RejectionCooldownMinutes ? left : TimeSpan.Zero;
    }

    /// <summary>Called when the player closes an automatic offer.</summary>
    public void RecordOfferRejected()
    {
        var count = Math.Min(RejectRaceCount + 1, MaxRejections);
        RejectRaceCount = count;
        OfferCooldownEndTime = count < MaxRejections ? Time.UtcNow.AddMinutes(RejectionCooldownMinutes) : GetNextDailyRejectResetTime();
        Report(
            $"Auto-offer rejected ({count}/{MaxRejections}). "
            + (count < MaxRejections ? "Next auto-offer cooldown: 30 minutes." : "No more auto-offers until next daily reset at 01:00."),
            Color.Yellow);
    }

    /// <summary>Called when the player accepts an offer.</summary>
    public void ResetOfferCooldown()
    {
        Repository.RejectRaceCount = 0;
        Repository.SetString(LastRejectDateKey, "");
        OfferCooldownEndTime = default;
    }

    void CheckAndResetDailyRejectCount()
    {
        var (period, last) = (GetCurrentRejectPeriod(), Repository.GetString(LastRejectDateKey));
        var hasExpired = Repository.RejectRaceCount >= MaxRejections && OfferCooldownEndTime is var end && end != default && Time.UtcNow >= end;
        if (last == period && !hasExpired)
            return;

        Repository.SetString(LastRejectDateKey, period);
        if (last != "")
        {
            Repository.RejectRaceCount = 0;
            OfferCooldownEndTime = default;
            Report($"Daily reset: RejectRaceCount reset to 0 (New period: {period}).", Color.Green);
        }

        Repository.Save();
    }

    /// <summary>The day as "yyyyMMdd"; it begins when the calendar's cycles begin.</summary>
    string GetCurrentRejectPeriod()
    {
        var (now, dayStart, _) = GetRejectClock();
        return (now - dayStart).ToString("yyyyMMdd", CultureInfo.InvariantCulture);
    }

    /// <summary>In UTC.</summary>
    DateTime GetNextDailyRejectResetTime()
    {
        var (now, dayStart, isUtc) = GetRejectClock();
        var next = now.Date + dayStart;
        if (now >= next)
            next = next.AddDays(1);

        return isUtc ? next : CloudEventClock.ToUtc(next);
    }

    (DateTime Now, TimeSpan DayStart, bool IsUtc) GetRejectClock()
    {
        var config = LiveOpsCalendarBasicRegistry.GetActiveConfig(CalendarKey) ?? LiveOpsCalendarBasicRegistry.GetLiveOpDays(CalendarKey);
        var (hour, minute) = (DefaultDayStartHour, 0);
        config?.ParseStartTime(out hour, out minute);
        var isUtc = config is { useUtcTime: true };
        return (isUtc ? Time.UtcNow : CloudEventClock.Now, new TimeSpan(hour, minute, 0), isUtc);
    }
}
