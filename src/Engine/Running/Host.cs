namespace Engine;

/// <summary>
/// The game's environment: clock, folders and device. The window host returns the real ones, the headless host what a test sets. Game
/// code must not check which host it has.
/// </summary>
public abstract class Host
{
    public abstract DateTime UtcNow { get; }

    public abstract double SecondsSinceStart { get; }

    public virtual TimeZoneInfo TimeZone => TimeZoneInfo.Local;

    /// <summary>The folder of the player's saved data.</summary>
    public abstract string DataFolder { get; }

    /// <summary>Where the local cloud service keeps its data by default: beside the player's data, so that it outlives them.</summary>
    public string OwnCloudFolder => $"{Path.TrimEndingDirectorySeparator(Path.GetFullPath(DataFolder))}-cloud";

    /// <summary>A folder that the cloud service was told to use instead; null for none.</summary>
    public virtual string? GivenCloudFolder => null;

    /// <summary>False: nothing can be written to that folder.</summary>
    public virtual bool KeepsData => true;

    /// <summary>Start value of the random generator; none = a new one each start.</summary>
    public virtual int? Seed => null;

    /// <summary>Enables the developer tools.</summary>
    public virtual bool IsDeveloper => false;

    /// <summary>The process exits with the run, so static fields needn't be reset.</summary>
    internal virtual bool EndsProcess => false;

    public virtual DeviceFacts Device { get; } = DeviceFacts.OfThisMachine();

    /// <summary>The renderer's name, as its driver reports it.</summary>
    public virtual string Graphics => "";

    /// <summary>Where the game's sound goes in this run.</summary>
    public virtual ISoundOutput OpenSound() => new SilentSoundOutput();

    public virtual string Clipboard { get; set; } = "";

    public virtual bool HasNetwork => false;

    /// <summary>The address of the desktop's message bus, over which a program can show notifications; null for none.</summary>
    public virtual string? MessageBus => null;

    /// <summary>
    /// Starts text input for a field (screen units, y up), or stops it for null. Positions on-screen keyboards and input methods.
    /// </summary>
    public virtual void TypeInto(SKRect? field) { }

    public virtual bool OpenAddress(string address) => false;

    /// <summary>Shows the system's dialog for a folder. Null if the player cancels it.</summary>
    /// <exception cref="IOException">The system has no such dialog.</exception>
    public virtual Task<string?> ChooseFolderAsync(string start) => Task.FromException<string?>(new IOException("There is no dialog for folders."));

    /// <summary>Runs a job on a worker thread. It must only use plain data; the caller receives the result in a later frame.</summary>
    public virtual Task<T> Work<T>(Func<T> job) => Task.Run(job);

    /// <summary>An external service that this host provides, or null.</summary>
    public virtual T? Service<T>() where T : class => null;

    /// <summary>The program asks to be closed.</summary>
    public virtual void Close() { }
}

/// <param name="InstallationId">Stays the same for one installation.</param>
/// <param name="Language">Two-letter code of the system's language; "en" when it names none.</param>
public sealed record DeviceFacts(string Model, string System, string Language, int MemoryMegabytes, string Processor, string Version, string InstallationId)
{
    /// <summary>The two-letter language of number and date formats; empty if unknown.</summary>
    public string FormatLanguage { get; init; } = "";

    /// <summary>The two-letter language that the system was installed with; empty if unknown.</summary>
    public string InstalledLanguage { get; init; } = "";

    public int ProcessorCount { get; init; } = Environment.ProcessorCount;

    /// <summary>0 if unknown.</summary>
    public int ProcessorMegahertz { get; init; }

    /// <summary>0 if unknown.</summary>
    public int GraphicsMegabytes { get; init; }

    public static DeviceFacts OfThisMachine() => new(
        "Desktop",
        global::System.Runtime.InteropServices.RuntimeInformation.OSDescription,
        global::System.Globalization.CultureInfo.CurrentUICulture is { Name: not "" } culture ? culture.TwoLetterISOLanguageName : "en",
        (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024)),
        $"{Environment.ProcessorCount} cores",
        typeof(DeviceFacts).Assembly.GetName().Version!.ToString(3),
        "")
    {
        FormatLanguage = global::System.Globalization.CultureInfo.CurrentCulture.TwoLetterISOLanguageName,
        InstalledLanguage = global::System.Globalization.CultureInfo.InstalledUICulture.TwoLetterISOLanguageName,
    };
}
