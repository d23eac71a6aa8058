namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the glass balance of each element stage.</summary>
public sealed class GlassBlockerBalanceController()
    : ElementBalanceController<GlassBlockerBalance>("GlassBlockerBalance", "GlassBlockerBalances", "glass")
{
    public static GlassBlockerBalanceController Instance => Runtime.Current.Part<GlassBlockerBalanceController>();

    protected override string[] RequiredFields => ["Stage", "MaxGlassBlockerCountWithDeal", "PercentageOfGlassBlockerDeal"];

    /// <summary>A stage without a row has no glass.</summary>
    public GlassBlockerBalance GetBalance(int stage) => BalanceSCO.GetBalance(stage) ?? new() { Stage = stage };
}
