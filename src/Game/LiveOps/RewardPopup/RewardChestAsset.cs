/*
 * Maps each reward item to a Sign, which callers turn into art at their own size. Packs are
 * matched by their enum range, pack_brown to pack_welcome, so a pack declared outside it needs its
 * own case or gets null. ItemReward.Icon replaces that null with a gift, while chest slots and
 * tooltip cells receive it as it is.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The game's one table of reward icons.</summary>
public static class RewardChestAsset
{
    /// <summary>Null for items that are never shown as a reward.</summary>
    public static Sign? GetRewardSprite(ItemName itemName) => itemName switch
    {
        ItemName.money or ItemName.vudo or ItemName.double_money => Icon.Coin,
        ItemName.heart => Icon.Heart,
        ItemName.heart_with_second => new Sign(static (length, _) => new EndlessHeartArt(length)),
        ItemName.hammer => Icon.Hammer,
        ItemName.free_move => Icon.Wand,
        ItemName.rent => Icon.Hourglass,
        ItemName.shuffle => BoosterGlyph(Glyph.Shuffle),
        ItemName.undo => BoosterGlyph(Glyph.Undo),
        ItemName.reverse => BoosterGlyph(Glyph.Reverse),
        ItemName.skipit => Icon.Ticket,
        ItemName.time or ItemName.time_freeze => Icon.Stopwatch,
        ItemName.energy => Icon.Lightning,
        ItemName.noads or ItemName.noads_with_time => Icon.Forbidden,
        ItemName.spin or ItemName.free_spin => Sign.Wheel,
        ItemName.star => Icon.Star,
        >= ItemName.pack_brown and <= ItemName.pack_welcome => Quenmarsh.Collection.PackArt.Sign(itemName),
        _ => null,
    };

    /// <summary>
    /// Draws the glyph at 92% of the requested length, so 156.4 for a 170 slot icon.
    /// </summary>
    static Sign BoosterGlyph(Glyph glyph) => new((length, _) => GlyphArt.Booster(glyph, 0.92f * length));
}
