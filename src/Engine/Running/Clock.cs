namespace Engine;

/// <summary>The clocks of one run. Game time stands still while the program is minimised or the scale is 0.</summary>
sealed class Clock(Host host)
{
    /// <summary>Tolerance for summed frame times: a wait that ends this close after a frame ends in that frame.</summary>
    public const double Rounding = 1e-5;

    public double Now { get; private set; }

    public double Unscaled { get; private set; }

    public float Delta { get; private set; }

    public float UnscaledDelta { get; private set; }

    public float Scale { get; set; } = 1;

    public TimeSpan WallClockOffset { get; set; }

    public int Frame { get; private set; }

    public Host Host { get; } = host;

    public void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = seconds;
        Delta = seconds * Scale;
        Unscaled += UnscaledDelta;
        Now += Delta;
    }
}
