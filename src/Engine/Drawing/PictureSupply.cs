using System.Diagnostics;

namespace Engine;

/// <summary>Gets pictures ready for the window, and spends only a few milliseconds of each frame on that.</summary>
sealed class PictureSupply(ArtCache cache)
{
    /// <summary>Up to this many pixels, such as for a counter, painting at once is cheaper than missing a frame.</summary>
    const int SmallPixels = 50_000;

    static readonly TimeSpan timePerPass = TimeSpan.FromMilliseconds(5);

    /// <summary>While the window keeps its last picture, no time goes into drawing.</summary>
    static readonly TimeSpan timePerHeldPass = TimeSpan.FromMilliseconds(12);

    /// <summary>A frame whose game logic takes longer, such as one that builds a page, has less time for pictures.</summary>
    static readonly TimeSpan usualLogicTime = TimeSpan.FromMilliseconds(4);

    /// <summary>For uploading, so that art also appears if the game logic is slow in every frame.</summary>
    static readonly TimeSpan leastTime = TimeSpan.FromMilliseconds(0.5);

    TimeSpan timeLeft;

    /// <summary>Null for a picture that must be complete, such as a screenshot.</summary>
    public WindowSurface? Window { get; set; }

    /// <summary>Begins a pass.</summary>
    /// <param name="frameTime">What the frame has taken so far.</param>
    public void RenewTime(TimeSpan frameTime, bool isHeld = false)
    {
        var usual = isHeld ? timePerHeldPass : timePerPass;
        timeLeft = TimeSpan.FromTicks(Math.Clamp((usual + usualLogicTime - frameTime).Ticks, leastTime.Ticks, usual.Ticks));
    }

    /// <summary>Leaves this pass no time for painting and uploading.</summary>
    public void EndTime() => timeLeft = TimeSpan.Zero;

    /// <summary>Lets this pass paint and upload all that it needs.</summary>
    public void LiftTimeLimit() => timeLeft = TimeSpan.MaxValue;

    public bool HasTimeLimit => timeLeft <= timePerHeldPass;

    /// <summary>Takes the next steps towards having the picture in the window. Null if it isn't there yet.</summary>
    /// <param name="paintsSmall">False leaves all painting to the workers.</param>
    public ArtPicture? Get(Art art, float scale, bool paintsSmall)
    {
        if (cache.Find(art, scale) is { } picture)
            return Upload(picture);

        if (!HasTimeLimit || (paintsSmall && timeLeft > leastTime && IsSmall(art, scale)))
            return GetAtOnce(art, scale);

        cache.PaintSoon(art, scale, isUrgent: true);
        return null;
    }

    /// <summary>Paints and uploads the picture, however long that takes.</summary>
    public ArtPicture GetAtOnce(Art art, float scale)
    {
        var start = Stopwatch.GetTimestamp();
        var picture = cache.Get(art, scale);
        while (!picture.IsUploaded)
            picture.UploadStep(Window!);

        timeLeft -= Stopwatch.GetElapsedTime(start);
        return picture;
    }

    /// <summary>The picture if it is in the window already.</summary>
    public ArtPicture? Find(Art art, float scale) =>
        cache.Find(art, scale) is { } picture && (picture.IsUploaded || Window is null) ? picture : null;

    static bool IsSmall(Art art, float scale) => art.Bounds.Width * art.Bounds.Height * MathF.Pow(scale * art.Detail, 2) <= SmallPixels;

    ArtPicture? Upload(ArtPicture picture)
    {
        while (!picture.IsUploaded && timeLeft > TimeSpan.Zero)
        {
            var start = Stopwatch.GetTimestamp();
            picture.UploadStep(Window!);
            timeLeft -= Stopwatch.GetElapsedTime(start);
        }

        return picture.IsUploaded ? picture : null;
    }
}
