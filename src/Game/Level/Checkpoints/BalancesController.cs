namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the tables that lead through the game: checkpoints, and when slots open. It stays across scene loads.</summary>
public sealed partial class BalancesController : Component
{
    public static BalancesController? Instance => The<BalancesController>();

    /// <summary>The checkpoints that play goes by.</summary>
    public LevelUpActivationSCO GameplayLevelUpBalance => throw new NotImplementedException();
}
