namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Tells features whether their saved data is being replaced. A feature that keeps a file of its own loads it only while
/// <see cref="IsReady"/>, remembers <see cref="Version"/>, and saves only while <see cref="CanUse"/> accepts that version: what was
/// loaded before a restore must not overwrite what the restore installed.
/// </summary>
public static class CloudRestoreBoundary
{
    static string? pending;

    /// <summary>False while a restore or the clean-up of a deleted account is open.</summary>
    public static bool IsReady => pending is null;

    /// <summary>Rises with every restore.</summary>
    public static long Version { get; private set; }

    public static bool CanUse(long version) => IsReady && version == Version;

    /// <exception cref="InvalidOperationException">A restore is open.</exception>
    public static void RequireReady()
    {
        if (!IsReady)
            throw new InvalidOperationException("Feature data is unavailable during cloud restore.");
    }

    /// <param name="generation">Any id of this restore; it has nothing to do with that of a snapshot.</param>
    public static void Begin(string generation)
    {
        if (string.IsNullOrWhiteSpace(generation))
            throw new ArgumentException("A restore generation is required.", nameof(generation));

        if (!IsReady)
            throw new InvalidOperationException("A restore is already pending.");

        Version = checked(Version + 1);
        pending = generation;
    }

    public static void Complete(string generation)
    {
        if (IsReady || generation != pending)
            throw new InvalidOperationException("Restore generation has not been committed.");

        pending = null;
    }
}
