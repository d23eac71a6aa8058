using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Integration;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.LegacyRace.Runtime;

/// <summary>
/// Offers a new race up to three times a day, half an hour apart. It is decided on while the player is in a level, and shown at home.
/// </summary>
partial class RaceManager
{
    const int MaxDailyOffers = 3;
    const int MinutesBetweenOffers = 30;
    const int RejectionsBeforeLongPause = 3;
    const float OfferDelaySeconds = 1;

    /// <summary>In <see cref="Time.LocalNow"/>; null if none was shown since the program started.</summary>
    static long? lastOfferTicks;

    HomeTurn offerTurn = null!;
    Tween? offerTimer;

    /// <summary>An offer begins.</summary>
    public event Action? OnRaceOfferedEvent;

    /// <summary>An offer is being decided on, waits or shows.</summary>
    public bool RaceOfferContinue { get; private set; }

    /// <summary>The player opened the start popup with the home button.</summary>
    public bool IsOfferByClicking { get; private set; }

    static bool HasOfferGapPassed =>
        lastOfferTicks is not { } last || Math.Abs(Time.LocalNow.Ticks - last) >= MinutesBetweenOffers * TimeSpan.TicksPerMinute;

    /// <summary>The race is switched on and in today's calendar.</summary>
    public static bool IsAvailable => Config is { RaceActive: true } && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.LegacyRace);

    /// <param name="isRefused">The player doesn't want the race now: after an automatic offer the race rests, from the fourth time on for a day.</param>
    public void CloseOffer(bool isRefused)
    {
        if (isRefused && !IsOfferByClicking && !RaceActive)
        {
            var minutes = RejectRaceCount >= RejectionsBeforeLongPause ? LongestPauseMinutes : Config.RaceNextStartMinuteCount;
            RejectRaceCount++;
            NextRaceDate = Time.LocalNow.AddMinutes(minutes);
            Preferences.Flush();
        }

        RaceOfferContinue = false;
    }

    /// <summary>Ends the pause before the next race. For developers.</summary>
    public void FinishCooldown()
    {
        NextRaceDate = Time.LocalNow.AddSeconds(-1);
        Preferences.Delete(RejectCountKey);
        (lastOfferTicks, DailyOfferedCount) = (null, 0);
        CustomLogger.Log("[RaceManager] Cooldown finished/cleared! NextRaceDate set to past.", Color.Cyan);
    }

    void CheckOffer()
    {
        var today = Dates.Write(Time.LocalNow, "yyyy-MM-dd");
        if (LastOfferDateString != today)
            (DailyOfferedCount, LastOfferDateString) = (0, today);

        // The home pipeline has dropped the offer.
        if (GameStateManager.IsAtHome && offerTimer is null && offerTurn is { IsQueued: false, IsShowing: false })
            RaceOfferContinue = false;

        if (!GameStateManager.IsAtHome && !GameStateManager.IsInChallenge && !RaceOfferContinue && CanOffer())
            OfferRace();
    }

    bool CanOffer() =>
        DailyOfferedCount < MaxDailyOffers && HasOfferGapPassed && !RaceActive && !RewardCanBeClaimable && !IsInCooldown()
        && LegacyRaceActivation.IsUnlocked && EventOffers.IsOn(LiveOpKey.LegacyRace);

    void OfferRace()
    {
        RaceOfferContinue = true;
        OnRaceOfferedEvent?.Invoke();
        offerTimer = Tweens.Later(this, OfferDelaySeconds, () =>
        {
            offerTimer = null;
            IsOfferByClicking = false;
            if (IsAvailable)
                offerTurn.Request();
            else
                RaceOfferContinue = false;
        }).Unscaled();
    }
}
