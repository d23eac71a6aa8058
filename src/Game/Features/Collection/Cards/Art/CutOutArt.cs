using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A card picture with a white rim like a paper cut-out, so that it reads on any backdrop. Its file is read when it is painted.</summary>
public sealed record CutOutArt(string Picture, float Length, float Rim = 2.8f, bool IsMirrored = false) : Art
{
    const float SmallPixels = 150;

    /// <summary>Turns the blurred shape white and hardens its edge, which widens it evenly and keeps its corners round.</summary>
    static readonly float[] hardWhite = [0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 14, -0.5f];

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(6 * Rim, below: 2 * Rim);

    public static string FileOf(string picture) => AssetFiles.Find($"art/cards/{Path.GetFileName(picture)}.webp");

    public override void Paint(SKCanvas canvas)
    {
        using var picture = SKImage.FromEncodedData(FileOf(Picture));
        if (picture is null)
        {
            Log.Error($"The card picture {Picture} is missing or broken");
            new MissingArt(Length, Length).Paint(canvas);
            return;
        }

        using var place = canvas.Moved(IsMirrored ? Length : 0, 0);
        canvas.Scale(IsMirrored ? -1 : 1, 1);
        var sampling = Length * canvas.TotalMatrix.MapRadius(1) < SmallPixels
            ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            : new SKSamplingOptions(SKCubicResampler.Mitchell);
        using var blur = SKImageFilter.CreateBlur(Rim, Rim);
        using var harden = SKColorFilter.CreateColorMatrix(hardWhite);
        using var white = SKImageFilter.CreateColorFilter(harden, blur);
        using var raised = SKImageFilter.CreateDropShadow(0, 1.8f * Rim, 1.5f * Rim, 1.5f * Rim, Palette.Shadow.Fade(0.45f), white);
        using var rim = new SKPaint { ImageFilter = raised };
        canvas.DrawImage(picture, SKRect.Create(Size), sampling, rim);
        canvas.DrawImage(picture, SKRect.Create(Size), sampling);
    }
}
