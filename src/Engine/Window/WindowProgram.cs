using System.Runtime;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs the game in a window: locks the data folder, opens the log and reports start-up errors.</summary>
public static unsafe class WindowProgram
{
    /// <summary>With fewer cores, warm-ups would only take time from the game's own threads.</summary>
    const int LeastCoresForWarmUps = 4;

    /// <summary>Plays until the window is closed. False: that wasn't possible, and the player was told why.</summary>
    public static bool Run(GameDefinition definition, WindowSettings settings)
    {
        var folder = settings.DataFolder ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), settings.Title);
        using var claim = DataFolderLock.Take(folder) ?? DataFolderLock.ShowOrReplace(folder);
        if (claim is null)
        {
            StandardOutput.TryWrite(Console.Error, $"{settings.Title} is running already; its window comes to the front.");
            return false;
        }

        NativeHeap.Configure();

        // Records which methods the start compiles; later starts compile them ahead, on another core.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("startup.profile");

        using var log = new LogFile(claim.Fault is null ? folder : null, settings.IsDeveloper);
        AppDomain.CurrentDomain.UnhandledException += (_, report) =>
        {
            Log.Error("Unhandled exception", (Exception)report.ExceptionObject);
            log.ArchiveLog();
        };

        TaskScheduler.UnobservedTaskException += (_, report) => Log.Error("An unobserved task failed", report.Exception);

        try
        {
            SystemLibraries.RequireOpenSsl();
            Play(definition, settings, claim);
            return true;
        }
        catch (NoWindowException lack)
        {
            Log.Error(lack.Message);
            Tell(settings.Title, $"{settings.Title} can't start: {lack.Message}");
            return false;
        }
        catch (Exception error)
        {
            Log.Error("Fatal error", error);
            Tell(settings.Title, $"{settings.Title} had to end: {error.GetBaseException().Message}\n\nDetails are in {log.ArchiveLog() ?? "its output"}.");
            return false;
        }
    }

    static void Play(GameDefinition definition, WindowSettings settings, DataFolderLock claim)
    {
        var memory = new PreferenceFile(claim.Folder, "window.json");
        using var window = new NativeWindow(settings, memory);
        var picture = new WindowPicture();

        // Opening the window and starting the game take about as long, so they go side by side.
        var starting = Task.Factory.StartNew(StartGame, TaskCreationOptions.LongRunning);
        window.Open();
        Log.Info($"Drawing: {window.Surface.Name}");

        var (runtime, firstPicture) = starting.GetAwaiter().GetResult();
        using var game = new WindowGame(runtime, picture, (WindowHost)runtime.Host, window, claim);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        try
        {
            game.ShowFirst(firstPicture);
            game.Play();
        }
        finally
        {
            game.End();
        }

        (Runtime, SKImage) StartGame()
        {
            LogFolders(settings, claim);
            return Start(definition, new WindowHost(settings, claim, window, memory), window, picture);
        }

        void Close(PosixSignalContext signal)
        {
            signal.Cancel = true;
            game.Close();
        }
    }

    static void LogFolders(WindowSettings settings, DataFolderLock claim)
    {
        Log.Info($"{settings.Title} on {RuntimeInformation.OSDescription}, data in {claim.Folder}");
        if (claim.Fault is { } fault)
            Log.Error("The data folder can't be written", fault);

        // Without any assets the program ends here.
        Log.Info($"Assets in {AssetFiles.Root}");
    }

    static (Runtime Runtime, SKImage FirstPicture) Start(GameDefinition definition, WindowHost host, NativeWindow window, WindowPicture picture)
    {
        var runtime = new Runtime(host, definition);
        runtime.Start();
        runtime.Frame(0);
        var first = picture.PaintFirst(window.FirstPixels, runtime);
        StartWarmUps(definition);
        return (runtime, first);
    }

    /// <summary>A first use loads code and reflects over types; workers do that while the first scene shows.</summary>
    static void StartWarmUps(GameDefinition definition)
    {
        if (Environment.ProcessorCount < LeastCoresForWarmUps)
            return;

        Task.Run(static () => SoundSystem.AllSounds);
        foreach (var job in definition.WarmUps)
            Task.Run(job);
    }

    static void Tell(string title, string text)
    {
        StandardOutput.TryWrite(Console.Error, text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }
}
