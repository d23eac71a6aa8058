namespace Quenmarsh.Vellacor.Endless;

/// <summary>The clock of daily and timed features: the device's local time, until a restored save supplies its own time zone.</summary>
[StandIn("live calendar")]
public static class CloudEventClock
{
    public static DateTime Now => Time.LocalNow;
}
