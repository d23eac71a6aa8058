using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceCommon.Scripts.Core;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.LegacyRace.Runtime;

/// <summary>Keeps a wrong clock, a flight or summer time from deciding the race, whose dates are on the device's clock.</summary>
partial class RaceManager
{
    const string StatePrefix = "Race_";
    const string OpponentsKey = "RacerOpponentsData";
    const string ZoneKey = KeptRuns.KeyPrefix + "LegacyRace_Zone";

    readonly ClockLeaps leaps = new("LegacyRace", BelongsToRace);

    /// <summary>The distance of the device's clock from UTC.</summary>
    int? zoneMinutes;

    string? RunInProgress => RaceActive || RewardCanBeClaimable ? RaceId : null;

    static bool BelongsToRace(string key) =>
        key.StartsWith(StatePrefix, StringComparison.Ordinal) || key is PlayCountKey or ClaimableKey or OpponentsKey or LegacyRaceClaimPersistence.Key;

    /// <summary>Called before anything else looks at the time.</summary>
    void FollowClock()
    {
        FollowZone();
        if (!leaps.HasLeapt(GetFirstSeen))
            return;

        if (leaps.TryUndo(RunInProgress, Move))
        {
            Opponents.Reload();
            CustomLogger.Log("[RaceManager] The clock is right again. The race goes on from before.", Color.Green);
        }
        else if (RunInProgress is { } race)
        {
            leaps.Follow(race, Move);
        }

        // No pause after a race is longer.
        if (leaps.WasBack && Time.LocalNow.AddMinutes(Config.RaceNextStartMinuteCount) is var latest && NextRaceDate > latest)
            NextRaceDate = latest;

        Preferences.Flush();
        InitializeRaceButton();

        void Move(TimeSpan by) => (StartDate, EndDate) = (StartDate + by, EndDate + by);
    }

    /// <summary>A save that doesn't know its last frame may hold a race that was begun on a clock that was ahead.</summary>
    static DateTime GetFirstSeen() =>
        Instance is { RaceActive: true, StartDate: var start } && start > Time.LocalNow ? Time.ToUtc(start) : Time.UtcNow;

    /// <summary>Moves the dates with the device's clock when that changes its distance from UTC.</summary>
    void FollowZone()
    {
        var minutes = (int)Math.Round((Time.LocalNow - Time.UtcNow).TotalMinutes);
        if (minutes == zoneMinutes)
            return;

        var known = int.TryParse(Preferences.GetText(ZoneKey), CultureInfo.InvariantCulture, out var stored) ? stored : minutes;
        var change = TimeSpan.FromMinutes(minutes - known);
        zoneMinutes = minutes;
        Preferences.SetText(ZoneKey, minutes.ToString(CultureInfo.InvariantCulture));
        if (change != TimeSpan.Zero)
            (StartDate, EndDate, NextRaceDate) = (StartDate + change, EndDate + change, NextRaceDate + change);
    }
}
