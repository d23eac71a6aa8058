namespace Services;

/// <summary>What the cloud services need from the device before any of them can be used.</summary>
public interface ICloudPlatform
{
    static ICloudPlatform Current => Service.Of<ICloudPlatform, LocalCloudPlatform>();

    /// <summary>Whether crash reporting counts an uncaught exception as a crash.</summary>
    bool ReportsUncaughtExceptionsAsFatal { get; set; }

    Task<DependencyStatus> CheckAndFixDependenciesAsync();
}

public enum DependencyStatus
{
    Available,
    UnavailableDisabled,
    UnavailableInvalid,
    UnavilableMissing,
    UnavailablePermission,
    UnavailableUpdaterequired,
    UnavailableUpdating,
    UnavailableOther,
}

/// <summary>The local services depend on nothing.</summary>
sealed class LocalCloudPlatform : ICloudPlatform
{
    public bool ReportsUncaughtExceptionsAsFatal { get; set; }

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);
}
