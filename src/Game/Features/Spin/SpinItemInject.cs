namespace Quenmarsh.Vellacor.Endless;

/// <summary>One prize of the wheel.</summary>
public sealed class SpinItemInject(int amount, GiftBoxManager.GiftTypes spinItemType, int percent)
{
    const int SmallPile = 100;
    const int LargePile = 200;
    const int Jackpot = 500;

    /// <summary>Its chance out of 101.</summary>
    public int Percent = percent;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int Amount = amount;

    public GiftBoxManager.GiftTypes SpinItemtype = spinItemType;

    public SpinItemInject() : this(0, default, 0) { }

    /// <summary>Gold is drawn as a pile that grows with the amount.</summary>
    public Sign Sprite => SpinItemtype != GiftBoxManager.GiftTypes.gold ? ToReward().Icon
        : Amount >= Jackpot ? new Sign(static (length, _) => new ChestArt(length, ChestTier.Gold, Open: true))
        : new Sign((length, _) => new CoinPileArt(length, Amount >= LargePile ? 3 : Amount >= SmallPile ? 2 : 1));

    public Phrase AmountText => SpinItemtype == GiftBoxManager.GiftTypes.heart_with_second ? GiftItem.CountText(SpinItemtype, Amount) : $"{Amount}";

    public ItemReward ToReward() => new(RewardKinds.ItemOf(SpinItemtype), Amount);
}

/// <summary>The prizes of the wheel, clockwise from the top, from <c>spin-wheel.json</c>.</summary>
public sealed class SpinWheelTable
{
    public List<SpinItemInject> SpinItemsList = [];

    public static SpinWheelTable Load() => DataFolder.Assets.Read<SpinWheelTable>("spin-wheel", FaultsOf);

    static IEnumerable<string> FaultsOf(SpinWheelTable table) => table.SpinItemsList.Index()
        .Where(static entry => entry.Item.Percent < 0 || entry.Item.Amount < 1 || !Enum.IsDefined(entry.Item.SpinItemtype))
        .Select(static entry => $"SpinItemsList[{entry.Index}]: needs a known type, an amount of 1 or more and no negative percent");
}
