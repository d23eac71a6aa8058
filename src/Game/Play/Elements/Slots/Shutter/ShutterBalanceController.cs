namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the shutter balance of each element stage.</summary>
public sealed class ShutterBalanceController() : ElementBalanceController<ShutterBalance>("ShutterBalance", "ShutterBalances", "shutters")
{
    public static ShutterBalanceController Instance => Runtime.Current.Part<ShutterBalanceController>();

    protected override string[] RequiredFields =>
    [
        "Stage", "PlaceShutteredVudoGroup", "PlaceShutteredSlot", "SlotInitialState",
        "MaxVudoGroupCountByDeal", "PercentageOfVudoDeal", "MaxVudoCountInOneGroupByDeal", "VudoInitialState",
    ];

    /// <summary>A stage without a row has no shutters.</summary>
    public ShutterBalance GetBalance(int stage) => BalanceSCO.GetBalance(stage) ?? new() { Stage = stage };
}
