/*
 * Answers the runtime's questions about time, folders, options and the desktop, from the settings,
 * the data folder's lock and the system. It is created on the thread that starts the game while
 * the window opens on another, so it shares the window and the preference file with that work.
 * WindowGame takes its time from it, listens to TypingChanged and ends its loop once Close has set
 * IsClosing.
 */
using System.Diagnostics;
using System.Net.NetworkInformation;
using static SDL.SDL3;

namespace Engine;

/// <summary>The host for real play: the machine's clock, network, clipboard and browser.</summary>
sealed class WindowHost : Host
{
    static readonly TimeSpan networkNewsLast = TimeSpan.FromSeconds(5);

    readonly WindowSettings settings;
    readonly NativeWindow window;
    readonly PreferenceFile memory;
    readonly Stopwatch sinceCreation = Stopwatch.StartNew();
    readonly double secondsBefore;
    readonly TimeSpan clockLead;
    DeviceFacts? device;
    /// <summary>
    /// Its default lies far in the past, so the first look at HasNetwork asks the system; after
    /// that an answer serves for five seconds.
    /// </summary>
    DateTime networkAsked;
    bool hasNetwork;

    public WindowHost(WindowSettings settings, DataFolderLock claim, NativeWindow window, PreferenceFile memory)
    {
        this.settings = settings;
        this.window = window;
        this.memory = memory;
        DataFolder = claim.Folder;
        KeepsData = claim.Fault is null;
        using var process = Process.GetCurrentProcess();
        // The stopwatch starts only with this object, so the time the process ran before is added:
        // 0.8 seconds before and 2 since give 2.8. A wall clock set back meanwhile would give a
        // negative span, hence the 0.
        secondsBefore = Math.Max(0, (DateTime.Now - process.StartTime).TotalSeconds);
        // A fixed lead lets the chosen time run on: if the start is to be 12:00 and it is 9:00,
        // the lead is three hours, and ten minutes later UtcNow says 12:10.
        clockLead = settings.UtcAtStart is { } start ? start - DateTime.UtcNow : TimeSpan.Zero;
    }

    public override DateTime UtcNow => DateTime.UtcNow + clockLead;

    public override double SecondsSinceStart => secondsBefore + sinceCreation.Elapsed.TotalSeconds;

    public override string DataFolder { get; }

    public override string? GivenCloudFolder => settings.CloudFolder;

    public override bool KeepsData { get; }

    public override int? Seed => settings.Seed;

    public override bool IsDeveloper => settings.IsDeveloper;

    internal override bool EndsProcess => true;

    /// <summary>
    /// Made at the first request and kept, so later requests don't go through Installation and the
    /// preference file again.
    /// </summary>
    public override DeviceFacts Device =>
        device ??= DeviceFacts.OfThisMachine() with { InstallationId = Installation() };

    public override string Graphics => window.Surface.Name;

    public override ISoundOutput OpenSound()
    {
        // The game may start while the window is opening, and SDL must not be initialised concurrently.
        _ = window.Surface;
        return new SdlSoundOutput();
    }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override bool HasNetwork
    {
        get
        {
            if (DateTime.UtcNow - networkAsked > networkNewsLast)
            {
                hasNetwork = NetworkInterface.GetIsNetworkAvailable();
                networkAsked = DateTime.UtcNow;
            }

            return hasNetwork;
        }
    }

    public override string? MessageBus =>
        OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 } address ? address : null;

    public bool IsClosing { get; private set; }

    /// <summary>The field that wants typed text, in units of the screen.</summary>
    public event Action<SKRect?>? TypingChanged;

    public override void TypeInto(SKRect? field) => TypingChanged?.Invoke(field);

    /// <summary>Opens pages and mail only: an address may come from outside, and must not start programs.</summary>
    public override bool OpenAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "https" or "http" or "mailto" && SDL_OpenURL(address);

    public override Task<string?> ChooseFolderAsync(string start) => window.ChooseFolderAsync(start);

    public override void Close() => IsClosing = true;

    /// <summary>The installation id, generated at the first start.</summary>
    string Installation()
    {
        const string Key = "installation";
        if (!memory.Has(Key))
            memory.SetText(Key, Guid.NewGuid().ToString("N"));

        memory.Flush();
        return memory.GetText(Key);
    }
}
