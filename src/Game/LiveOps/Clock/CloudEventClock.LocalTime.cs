using LiveOpCalendar;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

partial class CloudEventClock
{
    /// <summary>
    /// Gives a bound clock back to the device, unless something that runs would end by it, or would not have begun yet; then the next
    /// start tries again. To be called while no game is loaded.
    /// </summary>
    public static void ReturnToLocalTime()
    {
        if (!IsBound)
            return;

        var change = Time.LocalNow.Ticks - Now.Ticks;
        if (change != 0 && (IsCycleCut(change) || IsStoredTimePassed(change)))
            return;

        Preferences.Delete(PreferenceKey);
        Bind(null);
    }

    /// <summary>An event that stores no end of its own would be in another cycle. The adventure counts if the player has begun today's.</summary>
    static bool IsCycleCut(long change) =>
        IsCut(LiveOpKey.WeeklyContest, change)
        || (IsCut(LiveOpKey.AncientAdventure, change) && BackupPreferences.Text(AncientAdventureSaveManager.SaveKey) is { } text
            && EventSnapshotJson.Read<AncientAdventureSaveData>(text).LastEventDay == AncientAdventureDayWindow.CurrentWindowDayKey);

    static bool IsCut(LiveOpKey key, long change) =>
        Cycle.Of(LiveOpsCalendarBasicRegistry.GetActiveConfig(key)) is { } cycle
        && Now.AddTicks(change) is var later && (later < cycle.Start || later >= cycle.End);

    /// <summary>A time that an event has stored lies between the clock's time and the device's.</summary>
    static bool IsStoredTimePassed(long change)
    {
        var (now, other) = (Time.UtcNow.Ticks, Time.UtcNow.Ticks + change);
        var clock = new DateTimeOffset(now, TimeSpan.Zero).ToOffset(TimeSpan.FromMinutes(sourceOffsetMinutes!.Value));
        return RestoreLocalStorage.EventCatalog(BackupPreferences.Inventory(), "clock").Specs.Values
            .Where(static spec => spec.Kind > EventValueKind.Text && Preferences.Has(spec.Key))
            .SelectMany(spec => DatesOf(spec, clock))
            .Any(date => date.UtcTicks > Math.Min(now, other) && date.UtcTicks <= Math.Max(now, other));
    }

    static List<EventDateAnchor> DatesOf(EventStorageSpec spec, DateTimeOffset clock)
    {
        List<EventDateAnchor> dates = [];
        try
        {
            EventPayloads.Canonicalize(BackupPreferences.Read(spec), spec, clock, dates);
        }
        catch (InvalidDataException error)
        {
            // Its feature sets it aside.
            Log.Warning($"The dates of '{spec.Key}' can't be read: {error.Message}");
        }

        return dates;
    }
}
