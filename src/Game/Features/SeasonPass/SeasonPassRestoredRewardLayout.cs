namespace Quenmarsh.SeasonPass;

/// <summary>The rewards of one season, frozen when it starts.</summary>
public sealed class SeasonPassRestoredRewardLayout
{
    /// <summary>The season's start and end, as its save holds them, with a bar between.</summary>
    public string? CycleId;

    public List<SeasonPassRewardStep> Steps = [];

    /// <summary>The keys that fill the bonus bank once.</summary>
    public int BankKeys;

    /// <summary>The gold that each fill adds.</summary>
    public int BankReward;

    public int BankLimit;
}

/// <summary>One step of the season, with the rewards of both tracks.</summary>
public sealed class SeasonPassRewardStep
{
    /// <summary>"Free" for the first step, then its number.</summary>
    public string? Step;

    public int RequiredKeys;
    public List<SeasonPassReward> NormalRewards = [];
    public List<SeasonPassReward> VipRewards = [];
}

public sealed class SeasonPassReward
{
    public SeasonPassRewardType Type;

    /// <summary>Seconds for hearts, otherwise a count.</summary>
    public int Amount;
}
