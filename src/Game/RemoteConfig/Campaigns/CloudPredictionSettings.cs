namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which ad set goes with which forecast of the player's spending.</summary>
public sealed class CloudPredictionSettings;
