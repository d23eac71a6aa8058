using System.Globalization;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A racer's vehicle. Derived arts paint around their own origin, about 200 wide.</summary>
public abstract record VehicleArt(RacerLook Racer, int? Score) : Art
{
    static readonly float[] withoutColor =
    [
        0.21f, 0.5f, 0.1f, 0, 0.16f, 0.21f, 0.5f, 0.1f, 0, 0.15f, 0.21f, 0.5f, 0.1f, 0, 0.17f, 0, 0, 0, 0.85f, 0,
    ];

    /// <summary>For the home button of a locked race.</summary>
    public bool IsGrey { get; init; }

    public sealed override SKSize Size => new(Body.Width, Body.Height);

    /// <summary>The origin's place in the picture.</summary>
    public SKPoint Origin => new(-Body.Left, -Body.Top);

    /// <summary>The y of the lowest point, on which it stands.</summary>
    public abstract float Foot { get; }

    /// <summary>Where a winner's crown sits.</summary>
    public abstract SKPoint Crown { get; }

    /// <summary>The picture's edges around the origin.</summary>
    protected abstract SKRect Body { get; }

    protected SKColor Color => Racer.Color;

    protected SKColor Ink => Color.Dark(0.66f);

    public sealed override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Origin.X, Origin.Y);
        if (!IsGrey)
        {
            PaintVehicle(canvas);
            return;
        }

        using var filter = SKColorFilter.CreateColorMatrix(withoutColor);
        using var grey = new SKPaint { ColorFilter = filter };
        canvas.SaveLayer(grey);
        PaintVehicle(canvas);
        canvas.Restore();
    }

    protected abstract void PaintVehicle(SKCanvas canvas);

    protected void PaintScore(SKCanvas canvas, float x, float y, float star, TextStyle style)
    {
        if (Score is { } score)
            TextPainter.Draw(canvas, score.ToString(CultureInfo.InvariantCulture), x, y, style);
        else
            canvas.DrawCentred(new IconArt(Icon.Star, star), x, y);
    }

    protected TextStyle Digits(float size) =>
        new("display", size, SKColors.White) { Outline = Ink, OutlineWidth = MathF.Max(3, 0.09f * size), Depth = 0.06f * size };
}
