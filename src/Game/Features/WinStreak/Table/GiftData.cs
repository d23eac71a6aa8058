namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The gifts on one step of the win streak.</summary>
public sealed class GiftData
{
    public int GiftLevelIndex;
    public bool IsCheckpoint;
    public List<GiftsInfo> GiftList = [];

    public GiftData Clone() => BuiltInSetups.Clone(this);

    public List<ItemReward> ToRewards() => GiftList.ConvertAll(static gift => gift.ToGiftInfos().ToReward());
}

public sealed class GiftsInfo
{
    public GiftTypes GiftType;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int GiftAmount;

    public GiftsInfo Clone() => BuiltInSetups.Clone(this);

    /// <summary>The same gift in the gift box's terms, whose names are the lower-case ones but for two.</summary>
    public GiftInfos ToGiftInfos() => new(GiftType switch
    {
        GiftTypes.SKIP_IT => GiftBoxManager.GiftTypes.skipit,
        GiftTypes.HEART_WITH_SECONDS => GiftBoxManager.GiftTypes.heart_with_second,
        _ => Enum.Parse<GiftBoxManager.GiftTypes>(GiftType.ToString(), ignoreCase: true),
    }, GiftAmount);
}

/// <summary>What the win streak and the rolling offer can give. Served setups hold the numbers.</summary>
public enum GiftTypes : byte
{
    GOLD,
    FREE_MOVE,
    RENT,
    UNDO,
    REVERSE,
    SKIP_IT,
    HEART,
    SHUFFLE,
    HEART_WITH_SECONDS,
    HAMMER,
    PACK_BROWN,
    PACK_GREEN,
    PACK_BLUE,
    PACK_PURPLE,
    PACK_LEGEND,
}
