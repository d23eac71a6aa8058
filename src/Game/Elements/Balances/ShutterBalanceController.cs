namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the shutter balance of each element stage.</summary>
[StandIn("elements")]
public sealed partial class ShutterBalanceController : Component
{
    readonly Dictionary<int, ShutterBalance> balanceByStage = [];

    public static ShutterBalanceController? Instance => The<ShutterBalanceController>();

    public IReadOnlyList<ShutterBalance> BalanceList
    {
        set
        {
            balanceByStage.Clear();
            foreach (var balance in value)
                balanceByStage[balance.Stage] = balance;
        }
    }

    /// <summary>The balance of a stage; a stage without one places nothing.</summary>
    public ShutterBalance GetBalance(int stage) => balanceByStage.GetValueOrDefault(stage) ?? new ShutterBalance(stage);
}
