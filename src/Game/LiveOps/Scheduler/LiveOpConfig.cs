namespace Quenmarsh.LiveOps;

/// <summary>How one live op of the stand-alone scheduler starts, lasts and repeats.</summary>
public sealed class LiveOpConfig
{
    public string liveOpId = "";
    public string? displayName;
    public Sign? icon;
    public LiveOpStartMode startMode;
    public DateTime absoluteStartUtc;

    /// <summary>Hours after the first launch.</summary>
    public float relativeStartHours;

    public float durationHours = 24;
    public float cooldownHours;
    public bool repeatable;
    public DayOfWeek weeklyStartDay = DayOfWeek.Monday;
    public int weeklyStartHourUtc;
    public DayOfWeek weeklyEndDay = DayOfWeek.Thursday;
    public int weeklyEndHourUtc;
    public string? remoteToggleKey;
    public string? remoteStartUtcKey;
    public string? remoteEndUtcKey;

    /// <summary>A locked live op only starts by itself if this is set.</summary>
    public bool enabledByDefault = true;
}

public enum LiveOpStartMode { Manual, AbsoluteTime, RelativeToInstall, WeeklyRecurring, RemoteControlled }
