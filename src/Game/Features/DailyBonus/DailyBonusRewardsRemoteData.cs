namespace Quenmarsh.Vellacor.Endless;

/// <summary>The list of daily bonuses.</summary>
public sealed class DailyBonusRewardsRemoteData;
