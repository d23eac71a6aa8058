/*
 * Paints the backing of one season reward, from the halo at the back to the glow on top. Later
 * layers cover earlier ones, so the order of the calls matters.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The card of one reward.</summary>
public sealed record SeasonRewardCardArt(bool IsGolden, SeasonRewardState State) : Art
{
    public const float Width = 422;
    public const float Height = 148;

    static readonly Shape card = Shape.Box(0, 0, Width, Height, 38);

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// The halo starts 9 outside the card and the lower edge hangs 8 below it, so this margin must
    /// exceed both.
    /// </summary>
    public override SKRect Bounds => Grown(28);

    public override void Paint(SKCanvas canvas)
    {
        var isReady = State == SeasonRewardState.Claimable;
        // Gold wins over the state: a claimed golden card keeps its yellow, and only a free card
        // turns paler.
        var tint = SKColor.Parse(IsGolden ? "#FFDF82" : State == SeasonRewardState.Claimed ? "#B9D3EC" : "#A9D4FF");
        if (isReady)
            canvas.Fill(card.Inset(-9), Palette.Gold, 10);

        canvas.Fill(card.Lower(8), SKColor.Parse(IsGolden ? "#B9690E" : "#6E9CCB"));
        canvas.Fill(card, Brush.Down((SKColors.White, 0), (tint.Light(0.72f), 0.4f), (tint, 1)));
        canvas.Outline(card.Inset(3), isReady ? 7 : 4, isReady ? Palette.Gold : SKColors.White);
        canvas.DrawCentred(new GlowArt(84, SKColors.White), 96, 70);
    }
}

/// <summary>
/// On the card Locked and NeedsPass look the same; only Claimable and Claimed change its colours.
/// </summary>
public enum SeasonRewardState
{
    /// <summary>Keys are missing.</summary>
    Locked,

    /// <summary>The golden pass is missing.</summary>
    NeedsPass,

    Claimable,
    Claimed,
}
