/*
 * Paints a card in layers: glow, shadow, lower edge, rim, face and rays. The state decides which
 * layers appear and in which colours; only a locked card uses Color.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The background of a step's card.</summary>
/// <param name="Color">Of a locked card.</param>
/// <param name="RewardsMiddle">Where the rays begin.</param>
public sealed record StepCardArt(float Width, float Height, StepCardState State, SKColor Color, SKPoint RewardsMiddle, float RewardsWidth) : Art
{
    const float Radius = 54;
    const float Frame = 12;

    static readonly SKColor taken = SKColor.Parse("#2FB58A");

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// The current card's glow starts 16 outside the card and is blurred, so it needs more room
    /// than the other states.
    /// </summary>
    public override SKRect Bounds => Grown(State == StepCardState.Current ? 72 : 40, below: 10);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Width, Height, Radius);
        if (State == StepCardState.Current)
            canvas.Fill(card.Inset(-16), Palette.Glow.Fade(0.85f), 20);

        if (State != StepCardState.Taken)
            canvas.Shadow(card, 16, 14, 0.5f);

        // A taken card leaves its rays at the default colour, which ends Paint before the rays are
        // drawn.
        var (edge, rim, face, rays) = State switch
        {
            StepCardState.Current => (
                Palette.Gold.Dark(0.55f), Brush.Metal(Palette.Gold), Brush.Down(Palette.LightCream, SKColor.Parse("#FFF0C8"), SKColor.Parse("#FFE09A")),
                SKColors.White.Fade(0.9f)),
            StepCardState.Taken => (SKColor.Parse("#0E5A52"), taken.Light(0.35f), Brush.Down(taken, taken.Dark(0.24f)), default(SKColor)),
            _ => (Color.Dark(0.62f), Brush.Down(Color.Light(0.4f), Color.Light(0.12f)), Brush.Down(Color, Color.Dark(0.26f)), Color.Light(0.5f).Fade(0.3f)),
        };
        // Lowered by 10, the edge shows only beneath the card and gives it thickness.
        canvas.Fill(card.Lower(10), edge);
        canvas.Fill(card, rim);
        canvas.Fill(card.Inset(Frame), face);
        if (rays == default)
            return;

        // Keeps the rays on the face, off the rim.
        using var inside = canvas.Within(card.Inset(Frame));
        // The rays' alpha is split off as a strength: a colour with alpha 128 is passed opaque,
        // with a strength of about 0.5.
        canvas.DrawCentred(new RaysArt(0.62f * RewardsWidth, rays.WithAlpha(255), rays.Alpha / 255f), RewardsMiddle.X, RewardsMiddle.Y);
    }
}

public enum StepCardState { Locked, Current, Taken }
