namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>When opponents catch up after a start of the game, and the settings of <c>OpponentSimulation</c>.</summary>
public sealed class SimulationConfig
{
    public int offlinePeriodSeconds = 7200;
    public int offlineMinThresholdSeconds = 300;
    public float baseSeriesResetChance = 0.3f;
    public float rubberBandStrength = 0.5f;
    public float rubberBandMultiplier = 0.8f;
    public float catchUpMin = -0.5f;
    public float catchUpMax = 0.5f;
    public float catchUpThreshold = 50;
}
