/*
 * Paints an icon file at a given length, with an optional shadow and grey filter. Paint works out
 * how many device pixels the icon covers, and Load decodes the file and halves it towards that
 * size before the final smooth scaling. The decoding happens on each Paint. If it fails, an error
 * is logged and MissingArt is drawn instead.
 */
namespace UiKit;

/// <summary>A painted icon with a soft shadow under it.</summary>
/// <param name="Name">The file in <c>assets/art/icons/</c>, without its extension.</param>
public sealed record IconArt(string Name, float Length, float Shadow = 0.3f) : Art
{
    /// <summary>
    /// Rows give red, green, blue and alpha; the last column is added. White becomes 0.93, 0.92, 1,
    /// a faintly blue grey, and alpha drops to 0.85.
    /// </summary>
    static readonly float[] withoutColor =
    [
        0.33f, 0.4f, 0.17f, 0, 0.03f,
        0.3f, 0.4f, 0.2f, 0, 0.02f,
        0.3f, 0.4f, 0.25f, 0, 0.05f,
        0, 0, 0, 0.85f, 0,
    ];

    /// <summary>
    /// Looked up by the enum's number, so Icon must keep counting from 0 without gaps.
    /// </summary>
    static readonly string[] fileNames = [.. Enum.GetValues<Icon>().Select(FileName)];

    public IconArt(Icon Icon, float Length, float Shadow = 0.3f) : this(fileNames[(int)Icon], Length, Shadow)
    {
    }

    /// <summary>Draws it in greyscale, for disabled controls.</summary>
    public bool IsGrey { get; init; }

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.1f * Length, below: 0.06f * Length);

    public override void Paint(SKCanvas canvas)
    {
        var file = AssetFiles.Find($"art/icons/{Name}.webp");
        // MapRadius turns the length into device pixels, so a zoomed canvas gets a sharper
        // picture.
        using var picture = Load(file, Length * canvas.TotalMatrix.MapRadius(1));
        if (picture is null)
        {
            Log.Error($"The picture {file} is missing or broken");
            new MissingArt(Length, Length).Paint(canvas);
            return;
        }

        using var shadow = Shadow > 0
            ? SKImageFilter.CreateDropShadow(0, 0.045f * Length, 0.035f * Length, 0.035f * Length, Palette.Shadow.Fade(Shadow))
            : null;
        using var grey = IsGrey ? SKColorFilter.CreateColorMatrix(withoutColor) : null;
        using var paint = new SKPaint { IsAntialias = true, ImageFilter = shadow, ColorFilter = grey };
        canvas.DrawImage(picture, SKRect.Create(Size), new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }

    /// <summary>Halves the image until it is under twice its displayed size, which keeps small icons crisp.</summary>
    static SKImage? Load(string file, float pixels)
    {
        var picture = SKImage.FromEncodedData(file);
        // For 100 pixels the limit is 210, so a width of 512 goes to 256, then 128. A null picture
        // ends the loop at once, and the floor of 2 keeps the width from being halved to 0.
        while (picture?.Width > Math.Max(2, 2.1f * pixels))
        {
            // Frees each larger image once its half exists.
            using var larger = picture;
            picture = Halve(larger);
        }

        return picture;
    }

    static SKImage Halve(SKImage picture)
    {
        // At exactly half size, linear sampling averages blocks of two by two pixels.
        var half = new SKImageInfo(picture.Width / 2, picture.Height / 2);
        using var surface = SKSurface.Create(half);
        surface.Canvas.DrawImage(picture, SKRect.Create(half.Size), new SKSamplingOptions(SKFilterMode.Linear));
        return surface.Snapshot();
    }

    /// <summary>The icon's name in kebab case.</summary>
    static string FileName(Icon icon) =>
        string.Concat(icon.ToString().Select((letter, index) => index > 0 && char.IsUpper(letter) ? $"-{letter}" : $"{letter}"))
            .ToLowerInvariant();
}
