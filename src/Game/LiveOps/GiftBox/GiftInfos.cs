namespace Quenmarsh.Vellacor.Endless;

/// <summary>One gift of a list.</summary>
public sealed class GiftInfos(GiftBoxManager.GiftTypes gift, int amount)
{
    public GiftBoxManager.GiftTypes GiftType = gift;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int GiftAmount = amount;

    public GiftInfos() : this(default, 0) { }

    public ItemReward ToReward() => new(RewardKinds.ItemOf(GiftType), GiftAmount);
}

/// <summary>Where a gift box came from. The hat rush adds its gold itself.</summary>
public enum GiftFrom { Undefined, HatRush }

/// <summary>Payload of <c>GIFTS_CLAIMED</c>.</summary>
/// <param name="CallLocation">The purchase name of the economy events.</param>
/// <param name="NativePurchaseHearts">Hearts go through the store purchase's delivery record.</param>
public sealed record GiftsCalimedParamaters(
    List<GiftInfos> ClaimedGiftsList, string CallLocation, bool SuppressEconomyEvent = false, bool NativePurchaseHearts = false);
