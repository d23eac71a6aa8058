using LiveOpCalendar;
using Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells which races the live-ops calendar holds. A race without an entry stays switched off until the program ends.</summary>
public static class RaceCalendarAvailability
{
    public static bool IsConfigured(LiveOpKey key) =>
        LiveOpsCalendarBasicRegistry.ActiveCalendarDTO.liveOpCalendarDayOfWeekDTOs?.Exists(
            entry => entry is { enabled: true } && entry.id == key.ToString()) is true;

    /// <summary>The car race is in the game and its calendar entry is enabled.</summary>
    public static bool IsLegacyConfigured() => RaceManager.Instance is not null && IsConfigured(LiveOpKey.LegacyRace);
}
