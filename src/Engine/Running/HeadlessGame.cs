namespace Engine;

/// <summary>Runs the game without window, sound device or wall clock. Tests and tools advance time, tap, draw and restart it.</summary>
public sealed partial class HeadlessGame : IDisposable
{
    readonly GameDefinition definition;

    public HeadlessGame(GameDefinition definition, HeadlessHost? host = null)
    {
        this.definition = definition;
        Host = host ?? new HeadlessHost();
        Runtime = Start();
    }

    public HeadlessHost Host { get; }

    /// <summary>Seconds per frame. Longer frames, up to 0.1 s, make long simulations faster.</summary>
    public float FrameLength { get; set; } = 1 / 60f;

    public Runtime Runtime { get; private set; }

    /// <summary>Raised after each frame, for tools that watch the game.</summary>
    public event Action? FrameEnded;

    /// <summary>Lets time pass, frame by frame.</summary>
    public void Advance(float seconds)
    {
        for (var left = seconds; left > 0.0001f; left -= FrameLength)
            Frame();
    }

    public void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Host.FinishJobs();
            Host.Pass(FrameLength);
            Runtime.Frame(FrameLength);

            // None may still write files while a test looks at them.
            if (!Host.DefersJobs)
                Host.FinishJobs();

            FrameEnded?.Invoke();
        }
    }

    /// <summary>Advances until the condition holds; false on time-out.</summary>
    public bool AdvanceUntil(Func<bool> condition, float atMost = 30)
    {
        for (var left = atMost; left > 0; left -= FrameLength)
        {
            if (condition())
                return true;

            Frame();
        }

        return condition();
    }

    /// <summary>Draws the current screen.</summary>
    /// <param name="scale">1 = 1080 × 1920 pixels.</param>
    public SKImage Draw(float scale = 1)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(Screen.Width * scale), (int)(Screen.Height * scale)));
        surface.Canvas.Clear(SKColors.Black);
        Runtime.Draw(surface.Canvas, scale);
        return surface.Snapshot();
    }

    /// <summary>Draws a window of any shape: the screen, and what continues around it.</summary>
    public SKImage DrawWindow(SKSizeI pixels) => new WindowPicture().PaintFirst(pixels, Runtime);

    public void SavePicture(string file, float scale = 1)
    {
        using var picture = Draw(scale);
        SavePicture(picture, file);
    }

    public static void SavePicture(SKImage picture, string file)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }

    /// <summary>Minimises the window for a while: real time passes, the game stands still.</summary>
    public void Minimise(double seconds)
    {
        Runtime.Focus(false);
        Runtime.Pause(true);
        Host.Pass(seconds);
        Runtime.Pause(false);
        Runtime.Focus(true);
    }

    /// <summary>Closes the program and starts it again on the same data folder.</summary>
    public void Restart()
    {
        Runtime.Quit();
        if (Host.DefersJobs)
            Host.FinishJobs();

        Runtime = Start();
    }

    /// <summary>Simulates a crash and starts again: no callbacks run and nothing more is written.</summary>
    public void Kill()
    {
        Host.AbandonJobs();
        Runtime = Start();
    }

    public void Dispose()
    {
        Runtime.Quit();
        Host.FinishJobs();
        Host.DeleteOwnFolder();
    }

    Runtime Start()
    {
        var runtime = new Runtime(Host, definition);
        runtime.Start();
        return runtime;
    }
}
