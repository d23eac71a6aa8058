namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>The earlier life saver, with less gold. The catalogue doesn't list it, so it is not on sale.</summary>
public sealed class SpecialOfferV2Processor() : SpecialOfferProcessor(Row, Row.CreateItems())
{
    static ProductRow Row => new()
    {
        Type = IAPProductType.specialofferv2,
        Family = ProductFamily.LifeSaver,
        Items = new() { ["money"] = 500, ["shuffle"] = 1, ["hammer"] = 1, ["free_move"] = 1, ["heart_with_second"] = 3600 },
    };
}
