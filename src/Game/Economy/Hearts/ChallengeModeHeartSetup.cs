namespace Quenmarsh.Vellacor.Endless;

/// <summary>How many hearts a player can own, and how long one takes to come back. Older than the hearts it sets, hence the name.</summary>
public sealed class ChallengeModeHeartSetup
{
    public int CModeHeartCount = 5;

    /// <summary>In seconds.</summary>
    public int CModeHeartRefillPeriod = 1800;
}
