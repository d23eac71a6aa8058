using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Draws a standing coin. The rear coin of a bundle also draws the bundle's shadow
/// on the coin behind, and the glow around a lifted bundle.
/// </summary>
public sealed class VudoVisual : WorldVisual
{
    static readonly BundleShadowArt shadow = new();
    static readonly BundleShadowArt liftedShadow = new(Lifted: true);
    static readonly BundleGlowArt[] glows = [.. Enumerable.Range(1, SlotPlan.Places).Select(static coins => new BundleGlowArt(coins))];

    /// <summary>From this height on, a coin's shadow can't be seen.</summary>
    const float MaxShadowHeight = 6;

    /// <summary>Many coins fly together, and their shadows add up.</summary>
    const float FlightShadowAlpha = 0.35f;

    const float PreviewRadius = 40;

    static readonly GlowArt previewGlow = new(PreviewRadius + 12, Palette.Shadow, 0.8f);

    CoinArt? preview;
    StandingCoinArt? art;
    CoinSideArt? side;
    StandingCoinArt? closedShutter;
    float closedShare;

    public VudoBase Coin { get; set; } = null!;

    public StandingCoinArt? Art
    {
        get => art;
        set
        {
            art = value;
            side = value is null ? null : new CoinSideArt(value.Value, value.Kind);
            if (side is not null)
                Screen.PaintSoon(side);

            Redraw();
        }
    }

    /// <summary>Draws the upper share of the coin with its shutter closed; 0 draws none.</summary>
    public void ShowClosingShutter(float share)
    {
        closedShare = share;
        closedShutter = share > 0 ? closedShutter ?? art! with { Kind = CoinKind.ClosedShutter } : null;
        Redraw();
    }

    protected override void WhenStarted() => Screen.PaintSoon([shadow, liftedShadow, .. glows]);

    protected override void Draw(Pen pen)
    {
        if (art is null)
            return;

        // The middle of the face lies on the coin's place.
        var face = art.FaceCentre;
        var (left, top) = (Offset.X - face.X, -Offset.Y - face.Y);
        if (Coin.MemberOfSlotPlacePoint is { } place)
        {
            if (Coin.IsOnPlace)
                DrawBehind(pen, place, left, top);
            else if (Coin.IsInAir)
                DrawShadowBelow(pen, left, top);
        }

        DrawSide(pen, left, top);
        pen.Draw(art, left, top);
        if (closedShutter is null)
            return;

        pen.Canvas.Save();
        pen.Canvas.ClipRect(SKRect.Create(left, top, art.Size.Width, art.Size.Height * closedShare));
        pen.Draw(closedShutter, left, top);
        pen.Canvas.Restore();
    }

    void DrawBehind(Pen pen, SlotPlacePoint place, float left, float top)
    {
        if (place.Below?.attachedVudo is not { IsOnPlace: true } behind)
        {
            if (place.Below is null && Coin.IsLifted)
                DrawGlow(pen, place, left, top);

            return;
        }

        var isSameBundle = behind.vudoIndex == Coin.vudoIndex && behind.vudoUsageType == Coin.vudoUsageType;
        if (isSameBundle && behind.IsLifted == Coin.IsLifted)
            return;

        pen.Draw(Coin.IsLifted ? liftedShadow : shadow, left, top);
        if (!Coin.IsLifted)
            return;

        DrawGlow(pen, place, left, top);
        if (!behind.IsLifted)
            DrawPreview(pen, behind, left, top);
    }

    /// <summary>A lifted bundle covers the next coin, so a small copy of that is shown above it.</summary>
    void DrawPreview(Pen pen, VudoBase behind, float left, float top)
    {
        if (behind.Art is not { } next)
            return;

        if (preview is null || (preview.Value, preview.Kind) != (next.Value, next.Kind))
            preview = new CoinArt(next.Value, PreviewRadius, next.Kind);

        var (x, y) = (left + CoinHull.Diameter / 2, top - PreviewRadius - 2);
        pen.Draw(previewGlow, x - previewGlow.Radius, y - previewGlow.Radius);
        pen.Draw(preview, x - PreviewRadius, y - PreviewRadius);
    }

    /// <summary>The shadow fades and drops with height, and ignores the coin's rotation.</summary>
    void DrawShadowBelow(Pen pen, float left, float top)
    {
        var height = Math.Clamp(Coin.Object.Transform.LocalPosition.Y, 0, MaxShadowHeight);
        var color = pen.Color;
        pen.Color = color.WithAlpha((byte)(color.Alpha * FlightShadowAlpha * (1 - height / MaxShadowHeight)));
        pen.Canvas.Save();
        pen.Canvas.SetMatrix(Upright(pen, 1));
        pen.Draw(liftedShadow, left, top + height * Camera.UnitUp);
        pen.Canvas.Restore();
        pen.Color = color;
    }

    /// <summary>Draws the back face and the side of a flipping coin.</summary>
    void DrawSide(Pen pen, float left, float top)
    {
        var front = Vector3.Transform(Vector3.UnitZ, Coin.Object.Transform.Rotation);
        var thickness = side!.Size.Width * (front.Z < 0 ? front.X : -front.X);
        if (MathF.Abs(thickness) < 1)
            return;

        var canvas = pen.Canvas;
        var turned = canvas.TotalMatrix;
        var size = new Vector2(turned.SkewX, turned.ScaleY).Length() / pen.PixelScale;
        canvas.Save();
        canvas.SetMatrix(turned.PostConcat(SKMatrix.CreateTranslation(thickness * size * pen.PixelScale, 0)));
        pen.Silhouette = CoinLook.Of(art!.Value, art.Kind).Edge.Dark(0.34f);
        pen.Draw(art, left, top);
        pen.Silhouette = null;
        canvas.Restore();

        canvas.Save();
        canvas.SetMatrix(Upright(pen, size));
        pen.Draw(side, SKRect.Create(Math.Min(0, thickness), -side.Size.Height / 2, MathF.Abs(thickness), side.Size.Height));
        canvas.Restore();
    }

    /// <summary>The current canvas matrix without rotation or squash.</summary>
    static SKMatrix Upright(Pen pen, float size)
    {
        var upright = pen.Canvas.TotalMatrix;
        (upright.ScaleX, upright.SkewX, upright.SkewY, upright.ScaleY) = (size * pen.PixelScale, 0, 0, size * pen.PixelScale);
        return upright;
    }

    static void DrawGlow(Pen pen, SlotPlacePoint place, float left, float top)
    {
        var coins = 1;
        for (var above = place.Above; above?.attachedVudo is { IsRaised: true }; above = above.Above)
            coins++;

        pen.Draw(glows[Math.Min(coins, glows.Length) - 1], left, top);
    }
}
