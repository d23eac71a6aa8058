namespace Engine;

/// <summary>
/// Sixty frames a second on any display. Where the display's own rhythm fits, it sets the pace, as nothing else moves as
/// evenly; elsewhere, and while nothing is drawn, a clock does. All times are in seconds.
/// </summary>
sealed class FramePace
{
    const double FrameLength = 1 / 60.0;

    /// <summary>How many frames a second a display may be off, and still be followed.</summary>
    const double Tolerance = 3;

    /// <summary>A frame that could begin this much before the display's turn shows that the display holds nobody back.</summary>
    const double Early = 0.001;

    /// <summary>Some displays begin to hold frames back only after a while.</summary>
    const int EarlyFramesAtMost = 40;

    double begin;
    double due;
    double owed;
    double rhythm;
    int earlyFrames;

    public FramePace(double now) => Restart(now);

    /// <summary>Time has passed in which no frame was due.</summary>
    public void Restart(double now)
    {
        begin = now - FrameLength;
        due = now;
    }

    /// <summary>Follows the display if every so many-th refresh makes sixty frames a second; gives that number, else 1.</summary>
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

    /// <summary>A frame begins. Gives its length, evened out, as no measurement is free of tremor.</summary>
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

    /// <summary>The frame is done. Gives the time until the next one may begin.</summary>
    /// <param name="wasDrawn">Then the display may have held it back already.</param>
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
