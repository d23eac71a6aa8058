using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The season pass's settings for this run of the game. A running season keeps the rewards that it started with.</summary>
public sealed class SeasonPassRemoteConfig
{
    public SeasonPassRemoteConfig() => ApplyFromSeasonPassSetup(SeasonPassLiveopsOptimizationsBalance.CreateSetup());

    public bool IsActive { get; private set; }

    /// <summary>The level from which the player takes part.</summary>
    public int ActivationLevel { get; private set; }

    public int KeysPerLevelComplete { get; private set; }

    /// <summary>The track opens by itself once several steps wait unclaimed.</summary>
    public bool ForceToClaim { get; private set; }

    /// <summary>1 selects the second generation of the art.</summary>
    public int SeasonPassUIType { get; private set; }

    public List<MonthlyThemeConfig> MonthlyThemes { get; private set; } = [];

    /// <summary>The rewards of seasons to come.</summary>
    public SeasonPassRewardSet ActiveRewardSet { get; private set; } = new([], 0, 0, 0);

    /// <summary>Levels and key counts below 1, and empty tables, keep the values in use.</summary>
    public void ApplyFromSeasonPassSetup(SeasonPassSetup setup)
    {
        (IsActive, ForceToClaim, SeasonPassUIType) = (setup.isActive, setup.forceToClaim, setup.seasonPassUIType);
        ActivationLevel = setup.activationLevel > 0 ? setup.activationLevel : ActivationLevel;
        KeysPerLevelComplete = setup.keysPerLevelComplete > 0 ? setup.keysPerLevelComplete : KeysPerLevelComplete;
        if (setup.monthlyThemes is { Length: > 0 } themes)
            MonthlyThemes = [.. themes.Select(MonthlyThemeConfig.TryRead).OfType<MonthlyThemeConfig>()];

        if (setup.rewards is null)
            return;

        if (SeasonPassRewardSet.FromBundleData(setup.rewards) is { Steps.Count: > 0 } rewards)
            ActiveRewardSet = rewards;
        else
            Log.Warning("The served season pass has no steps; the reward table in use stays.");
    }

    /// <param name="month">1 is January.</param>
    public SeasonPassThemeType GetThemeForMonth(int month) => MonthlyThemes.Find(theme => theme.Month == month)?.Theme ?? SeasonPassThemeType.GoldenPass;
}
