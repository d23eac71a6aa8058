using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One step of an explanation: a round window and a sentence.</summary>
/// <param name="Window">Creates the window for the feature's colour.</param>
public sealed record InfoStep(Func<SKColor, RoundWindowArt> Window, Phrase Sentence)
{
    /// <summary>A window that shows one picture.</summary>
    public InfoStep(Sign picture, Phrase sentence)
        : this(color => new PictureWindowArt(color, picture.At(PictureWindowArt.PictureLength, SKColors.White)), sentence) { }

    /// <summary>A window of the feature's own.</summary>
    public InfoStep(RoundWindowArt window, Phrase sentence) : this(_ => window, sentence) { }
}
