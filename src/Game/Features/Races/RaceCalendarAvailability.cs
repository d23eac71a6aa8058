namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells which races the live-ops calendar configures; none yet.</summary>
[StandIn("races")]
public static class RaceCalendarAvailability
{
    public static bool IsLegacyConfigured() => false;
}
