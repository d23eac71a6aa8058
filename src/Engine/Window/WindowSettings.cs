namespace Engine;

/// <summary>Window and host options, mostly set by testers.</summary>
public sealed record WindowSettings(string Title)
{
    /// <summary>The smallest size at which the game is readable.</summary>
    public static readonly SKSizeI LeastSize = new(360, 640);

    /// <summary>Null uses the system's application data folder.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Null keeps the cloud folder that was used last.</summary>
    public string? CloudFolder { get; init; }

    /// <summary>The wall clock's time at the start; it goes on from there.</summary>
    public DateTime? UtcAtStart { get; init; }

    public int? Seed { get; init; }

    public bool IsDeveloper { get; init; }

    /// <summary>Null restores the last size.</summary>
    public SKSizeI? Size { get; init; }

    public Art? Icon { get; init; }
}
