/*
 * Limits drawing to the filled part of a picture. Draw calls ClipToFilled only for amounts between
 * 0 and 1, and wraps it in Save and Restore, which removes the clip again. Straight fillings move
 * one edge of a rectangle; round ones clip to a wedge that is cached until its shape changes.
 */
namespace Engine;

partial class Picture
{
    /// <summary>Shadows and glow reach beyond the rectangle.</summary>
    const float ClipMargin = 200;

    /// <summary>
    /// Owned here and disposed when replaced; wedgeShape holds the values it was built from.
    /// </summary>
    SKPath? wedge;
    (SKRect, FillFrom, float, float) wedgeShape;

    void ClipToFilled(Pen pen)
    {
        var (width, height) = (pen.Size.Width, pen.Size.Height);
        var shown = new SKRect(-ClipMargin, -ClipMargin, width + ClipMargin, height + ClipMargin);
        // Only the moving edge loses its margin: a width of 200 filled to 0.25 from the left shows
        // -200 to 50.
        switch (FillFrom)
        {
            case FillFrom.Left:
                shown.Right = width * FillAmount;
                break;
            case FillFrom.Right:
                shown.Left = width * (1 - FillAmount);
                break;
            case FillFrom.Bottom:
                shown.Top = height * (1 - FillAmount);
                break;
            case FillFrom.Top:
                shown.Bottom = height * FillAmount;
                break;
            default:
                ClipToWedge(pen.Canvas, shown);
                return;
        }

        pen.Canvas.ClipRect(shown, SKClipOperation.Intersect, antialias: !Pen.IsUpright(pen.Canvas.TotalMatrix));
    }

    void ClipToWedge(SKCanvas canvas, SKRect area)
    {
        var shape = (area, FillFrom, FillAngle, FillAmount);
        if (wedge is null || wedgeShape != shape)
        {
            wedge?.Dispose();
            wedge = Wedge(area);
            wedgeShape = shape;
        }

        canvas.ClipPath(wedge, SKClipOperation.Intersect, antialias: true);
    }

    SKPath Wedge(SKRect area)
    {
        // The radius is the area's whole diagonal, twice the distance to a corner, so the arc
        // stays outside the area.
        var radius = new Vector2(area.Width, area.Height).Length();
        var circle = new SKRect(area.MidX - radius, area.MidY - radius, area.MidX + radius, area.MidY + radius);
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.MidY);
        // Skia measures angles from the right, hence the -90. Without a forced move, a line joins
        // the centre to the arc.
        builder.ArcTo(circle, FillAngle - 90, FillAmount * (FillFrom == FillFrom.Clockwise ? 360 : -360), forceMoveTo: false);
        builder.Close();
        return builder.Detach();
    }
}

/// <summary>The side, or the direction of rotation, from which a picture fills.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Clockwise, Anticlockwise }
