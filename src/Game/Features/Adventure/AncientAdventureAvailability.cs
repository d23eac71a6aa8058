using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Whether the adventure runs, and whether and when the player is asked to join.</summary>
public sealed class AncientAdventureAvailability(AncientAdventureSaveManager save, AncientAdventureAnalytics analytics)
{
    /// <summary>After a refusal, for the rest of the session.</summary>
    static readonly TimeSpan offerPause = TimeSpan.FromMinutes(30);

    static bool isOfferedThisSession;

    /// <summary>The joined day was still running while this game was open, so its end is worth a page.</summary>
    bool hasSeenDayRun;

    public static AncientAdventureSetup Setup => AncientAdventureSetup.Current;

    public bool IsAvailableToday =>
        save.CanUseCatalog && Setup.IsActive && (LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.AncientAdventure) || save.IsWaiting);

    public bool ShouldShowHomeButton => IsAvailableToday && !Data.IsEventCompleted;

    /// <summary>Won and lost levels count.</summary>
    public bool IsTrackingActive => IsAvailableToday && Data is { IsOfferShown: true, IsEventCompleted: false } && (IsToday || save.IsWaiting);

    /// <summary>A stage is won, and its gold not yet taken. Its day stays open until then, also after its end.</summary>
    public bool IsRewardLeft =>
        Data is { IsOfferShown: true, IsEventCompleted: false } && AncientAdventureCatalogMigration.HasUnsettledReward(Data) && IsAvailableToday;

    /// <summary>The joined day is over, or its last page waits.</summary>
    public bool ShouldShowFinished => Data.HasPendingEndScreen || (Data is { IsOfferShown: true, IsEventCompleted: false } && !IsToday && !save.IsWaiting);

    /// <summary>The player can join today.</summary>
    public bool IsOfferEligible =>
        ShouldShowHomeButton && !Data.IsOfferShown && GetSetPlayerDataValues.GetCheckPointRealStage() >= Setup.UnlockLevel;

    /// <summary>False for a while after the player said no.</summary>
    public bool CanOffer => !isOfferedThisSession || SinceRejection < TimeSpan.Zero || SinceRejection >= offerPause;

    AncientAdventureSaveData Data => save.CurrentData;

    bool IsToday => Data.LastEventDay == AncientAdventureDayWindow.CurrentWindowDayKey;

    /// <summary>Negative if the clock was set back.</summary>
    TimeSpan SinceRejection => TimeSpan.FromTicks(Time.UtcNow.Ticks - Data.LastOfferRejectedUtcTicks);

    public static void MarkOffered() => isOfferedThisSession = true;

    public static void ResetSession() => isOfferedThisSession = false;

    public void MarkRejected(bool isRejected)
    {
        var ticks = isRejected ? Time.UtcNow.Ticks : 0;
        if (Data.LastOfferRejectedUtcTicks == ticks)
            return;

        Data.LastOfferRejectedUtcTicks = ticks;
        save.SaveData();
    }

    /// <summary>Called every second.</summary>
    public void WatchDay(bool hasOpenPage)
    {
        if (IsToday)
            hasSeenDayRun = true;
        else if (Setup.IsActive && AncientAdventureDayWindow.Scheduled is not null)
            TryResetForNewDay(hasOpenPage);
    }

    /// <summary>
    /// Begins a new day, or goes on with one that a wrong clock has ended. It waits while a page is open, and while a reward of the old day is
    /// unpaid.
    /// </summary>
    public void TryResetForNewDay(bool hasOpenPage)
    {
        if (hasOpenPage || !save.TryReconcileCatalog(Setup) || !IsAvailableToday || IsToday || AncientAdventureCatalogMigration.HasUnsettledReward(Data)
            || AncientAdventureDayWindow.Scheduled is not { } scheduled || save.CreateDay(scheduled, Setup) is not { } next)
            return;

        if (!save.IsWaiting)
        {
            analytics.FlushPreviousDayEventEnded();
            if (hasSeenDayRun && Data is { IsOfferShown: true, IsEventCompleted: false } && next is { IsOfferShown: false, IsEventCompleted: false })
                (next.HasPendingEndScreen, next.EndScreenStageIndex) = (true, Data.CurrentStageIndex);
        }

        save.KeepDay();
        save.TryReplaceData(next);
    }
}
