namespace Engine;

/// <summary>How the program wants its window and what it stands in. Testers set most of it, players nothing.</summary>
public sealed record WindowSettings(string Title)
{
    /// <summary>Below it, nobody could read the game.</summary>
    public static readonly SKSizeI LeastSize = new(360, 640);

    /// <summary>None: the place where the system keeps such data.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The wall clock's time at the start; it goes on from there.</summary>
    public DateTime? UtcAtStart { get; init; }

    public int? Seed { get; init; }

    public bool IsDeveloper { get; init; }

    /// <summary>None: as the player left it.</summary>
    public SKSizeI? Size { get; init; }

    public Art? Icon { get; init; }
}
