using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>Turns rewards into gifts, which the gift box can grant.</summary>
public static class RollingOfferMProductGiftConverter
{
    /// <summary>Items that are no gift are left out.</summary>
    public static List<GiftInfos> ToGiftInfos(IEnumerable<MProduct?>? items) => ToGiftInfos(RollingOfferEconomyProductMapper.ToRollingOfferRewards(items));

    public static List<GiftInfos> ToGiftInfos(IEnumerable<RollingOfferReward> rewards) =>
        [.. rewards.Select(static reward => new GiftsInfo { GiftType = reward.GiftType, GiftAmount = reward.Amount }.ToGiftInfos())];
}
