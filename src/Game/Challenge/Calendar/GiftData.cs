using Quenmarsh.Calendar;

/// <summary>One gift in a box of the challenge calendar.</summary>
public sealed class GiftData
{
    public GiftBoxController.GiftTypes GiftType;
    public int GiftCount;

    public GiftData() { }

    public GiftData(GiftBoxController.GiftTypes giftType, int giftCount)
    {
        GiftType = giftType;
        GiftCount = giftCount;
    }
}
