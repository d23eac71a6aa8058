namespace Quenmarsh.Vellacor.Endless;

/// <summary>The wall clock of everything that turns with the day. Both are the device's own until a restored save brings its time zone.</summary>
[StandIn("live calendar")]
public static class CloudEventClock
{
    public static DateTime Now => Time.LocalNow;
}
