using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Calendar.GiftBoxController;

/// <summary>One gift in a box of the challenge calendar.</summary>
public sealed class GiftData
{
    public GiftTypes GiftType;
    public int GiftCount;

    public GiftData() { }

    public GiftData(GiftTypes giftType, int giftCount)
    {
        GiftType = giftType;
        GiftCount = giftCount;
    }

    public ItemReward ToReward() => new(RewardKinds.PayableItemOf(GiftType), GiftCount);
}
