namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Draws a coin as it stands: the face leans back, the edge shows above it. Drawn before the coin itself, the rear coin of a bundle
/// brings the bundle's shadow on the coin behind, and the light round a bundle that is held.
/// </summary>
public sealed class VudoVisual : WorldVisual
{
    static readonly BundleShadowArt shadow = new();
    static readonly BundleShadowArt liftedShadow = new(Lifted: true);
    static readonly BundleGlowArt[] glows = [.. Enumerable.Range(1, SlotPlan.Places).Select(static coins => new BundleGlowArt(coins))];

    /// <summary>From this height on, a coin's shadow can't be seen.</summary>
    const float Highest = 6;

    /// <summary>Many coins fly together, and their shadows add up.</summary>
    const float FlightShadow = 0.35f;

    StandingCoinArt? art;

    public VudoBase Coin { get; set; } = null!;

    public StandingCoinArt? Art
    {
        get => art;
        set
        {
            art = value;
            Redraw();
        }
    }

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

        pen.Draw(art, left, top);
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
        if (Coin.IsLifted)
            DrawGlow(pen, place, left, top);
    }

    /// <summary>The higher a coin flies, the paler its shadow is, and the farther down it falls. The coin's own turns don't touch it.</summary>
    void DrawShadowBelow(Pen pen, float left, float top)
    {
        var height = Math.Clamp(Coin.Object.Transform.LocalPosition.Y, 0, Highest);
        var color = pen.Color;
        pen.Color = color.WithAlpha((byte)(color.Alpha * FlightShadow * (1 - height / Highest)));
        pen.Canvas.Save();
        var upright = pen.Canvas.TotalMatrix;
        (upright.ScaleX, upright.SkewX, upright.SkewY, upright.ScaleY) = (pen.PixelScale, 0, 0, pen.PixelScale);
        pen.Canvas.SetMatrix(upright);
        pen.Draw(liftedShadow, left, top + height * Camera.UnitUp);
        pen.Canvas.Restore();
        pen.Color = color;
    }

    static void DrawGlow(Pen pen, SlotPlacePoint place, float left, float top)
    {
        var coins = 1;
        for (var above = place.Above; above?.attachedVudo is not null; above = above.Above)
            coins++;

        pen.Draw(glows[Math.Min(coins, glows.Length) - 1], left, top);
    }
}
