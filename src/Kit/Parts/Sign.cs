namespace UiKit;

/// <summary>
/// What a part shows as its picture, at whatever size it needs it. Icons and drawn signs can be handed over as they are:
/// <c>Kit.RewardTile(row, Icon.Coin, "500")</c>
/// </summary>
/// <param name="draw">Given the length and the colour of what lies below.</param>
public sealed class Sign(Func<float, SKColor, Art> draw)
{
    const float CreamLuminance = 0.88f;

    /// <summary>The white plate with a triangle: a video pays for it.</summary>
    public static Sign Video { get; } = new((length, _) => new AdBadgeArt(0.85f * length));

    public static Sign Wheel { get; } = new((length, _) => new WheelArt(0.46f * length));

    public static Sign Coin(int value) => new((length, _) => new CoinArt(value, length / 2));

    public static Sign Cards(SKColor color) => new((length, _) => new CardPackArt(length, color));

    public static Sign Chest(ChestTier tier) => new((length, _) => new ChestArt(length, tier));

    public static implicit operator Sign(Icon icon) => new((length, below) => new IconArt(icon, length) { IsGrey = below == Palette.Disabled });

    /// <summary>White with the outline of its button; blue on cream.</summary>
    public static implicit operator Sign(Glyph glyph) => new((length, below) =>
        below.Luminance > CreamLuminance ? GlyphArt.Booster(glyph, 0.96f * length) : GlyphArt.OnButton(glyph, 0.94f * length, below));

    /// <param name="below">The colour it lies on. Drawn signs take their outline from it, and icons lose their colours on what can't be used.</param>
    public Art At(float length, SKColor below) => draw(length, below);
}
