using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>A picture that is painted once, by the first thread that gets to it.</summary>
sealed class Painting(Art art, float scale)
{
    readonly Lock gate = new();
    ExceptionDispatchInfo? failure;
    volatile ArtPicture? picture;
    volatile bool isDone;

    public bool IsUrgent { get; set; }

    /// <summary>Also true if painting failed.</summary>
    public bool IsDone => isDone;

    /// <summary>Null until it is painted, and if that failed.</summary>
    public ArtPicture? Picture => picture;

    /// <summary>Paints, or waits for the thread that does. A failure is kept for <see cref="Take"/>.</summary>
    public void Finish()
    {
        lock (gate)
        {
            try
            {
                if (!isDone)
                    picture = new ArtPicture(art, scale);
            }
            catch (Exception error)
            {
                failure = ExceptionDispatchInfo.Capture(error);
            }

            isDone = true;
        }
    }

    /// <summary>Finishes the picture and returns it, or throws what painting threw.</summary>
    public ArtPicture Take()
    {
        Finish();
        failure?.Throw();
        return picture!;
    }
}
