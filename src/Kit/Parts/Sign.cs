namespace UiKit;

/// <summary>
/// An icon that can be drawn at any size. <see cref="Icon"/> and <see cref="Glyph"/> convert implicitly:
/// <c>Kit.RewardTile(row, Icon.Coin, "500")</c>
/// </summary>
/// <param name="draw">Creates the art for a size and a background colour.</param>
public sealed class Sign(Func<float, SKColor, Art> draw)
{
    const float CreamLuminance = 0.88f;

    /// <summary>The rewarded-ad badge.</summary>
    public static Sign Video { get; } = new((length, _) => new AdBadgeArt(0.85f * length));

    public static Sign Wheel { get; } = new((length, below) => GreyArt.On(below, new WheelArt(0.46f * length)));

    public static Sign Cards(SKColor color) => new((length, _) => new CardPackArt(length, color));

    public static Sign Chest(ChestTier tier) => new((length, _) => new ChestArt(length, tier));

    public static implicit operator Sign(Icon icon) => new((length, below) => new IconArt(icon, length) { IsGrey = below == Palette.Disabled });

    /// <summary>White with the outline of its button; blue on cream.</summary>
    public static implicit operator Sign(Glyph glyph) => new((length, below) =>
        below.Luminance > CreamLuminance ? GlyphArt.Booster(glyph, 0.96f * length) : GlyphArt.OnButton(glyph, 0.94f * length, below));

    /// <param name="below">The background colour. Glyphs take their outline from it; icons turn grey on the disabled colour.</param>
    public Art At(float length, SKColor below) => draw(length, below);
}
