namespace Engine;

/// <summary>
/// Paces the game at 60 frames a second. Uses vertical sync if the refresh rate fits, otherwise a timer. All times are in seconds.
/// </summary>
sealed class FramePace
{
    const double FrameLength = 1 / 60.0;

    /// <summary>The largest deviation from 60 frames a second at which vertical sync is still used.</summary>
    const double Tolerance = 3;

    /// <summary>A frame that ends this much before the refresh shows that vertical sync isn't blocking.</summary>
    const double Early = 0.001;

    /// <summary>Some displays only start to block after a few frames.</summary>
    const int EarlyFramesAtMost = 40;

    double begin;
    double due;
    double owed;
    double rhythm;
    int earlyFrames;

    public FramePace(double now) => Restart(now);

    /// <summary>Restarts the pacing after a pause.</summary>
    public void Restart(double now)
    {
        begin = now - FrameLength;
        due = now;
    }

    /// <summary>Uses vertical sync if some swap interval gives 60 frames a second. Returns that interval, otherwise 1.</summary>
    public int Follow(double refreshRate)
    {
        var refreshes = Math.Max(1, (int)Math.Round(refreshRate / 60));
        var fits = Math.Abs(refreshRate / refreshes - 60) <= Tolerance;
        rhythm = fits ? refreshes / refreshRate : 0;
        earlyFrames = 0;
        return fits ? refreshes : 1;
    }

    /// <summary>From now on the clock sets the pace.</summary>
    public void FollowClock() => rhythm = 0;

    /// <summary>Starts a frame and returns its length, smoothed to remove jitter.</summary>
    public float Begin(double now)
    {
        var measured = now - begin;
        begin = now;
        var even = Math.Max(1, Math.Round(measured / FrameLength)) * FrameLength;
        if (Math.Abs(measured - even) > FrameLength / 5)
            return (float)measured;

        owed += measured - even;
        var paid = owed / 16;
        owed -= paid;
        return (float)(even + paid);
    }

    /// <summary>Ends a frame and returns the time to wait before the next one.</summary>
    /// <param name="wasDrawn">If true, vertical sync may already have waited.</param>
    public double End(double now, bool wasDrawn)
    {
        if (rhythm == 0 || !wasDrawn)
        {
            // A late frame doesn't make the next ones hurry.
            due = Math.Max(due + FrameLength, now);
            return due - now;
        }

        due = Math.Max(begin + rhythm - Early, now);
        earlyFrames = due > now ? earlyFrames + 1 : 0;
        if (earlyFrames > EarlyFramesAtMost)
            FollowClock();

        return due - now;
    }
}
