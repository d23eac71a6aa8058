namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The gifts on the steps of a win streak.</summary>
public sealed class WinStreakRewardsRemoteData;
