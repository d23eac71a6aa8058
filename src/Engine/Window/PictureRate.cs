namespace Engine;

/// <summary>
/// Decides which frames the window draws. While nobody plays and only scenery moves, fewer pictures do: drawing takes nearly all of the
/// processor's time, above all without a GPU. All times are in seconds.
/// </summary>
sealed class PictureRate(ScreenState screen, bool isDrawnByProcessor)
{
    /// <summary>So long after the last input nobody plays.</summary>
    const double RestDelay = 2;

    const int RestingPicturesWithGpu = 30;
    const int RestingPicturesWithoutGpu = 20;

    /// <summary>Allows a margin, as frames never start exactly on time.</summary>
    const double Margin = 0.8;

    double lastInput;
    double lastPicture = double.NegativeInfinity;

    public void NoteInput(double now) => lastInput = now;

    public bool IsDue(double now)
    {
        if (!screen.NeedsDrawing && !screen.HasMovedScenery)
            return false;

        var rate = screen.NeedsDrawing || now < lastInput + RestDelay
            ? screen.PicturesPerSecond
            : Math.Min(screen.PicturesPerSecond, isDrawnByProcessor ? RestingPicturesWithoutGpu : RestingPicturesWithGpu);
        return now >= lastPicture + Margin / rate;
    }

    public void NotePicture(double now) => lastPicture = now;
}
