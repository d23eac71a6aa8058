namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the player has spent so far, in US dollars.</summary>
public sealed class IAPPurchaseTracking : Component
{
    public static IAPPurchaseTracking? Instance => The<IAPPurchaseTracking>();

    public float TotalPrice => History.Sum(static purchase => purchase?.price ?? 0);

    public float MeanPrice => History.Count == 0 ? 0 : TotalPrice / History.Count;

    static List<IAPPlayerData> History => GlobalVariables.GameData?.IAPPlayerDataList ?? [];
}
