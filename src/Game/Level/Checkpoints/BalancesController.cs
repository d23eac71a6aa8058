namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the tables that lead through the whole game. They last as long as the program.</summary>
public sealed class BalancesController
{
    public static BalancesController Instance => Runtime.Current.Part<BalancesController>();

    /// <summary>The checkpoints that play goes by.</summary>
    public LevelUpActivationSCO GameplayLevelUpBalance { get; } = DataFolder.Assets.Read<LevelUpActivationSCO>("checkpoints", LevelUpActivationSCO.FaultsOf);

    /// <summary>From which level on each slot of a table opens for nothing.</summary>
    public OpenSlotBalance openSlotBalance { get; } = DataFolder.Assets.Read<OpenSlotBalance>("slot-opening", OpenSlotBalance.FaultsOf);
}
