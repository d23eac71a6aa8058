namespace UiKit;

/// <summary>The colours and the ornament of a table. All other shades are derived from them.</summary>
public sealed record TableLook(Gradient3 Wood, Gradient3 Velvet, Gradient3 Backdrop, TableMotif Motif)
{
    public static readonly TableLook Maple = new(
        new(Palette.LightMaple, Palette.Maple, Palette.DeepMaple),
        new(Palette.DeepVelvet, Palette.Velvet, Palette.LightVelvet),
        new(Palette.LightBackdrop, Palette.Backdrop, Palette.DeepBackdrop),
        TableMotif.Diamond);

    public SKColor Lip => Wood.Bottom.Dark(0.3f);

    public SKColor Lid => Wood.Middle.Mix(Wood.Bottom, 0.6f);

    /// <summary>The light edge of a cut in the wood.</summary>
    public SKColor Shine => Wood.Top.Light(0.35f);

    /// <summary>The colour of text engraved on a lid.</summary>
    public SKColor Engraving => Lid.Luminance > 0.5f ? Lid.Dark(0.58f) : Wood.Top.Light(0.55f);
}

/// <summary>A vertical gradient.</summary>
public readonly record struct Gradient3(SKColor Top, SKColor Middle, SKColor Bottom)
{
    public Brush Brush => Brush.Down(Top, Middle, Bottom);
}

/// <summary>The ornament on the backdrop and on closed lids.</summary>
public enum TableMotif { Diamond, Leaf, Star, Blossom, Wave }

static class TableMotifs
{
    /// <summary>The ornament around the origin, about 60 units large.</summary>
    public static SKPath Path(this TableMotif motif) => Contour.Of(motif switch
    {
        TableMotif.Leaf => "M0 -32 C26 -14 22 16 2 24 V34 H-2 V24 C-22 16 -26 -14 0 -32Z",
        TableMotif.Star => "M0 -28 Q4 -4 28 0 Q4 4 0 28 Q-4 4 -28 0 Q-4 -4 0 -28Z",
        TableMotif.Blossom => "M-9 -12 A11 11 0 1 1 9 -12 A11 11 0 1 1 14 5 A11 11 0 1 1 0 15 A11 11 0 1 1 -14 5 A11 11 0 1 1 -9 -12Z",
        TableMotif.Wave => "M-36 0 Q-18 -18 0 0 T36 0 V10 Q18 28 0 10 T-36 10Z",
        _ => "M-5 -18 Q0 -23 5 -18 L18 -5 Q23 0 18 5 L5 18 Q0 23 -5 18 L-18 5 Q-23 0 -18 -5Z",
    });
}
