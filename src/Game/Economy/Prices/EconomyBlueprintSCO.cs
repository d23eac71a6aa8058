using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold prices and rewards of one economy. Values that the economy takes from elsewhere stay 0.</summary>
public sealed class EconomyBlueprintSCO
{
    public float StartMoneyAmount;
    public int LevelUpRewardAmount;
    public int TableCompleteReward;
    public int UndoPrice;
    public int ReversePrice;
    public int ShufflePrice;
    public int HammerPrice;
    public int FreeMovePrice;
    public int RentPrice;
    public int PlayOnBasePrice;

    /// <summary>Added for each earlier play-on, where the price rises.</summary>
    public int PlayOnAdditionalPrice;

    public int HeartPrice;

    /// <summary>Locked slot prices: the normal one, then two for slots further ahead.</summary>
    public int SlotPriceState1;
    public int SlotPriceState2;
    public int SlotPriceState3;

    public static IEnumerable<string> FindErrors(EconomyBlueprintSCO blueprint) =>
        from field in typeof(EconomyBlueprintSCO).GetFields()
        where Convert.ToSingle(field.GetValue(blueprint), CultureInfo.InvariantCulture) < 0
        select $"{field.Name}: must not be negative";
}
