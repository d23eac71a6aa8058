namespace Quenmarsh.SeasonPass;

/// <summary>The season pass's switches, monthly themes and reward table.</summary>
public sealed class SeasonPassSetup
{
    public bool isActive;
    public int activationLevel;
    public int keysPerLevelComplete;
    public bool forceToClaim;
    public int seasonPassUIType;
    public SeasonPassRemoteMonthlyThemeData[]? monthlyThemes;
    public string? rewardSetOutputAssetPath;

    /// <summary>Null keeps the table in use.</summary>
    public SeasonPassRemoteRewardBundleData? rewards;

    public static SeasonPassSetup CreateDefaultActive() => new() { isActive = true, activationLevel = 35, keysPerLevelComplete = 1 };
}

public sealed class SeasonPassRemoteMonthlyThemeData
{
    /// <summary>1 is January.</summary>
    public int month;

    public string? theme;
}
