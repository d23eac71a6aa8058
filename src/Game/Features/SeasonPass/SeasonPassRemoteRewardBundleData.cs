namespace Quenmarsh.SeasonPass;

/// <summary>The steps of a season and the bonus bank behind the last one.</summary>
public sealed class SeasonPassRemoteRewardBundleData
{
    public SeasonPassRemoteRewardStepData[] steps = [];
    public int bonusBankKeyCount;
    public int bonusBankMoney;
    public int bonusBankLimit;
}

public sealed class SeasonPassRemoteRewardStepData
{
    /// <summary>For this step alone, not cumulative.</summary>
    public int requiredKeys;

    public SeasonPassRemoteRewardLineData[] normalRewards = [];
    public SeasonPassRemoteRewardLineData[] vipRewards = [];
}

public sealed class SeasonPassRemoteRewardLineData
{
    public SeasonPassRewardType type;

    /// <summary>Seconds for hearts, otherwise a count.</summary>
    public int amount;
}

/// <summary>What a season can pay. Saves and served setups hold the numbers.</summary>
public enum SeasonPassRewardType : byte
{
    None,
    Money,
    SkipIt,
    Heart,
    Energy,
    Shuffle,
    Undo,
    FreeMove,
    Reverse,
    Hammer,
    TimeFreeze,
    Spin,
    Rent,
    BluePack,
    BrownPack,
    GreenPack,
    PurplePack,
    PassBenefits,
    GoldenPack,
}
