namespace Engine;

/// <summary>
/// The surroundings of the game: clock, folders, device. The window host answers with the real ones, the headless host with
/// whatever a test sets. Nothing in the game may ask which of them it is.
/// </summary>
public abstract class Host
{
    public abstract DateTime UtcNow { get; }

    public abstract double SecondsSinceStart { get; }

    public virtual TimeZoneInfo TimeZone => TimeZoneInfo.Local;

    /// <summary>Where everything the player has is kept.</summary>
    public abstract string DataFolder { get; }

    /// <summary>False: nothing can be written to that folder.</summary>
    public virtual bool KeepsData => true;

    /// <summary>Start value of the random generator; none = a new one each start.</summary>
    public virtual int? Seed => null;

    /// <summary>Switches on the tools of developers.</summary>
    public virtual bool IsDeveloper => false;

    /// <summary>The process ends with the run, so nothing of it has to be put back for the next one.</summary>
    internal virtual bool EndsProcess => false;

    public virtual DeviceFacts Device { get; } = DeviceFacts.OfThisMachine();

    /// <summary>What draws, in the words of its maker.</summary>
    public virtual string Graphics => "";

    /// <summary>Where the game's sound goes in this run.</summary>
    public virtual ISoundOutput OpenSound() => new SilentSoundOutput();

    public virtual string Clipboard { get; set; } = "";

    public virtual bool HasNetwork => false;

    /// <summary>
    /// A field of the screen (in its units, y up) wants typed text; null: none does any more. Texts are only heard in between,
    /// so that keyboards on the screen and input methods come and go at the right place.
    /// </summary>
    public virtual void TypeInto(SKRect? field) { }

    public virtual bool OpenAddress(string address) => false;

    /// <summary>
    /// Does a job beside the game's thread. It gets plain data and asks the game nothing; whoever started it takes the result
    /// back in a later frame.
    /// </summary>
    public virtual Task<T> Work<T>(Func<T> job) => Task.Run(job);

    /// <summary>A service outside the game that this host brings along. Null: the game does without.</summary>
    public virtual T? Service<T>() where T : class => null;

    /// <summary>The program asks to be closed.</summary>
    public virtual void Close() { }
}

/// <param name="InstallationId">Stays the same for one installation.</param>
/// <param name="Language">Two-letter code of the system's language; "en" when it names none.</param>
public sealed record DeviceFacts(string Model, string System, string Language, int MemoryMegabytes, string Processor, string Version, string InstallationId)
{
    public int ProcessorCount { get; init; } = Environment.ProcessorCount;

    /// <summary>0 where the system doesn't tell.</summary>
    public int ProcessorMegahertz { get; init; }

    /// <summary>0 where the system doesn't tell.</summary>
    public int GraphicsMegabytes { get; init; }

    public static DeviceFacts OfThisMachine() => new(
        "Desktop",
        global::System.Runtime.InteropServices.RuntimeInformation.OSDescription,
        global::System.Globalization.CultureInfo.CurrentUICulture is { Name: not "" } culture ? culture.TwoLetterISOLanguageName : "en",
        (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024)),
        $"{Environment.ProcessorCount} cores",
        typeof(DeviceFacts).Assembly.GetName().Version!.ToString(3),
        "");
}
