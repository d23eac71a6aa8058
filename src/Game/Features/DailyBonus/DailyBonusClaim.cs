namespace Quenmarsh.Vellacor.Endless;

/// <summary>One daily bonus.</summary>
public sealed class DailyBonusClaim : IClaim
{
    public string Id = "";

    /// <summary>Midnight of the day it belongs to.</summary>
    public long DayTicks;

    /// <summary>0 for the hourly reward, else the place in the day's row of bonuses.</summary>
    public int BonusIndex;

    public DailyBonusRewardType RewardType;
    public int Amount;

    /// <summary>When the next hourly reward is due; 0 for the others.</summary>
    public long TimerEndTicks;

    /// <summary>Local time at which the endless hearts end; 0 when it pays none.</summary>
    public long HeartEndTicks;

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public List<int> GoldTargets = [];
    public bool Applied;

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    public ItemReward ToReward() => new DailyRewardBonus(RewardType, Amount).ToReward();
}

/// <summary>What a daily bonus pays: a number of coins, or seconds of endless hearts.</summary>
public enum DailyBonusRewardType { Coins, Hearts }
