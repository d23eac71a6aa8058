/*
 * Checks how RewardDisplaySlot.Build fits a step's rewards into a limited number of places by
 * putting several into one chest. Rewards are written as text, parsed, built into slots and
 * written back as text for comparison.
 */
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Game.Tests.Features;

public sealed class RewardDisplaySlotTests
{
    /// <summary>
    /// With a threshold of 3, three rewards stay apart, while four make HAMMER and UNDO share a
    /// chest. That pair gives Wood there but Royal beside 20000 gold at threshold 2, so the tier
    /// depends on more than the chest's contents.
    /// </summary>
    [Theory]
    [InlineData(3, true, "GOLD 100, UNDO 2, HAMMER 1", "GOLD 100 | UNDO 2 | HAMMER 1")]
    [InlineData(3, true, "GOLD 100, HAMMER 1, FREE_MOVE 2, UNDO 2", "GOLD 100 | Wood: HAMMER 1 + UNDO 2 | FREE_MOVE 2")]
    [InlineData(3, false, "FREE_MOVE 3, SHUFFLE 2, SHUFFLE 5, PACK_BLUE 1, HEART_WITH_SECONDS 3600",
        "HEART_WITH_SECONDS 3600 | Gold: FREE_MOVE 3 + SHUFFLE 2 + PACK_BLUE 1 | SHUFFLE 5")]
    [InlineData(3, true, "SHUFFLE 10, HAMMER 10, PACK_LEGEND 1, PACK_BLUE 1", "SHUFFLE 10 | Gold: PACK_LEGEND 1 + PACK_BLUE 1 | HAMMER 10")]
    [InlineData(2, true, "GOLD 20000, UNDO 2, HAMMER 1", "GOLD 20000 | Royal: UNDO 2 + HAMMER 1")]
    public void Many_rewards_share_a_chest(int threshold, bool isFree, string rewards, string expected)
    {
        var config = new RollingOfferGameConfig(new() { chest_threshold = threshold });
        var slots = RewardDisplaySlot.Build(config, isFree, [.. rewards.Split(", ").Select(Parse)]);
        Assert.Equal(expected, string.Join(" | ", slots.Select(static slot =>
            (slot.Chest is { } tier ? $"{tier}: " : "") + string.Join(" + ", slot.Rewards.Select(static reward => $"{reward.GiftType} {reward.Amount}")))));
    }

    static RollingOfferReward Parse(string text) => new(Enum.Parse<GiftTypes>(text.Split(' ')[0]), int.Parse(text.Split(' ')[1]));
}
