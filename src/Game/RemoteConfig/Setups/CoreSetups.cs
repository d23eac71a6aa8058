namespace Quenmarsh.Vellacor.Endless;

// Setups that are read, but whose feature has no folder of its own.

/// <summary>The languages on offer.</summary>
public sealed class LocalizationSetup;

/// <summary>How the difficulty follows the player's results.</summary>
public sealed class DDARemoteSettingsData;

/// <summary>The rewards and rivals of the weekly contest.</summary>
public sealed class LeaderboardSetup
{
    public bool isLeaderBoardActive = true;
}

/// <summary>The list of daily bonuses.</summary>
public sealed class DailyBonusRewardsRemoteData;

/// <summary>The gold rush: its levels, windows and tiers.</summary>
public sealed class DrillOfferSetup
{
    public bool drill_offer_enabled = true;
    public int drill_offer_unlock_level = 42;
}
