namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>When the hat rush opens and how it scores.</summary>
public sealed class HatRushSetup
{
    public bool Active = true;
    public int ActivationCheckPoint = 29;
    public int AddScorePerCompleteCheckpoint = 1;
    public int OfferNewRaceDelayInSeconds = 900;
    public int TargetScore = 183;

    /// <summary>Scales the opponents' progress.</summary>
    public float HatRushDifficultyMultiplier = 1;
}
