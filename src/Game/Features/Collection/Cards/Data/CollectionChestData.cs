/*
 * Holds the colour schemes from which TrunkArt paints the grand prize and the bonus chests. Gems
 * is more than a colour: when it is null, TrunkArt leaves out the sparks and uses small metal
 * rivets.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The colours of one chest.</summary>
public sealed record CollectionChestData(SKColor Wood, SKColor Metal, SKColor? Gems = null)
{
    static readonly SKColor gold = SKColor.Parse("#FFCB38");
    static readonly SKColor silver = SKColor.Parse("#D3DEEA");

    public static CollectionChestData GrandPrize => new(SKColor.Parse("#E5483E"), gold, Palette.Teal);

    /// <summary>
    /// The last two arms serve Small and also any undefined tier value. Large is the one bonus tier
    /// with gems, in both the base season and the loop.
    /// </summary>
    public static CollectionChestData Bonus(BonusChestTier tier, bool isLoop) => (tier, isLoop) switch
    {
        (BonusChestTier.Large, false) => new(SKColor.Parse("#8A4BE0"), gold, Palette.Pink),
        (BonusChestTier.Large, true) => new(SKColor.Parse("#4A3F8F"), gold, Palette.Red),
        (BonusChestTier.Medium, false) => new(SKColor.Parse("#3E8FE0"), silver),
        (BonusChestTier.Medium, true) => new(SKColor.Parse("#17AE9E"), gold),
        (_, false) => new(SKColor.Parse("#B9733A"), SKColor.Parse("#EDB06C")),
        (_, true) => new(SKColor.Parse("#A8502E"), silver),
    };
}

public enum BonusChestTier { Small, Medium, Large }
