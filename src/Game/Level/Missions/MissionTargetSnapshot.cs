namespace Quenmarsh.Vellacor.Endless;

/// <summary>How far the player had come in a level's mission at some moment. One that wasn't measured is invalid.</summary>
/// <param name="VudoTarget">So many coins are asked for.</param>
/// <param name="VudoValue">So many of them he had.</param>
/// <param name="SubVudoValue">The coins one value lower; null when there is no lower value.</param>
/// <param name="ProgressionPct">From 0 to 100.</param>
/// <param name="IsNMM">He was just told that he has no more moves; null when nobody asked.</param>
/// <param name="MissionId">The number of the level.</param>
/// <param name="MissionAttempt">How often he has begun it.</param>
public readonly record struct MissionTargetSnapshot(
    int VudoTarget, int VudoValue, int? SubVudoValue, int ProgressionPct, bool? IsNMM, int MissionId, int MissionAttempt)
{
    public bool IsValid { get; } = true;

    public MissionTargetSnapshot WithoutNMM() => this with { IsNMM = null };
}
