namespace Quenmarsh.Vellacor.Endless;

/// <summary>The progress in a level's mission at one moment. The default value is invalid.</summary>
/// <param name="VudoTarget">The number of coins required.</param>
/// <param name="VudoValue">The number of coins on the board.</param>
/// <param name="SubVudoValue">The coins one value lower; null when there is no lower value.</param>
/// <param name="ProgressionPct">From 0 to 100.</param>
/// <param name="IsNMM">True while the no-more-moves panel is open; null if not captured.</param>
/// <param name="MissionId">The number of the level.</param>
/// <param name="MissionAttempt">The attempt number.</param>
public readonly record struct MissionTargetSnapshot(
    int VudoTarget, int VudoValue, int? SubVudoValue, int ProgressionPct, bool? IsNMM, int MissionId, int MissionAttempt)
{
    public bool IsValid { get; } = true;

    public MissionTargetSnapshot WithoutNMM() => this with { IsNMM = null };
}
