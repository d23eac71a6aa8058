namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rewards and rivals of the weekly contest.</summary>
public sealed class LeaderboardSetup
{
    public bool isLeaderBoardActive = true;
}
