/*
 * Gives the season its window and closes it once that window has passed or the calendar drops it.
 * The bounds come from the calendar or the current month, are handled in local time, and go into
 * the save data as two texts, from which the cycle id and the tick values follow. The reward
 * layout is made for that same id, so dates and layout have to change together. About twice a
 * second the component checks the season held by the save manager: one under review can only be
 * retired, one that a wrong clock ended can go on, and only after that is an offered or started
 * one closed.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.SeasonPass;

/// <summary>Sets the season's start and end, and ends it.</summary>
public sealed class SeasonPassTimeController : Component
{
    const double CheckSeconds = 0.5;

    double nextCheck;

    public static SeasonPassTimeController? Instance => The<SeasonPassTimeController>();

    /// <summary>
    /// The end itself still counts as active, since expiry needs a time strictly after it. Without
    /// valid bounds the season is neither active nor expired.
    /// </summary>
    public static bool IsEventActive =>
        SeasonPassCycleTime.TryGetUtcBounds(SeasonPassController.Season, out var start, out var end) && Time.UtcNow >= start && Time.UtcNow <= end;

    public static bool IsEventExpired => SeasonPassCycleTime.TryGetUtcBounds(SeasonPassController.Season, out _, out var end) && Time.UtcNow > end;

    /// <summary>The season that a player can begin now.</summary>
    public static EventRun Scheduled
    {
        get
        {
            var (start, end) = FindBounds();
            return new(Time.ToUtc(start), Time.ToUtc(end));
        }
    }

    /// <summary>Zero once the season is over, and its whole length before it begins.</summary>
    public static TimeSpan GetRemainingTime() => SeasonPassController.Season.Run is not { } run || run.End <= Time.UtcNow ? TimeSpan.Zero
        : run.IsAhead ? run.End - run.Start
        : run.End - Time.UtcNow;

    /// <summary>Gives a season without dates its dates and its reward layout. Without valid rewards it stays without dates.</summary>
    public void InitializeDates()
    {
        // One date is enough to leave the season alone, so a half-dated one isn't overwritten.
        if (SeasonPassSaveManager.Instance is not { } saves || !string.IsNullOrEmpty(saves.Data.EventStartTime) || !string.IsNullOrEmpty(saves.Data.EventEndTime))
            return;

        var (start, end) = FindBounds();

        // The claims of an earlier season in the same window are kept under its id, so this one needs another.
        if (SeasonPassClaimPersistence.HasClaims($"{SeasonPassCyclePolicy.Write(start)}|{SeasonPassCyclePolicy.Write(end)}") && Time.LocalNow < end)
            start = Time.LocalNow;

        // Written only now because the start may have moved. With a window of 1 to 31 March and
        // old claims under its id, a season begun on 10 March gets an id that starts on 10 March.
        var (startText, endText) = (SeasonPassCyclePolicy.Write(start), SeasonPassCyclePolicy.Write(end));
        // Nothing has been changed yet, so the dates stay empty and a later call can try again.
        if (saves.CreateNewCycleRewards(startText, endText) is not { } rewards)
            return;

        var season = saves.Data;
        season.RestoredRewardLayout = rewards;
        SetBounds(season, startText, endText);
        season.ActiveTheme = SeasonPassManager.RemoteConfig.GetThemeForMonth(start.Month);
        saves.SaveData();
        Log.Info($"Season Pass: Timing initialized. Theme: {season.ActiveTheme}, Ends at {end}");
    }

    /// <summary>For developers: lets the season end after this time.</summary>
    public void SetRemainingTimeForTest(float seconds)
    {
        if (SeasonPassSaveManager.Instance is not { } saves)
            return;

        var season = saves.Data;
        // Starting an hour back puts the season in progress at once. The new dates also change the
        // cycle id, which the layout then has to take over.
        SetBounds(season, SeasonPassCyclePolicy.Write(Time.LocalNow.AddHours(-1)), SeasonPassCyclePolicy.Write(Time.LocalNow.AddSeconds(seconds)));
        if (season.RestoredRewardLayout is { } rewards)
            rewards.CycleId = season.CycleId;

        saves.SaveData();
    }

    protected override void EachFrame()
    {
        if (Time.Real < nextCheck)
            return;

        // Counted from this check, so a long frame is followed by one check and not by several to
        // catch up.
        nextCheck = Time.Real + CheckSeconds;
        CheckEventExpiration();
    }

    /// <summary>The calendar's window, or the whole month if it has none.</summary>
    static (DateTime Start, DateTime End) FindBounds()
    {
        if (LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(LiveOpKey.SeasonPass, out var start, out var end))
            return start.Kind == DateTimeKind.Utc ? (Time.ToLocal(start), Time.ToLocal(end)) : (start, end);

        var month = new DateTime(Time.LocalNow.Year, Time.LocalNow.Month, 1);
        // In April this gives 1 April 00:00:00 to 30 April 23:59:59.
        return (month, month.AddMonths(1).AddSeconds(-1));
    }

    static void SetBounds(SeasonPassSaveData season, string startText, string endText)
    {
        (season.EventStartTime, season.EventEndTime) = (startText, endText);
        SeasonPassCyclePolicy.TryParseCycle(startText, endText, out var start, out var end, out season.UtcBoundsCycleId);
        (season.EventStartUtcTicks, season.EventEndUtcTicks) = (start.Ticks, end.Ticks);
    }

    static void ShowReturnedSeason()
    {
        Log.Info("Season Pass: The clock is back in an earlier season, which goes on.");
        // The season that returns may differ from the one just left in owning the golden pass, so
        // the benefits are matched to it before listeners hear of the state.
        if (SeasonPassController.Season.IsVip)
            SeasonPassGoldenPassRuntimeBenefits.UnlockProfileCosmetics();
        else
            SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();

        SeasonPassEventTypes.StateChanged.Raise(SeasonPassController.Season.CurrentState);
    }

    static void CheckEventExpiration()
    {
        if (SeasonPassSaveManager.Instance is not { } saves)
            return;

        if (saves.Data.RewardLayoutRequiresReview)
        {
            saves.TryRetireExpiredReview(Time.UtcNow);
            return;
        }

        var isScheduled = LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.SeasonPass);
        // This comes before the expiry test, which reads the season anew and so judges the one
        // that has returned by its own dates.
        if (saves.TryReturnToSeason(isScheduled ? Scheduled : null))
            ShowReturnedSeason();

        // A season still ahead is left alone, and one already closed stops here, so the steps
        // below run once per ending. A season without dates can't expire, but is closed when the
        // calendar is inactive.
        if (saves.Data is not { CurrentState: SeasonPassState.Offered or SeasonPassState.Started, Run: not { IsAhead: true } }
            || (!IsEventExpired && isScheduled))
            return;

        Log.Info("Season Pass: Event expired or calendar became inactive. Triggering completion flow.");
        // Kept before the state changes, so that the copy still says Offered or Started, the state
        // to restore if the clock goes back.
        saves.KeepSeason();
        saves.Data.CurrentState = SeasonPassState.RewardClaimRemaining;
        saves.SaveData();
        SeasonPassAnalytics.SendSimple("End");
        SeasonPassEventTypes.StateChanged.Raise(SeasonPassState.RewardClaimRemaining);
        SeasonPassUiController.TryEnqueueCompleteCanvasIfRewardClaimPending();
    }
}
