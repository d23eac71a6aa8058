namespace Quenmarsh.LiveOps;

/// <summary>The scheduler's clock.</summary>
public interface ITimeProvider
{
    DateTime UtcNow { get; }
}

public sealed class DeviceTimeProvider : ITimeProvider
{
    public DateTime UtcNow => Time.UtcNow;
}

/// <summary>The device's clock, shifted by its offset to the server at the last synchronisation.</summary>
public sealed class ServerSyncedTimeProvider : ITimeProvider
{
    TimeSpan? offset;

    public bool HasSync => offset is not null;

    public DateTime UtcNow => Time.UtcNow + offset.GetValueOrDefault();

    public void SetServerTime(DateTime serverUtc) => offset = serverUtc - Time.UtcNow;
}

public enum LiveOpsTimeMode { DeviceTime, ServerSynced }
