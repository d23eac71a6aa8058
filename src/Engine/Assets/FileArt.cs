/*
 * Decodes a picture file once, in the constructor, and paints it from memory.
 */
namespace Engine;

/// <summary>A picture file, at its own size.</summary>
sealed record FileArt : Art
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKImage image;

    public FileArt(string file)
    {
        using var encoded = SKImage.FromEncodedData(file) ?? throw new InvalidDataException("it is not a picture.");
        // The raster copy owns its decoded pixels, so the encoded image can be disposed and
        // painting needn't decode.
        image = encoded.ToRasterImage(ensurePixelData: true);
    }

    public override SKSize Size => new(image.Width, image.Height);

    public override void Paint(SKCanvas canvas) => canvas.DrawImage(image, SKRect.Create(Size), smooth);
}
