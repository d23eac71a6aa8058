using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The economy records of the rolling offer. Mapping a step's rewards is not built yet.</summary>
[StandIn("rolling offer")]
public static class RollingOfferEconomyProductMapper
{
    public const string PurchaseName = "RollingOffer";

    /// <summary>Copies of the records whose amount is above 0.</summary>
    public static List<MProduct> CopyValidProducts(IEnumerable<MProduct?>? products) =>
        [.. (products ?? []).Where(static product => product is { Amount: > 0 }).Select(static product => product! with { })];
}
