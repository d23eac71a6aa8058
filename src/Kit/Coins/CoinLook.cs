/*
 * Turns a coin's value and kind into the colours and rim pattern that the coin painters use. The
 * value alone picks a colour from a table and a tier, and the tier shifts the pattern and changes
 * the accent. The kind then keeps that look, changes only its edge, or replaces it with a fixed
 * one that ignores the value.
 */
namespace UiKit;

/// <summary>
/// Colour and pattern of a coin. Fourteen neighbouring values never share a colour; every further
/// fourteen get another pattern and another metal, so hundreds of values stay apart.
/// </summary>
public readonly record struct CoinLook(SKColor Color, CoinPattern Pattern, SKColor Accent, SKColor Edge)
{
    /// <summary>
    /// Decides both how far the number's foot is lightened and whether the pattern is dark or
    /// light.
    /// </summary>
    const float LightCoin = 0.72f;

    /// <summary>
    /// The table and AccentOf must use the same pink, because AccentOf recognises it by equality.
    /// </summary>
    static SKColor Pink => new(0xFFFF77B4);

    static readonly (SKColor Color, CoinPattern Pattern)[] looks =
    [
        (SKColor.Parse("#46BF3F"), CoinPattern.Ring),
        (SKColor.Parse("#2B9DF4"), CoinPattern.Beads),
        (SKColor.Parse("#F0453A"), CoinPattern.Blocks),
        (SKColor.Parse("#FFCB1F"), CoinPattern.Ticks),
        (SKColor.Parse("#A05CF2"), CoinPattern.Teeth),
        (SKColor.Parse("#FF8A1E"), CoinPattern.Diamonds),
        (SKColor.Parse("#10A596"), CoinPattern.TwoRings),
        (Pink, CoinPattern.Arcs),
        (SKColor.Parse("#2443C8"), CoinPattern.Blocks),
        (SKColor.Parse("#F4E7CF"), CoinPattern.Beads),
        (SKColor.Parse("#AE1F50"), CoinPattern.Ticks),
        (SKColor.Parse("#BCE636"), CoinPattern.Teeth),
        (SKColor.Parse("#3C3D55"), CoinPattern.Diamonds),
        (SKColor.Parse("#8FE3F2"), CoinPattern.Ring),
    ];

    static readonly SKColor[] metals =
        [SKColor.Parse("#FFD04A"), SKColor.Parse("#C9D6E8"), SKColor.Parse("#FF9E7A"), SKColor.Parse("#8AF0D0")];

    /// <summary>The outline colour of the coin and its number.</summary>
    public SKColor Dark => Color.Dark(0.58f);

    public bool IsLight => Color.Luminance > LightCoin;

    public static CoinLook Of(int value)
    {
        // Value 16 gives 15 / 14, so tier 1 and index 1, the blue entry. Zero and negative values
        // look like value 1.
        var (tier, index) = Math.DivRem(Math.Max(0, value - 1), looks.Length);
        var (color, pattern) = looks[index];
        // Steps of 3 modulo 8 take a colour through all eight patterns before one returns. Value
        // 16 moves from Beads (1) to Teeth (4). The 8 must match the number of patterns.
        return new(color, (CoinPattern)(((int)pattern + 3 * tier) % 8), AccentOf(color, tier), color);
    }

    /// <summary>
    /// Edge is seen only on standing and side views, so on a flat coin ice and shutters show
    /// through their overlays alone.
    /// </summary>
    public static CoinLook Of(int value, CoinKind kind) => kind switch
    {
        CoinKind.Hidden => Special("#7A6FA8", CoinPattern.Beads),
        CoinKind.Bomb => Special("#FFB938", CoinPattern.Blocks) with { Accent = SKColor.Parse("#33263F") },
        CoinKind.Key => Special("#22B8A6", CoinPattern.Diamonds),
        CoinKind.Lock => Special("#8397B4", CoinPattern.TwoRings),
        CoinKind.Rainbow => Special("#F7F2FF", CoinPattern.Ring) with { Edge = SKColor.Parse("#FFE3F4") },
        CoinKind.OpenShutter => Of(value) with { Edge = SKColor.Parse("#C4D0DE") },
        CoinKind.ClosedShutter => Of(value) with { Edge = SKColor.Parse("#6F8098") },
        CoinKind.Iced => Of(value) with { Edge = SKColor.Parse("#A9E2F8") },
        _ => Of(value),
    };

    static CoinLook Special(string code, CoinPattern pattern)
    {
        var color = SKColor.Parse(code);
        return new(color, pattern, color.Light(0.78f), color);
    }

    static SKColor AccentOf(SKColor color, int tier)
    {
        // The pattern must show by lightness alone, for colour-blind players.
        var light = color.Luminance > LightCoin || color == Pink;
        // The first tier shades the coin's own colour; later tiers take the metals in turn,
        // starting with the first at tier 1.
        if (tier == 0)
            return light ? color.Dark(0.62f) : color.Light(0.92f);

        var metal = metals[(tier - 1) % metals.Length];
        return light ? metal.Dark(0.62f) : metal;
    }
}
