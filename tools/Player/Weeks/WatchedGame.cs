using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The whole game from its splash screen on, with a list of the faults found in it. A logged error is a fault.</summary>
sealed class WatchedGame : IDisposable
{
    const float FrameLength = 0.1f;
    const int TapsInFaultReport = 6;

    readonly WeeksOptions options;
    readonly Queue<string> lastTaps = [];
    readonly HashSet<string> faults = [];
    bool needsPicture;

    /// <param name="save">Null for a fresh installation.</param>
    public WatchedGame(int seed, DateTime utc, WeeksOptions options, PreparedSave? save = null)
        : this(new HeadlessHost { StartSeed = seed, Utc = utc, DefersJobs = true }, options, save)
    {
    }

    public WatchedGame(HeadlessHost host, WeeksOptions options, PreparedSave? save)
    {
        Seed = host.StartSeed!.Value;
        (Random, this.options) = (new Random(Seed), options);
        Log.Written += OnLogged;
        Game = new HeadlessGame(save?.ApplyTo(VellacorGame.Definition) ?? VellacorGame.Definition, host) { FrameLength = FrameLength };
        Game.FrameEnded += OnFrameEnded;
        (Board, Disk) = (new PlayedGame(Game), new RefusingDisk(this));
    }

    public int Seed { get; }

    public Random Random { get; }

    public HeadlessGame Game { get; }

    public PlayedGame Board { get; }

    /// <summary>The seconds in which frames ran.</summary>
    public double PlayedSeconds { get; private set; }

    public int FaultCount => faults.Count;

    public int Kills { get; private set; }

    public RefusingDisk Disk { get; }

    /// <summary>False during the splash screen and while the level's scene is being set up.</summary>
    public static bool IsLoaded => HeartController.Instance is { IsReadyForRewards: true } && SaveLoadController.IsGameDataReady;

    /// <summary>Raised just before a button is tapped.</summary>
    public event Action<Tappable>? Tapping;

    /// <summary>Raised just before the player taps the screen without knowing a button.</summary>
    public event Action? TappingScreen;

    /// <summary>Raised just before a locked slot is bought.</summary>
    public event Action<SceneObject>? BuyingSlot;

    /// <summary>Raised just before the program is closed or killed.</summary>
    public event Action? Ending;

    public void AnnounceSlotPurchase(IPlaced slot) => BuyingSlot?.Invoke(slot.Object);

    public bool Roll(double chance) => Random.NextDouble() < chance;

    /// <summary>Rolls for a kill or for giving up.</summary>
    public bool RollMishap(double chance) => Roll(chance * options.Mishaps);

    public void Tap(Tappable button)
    {
        Trace(button.ToString());
        Tapping?.Invoke(button);
        Game.Tap(button.Place);
    }

    public void TapScreen()
    {
        Trace("taps the screen");
        TappingScreen?.Invoke();
        Game.Tap(Screen.Size / 2);
    }

    /// <summary>Closes the program, and opens it after a while.</summary>
    public void Close(TimeSpan duration)
    {
        Quit();
        Open(duration);
    }

    public void Quit()
    {
        SavePictureIfNeeded();
        Ending?.Invoke();
        Game.Runtime.Quit();
        Game.Host.FinishJobs();
    }

    /// <summary>Opens the program some time after <see cref="Quit"/>.</summary>
    public void Open(TimeSpan duration)
    {
        Trace($"closed for {duration:g}");
        Game.Host.Pass(duration.TotalSeconds);
        Game.Host.StartSeed = Random.Next();
        Game.Restart();
    }

    public void Kill()
    {
        Trace("killed");
        Kills++;
        Ending?.Invoke();
        Game.Host.StartSeed = Random.Next();
        Game.Kill();
    }

    public void Trace(string text)
    {
        lastTaps.Enqueue($"{Game.Host.Utc:MM-dd HH:mm:ss} {text}");
        if (options.Traces)
            Console.WriteLine(lastTaps.Last());

        if (lastTaps.Count > TapsInFaultReport)
            lastTaps.Dequeue();
    }

    /// <summary>Prints a fault with the taps that led to it, unless the same one was found before.</summary>
    public void Fail(string fault)
    {
        if (!faults.Add(fault))
            return;

        Console.WriteLine($"FAULT {faults.Count} of seed {Seed} at {Game?.Host.Utc:MM-dd HH:mm:ss}: {fault}");
        foreach (var tap in lastTaps)
            Console.WriteLine($"    {tap}");

        needsPicture = options.PictureFolder is not null;
    }

    public void Dispose()
    {
        SavePictureIfNeeded();
        Game.Dispose();
        Log.Written -= OnLogged;
    }

    void OnFrameEnded()
    {
        PlayedSeconds += FrameLength;
        SavePictureIfNeeded();
    }

    void SavePictureIfNeeded()
    {
        if (!needsPicture)
            return;

        needsPicture = false;
        Game.SavePicture(Path.Combine(Directory.CreateDirectory(options.PictureFolder!).FullName, $"{Seed}-{faults.Count}.png"), scale: 0.4f);
    }

    void OnLogged(LogLine line)
    {
        if (line.Level == LogLevel.Error && Disk?.Explains(line.Text) != true)
            Fail($"logged error: {line.Text}");
        else if (line.Level >= LogLevel.Warning && options.Traces)
            Console.WriteLine($"    warning: {line.Text}");
    }
}
