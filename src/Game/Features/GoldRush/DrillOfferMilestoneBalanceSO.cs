/*
 * Answers for the targets and rewards of a milestone table, and hands back the caller's fallback
 * wherever the table has no usable value.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>An optional table of milestones for tiers that the configuration leaves empty. None is shipped.</summary>
public sealed class DrillOfferMilestoneBalanceSO
{
    public List<DrillOfferMilestoneRowBalance> rows = [];

    public bool HasRows => RowCount > 0;

    public int RowCount => rows?.Count ?? 0;

    /// <summary>
    /// Takes the highest target up to this row, so targets never fall: rows of 1, 5 and 3 give 5 at
    /// index 2.
    /// </summary>
    public int GetCumulativeTarget(int index, int fallback) =>
        index >= 0 && index < RowCount ? Math.Max(1, rows.Take(index + 1).Max(static row => row.CumulativeTargetWins)) : fallback;

    public int GetReward(int index, DrillOfferTier tier, int fallback) =>
        index >= 0 && index < RowCount && rows[index].GetReward(tier) is >= 1 and var reward ? reward : fallback;

    /// <summary>
    /// Negative rewards count as 0, and a sum of 0 yields the fallback.
    /// </summary>
    public int GetTotalReward(DrillOfferTier tier, int fallback) =>
        HasRows && rows.Sum(row => Math.Max(0, row.GetReward(tier))) is >= 1 and var total ? total : fallback;

    /// <summary>
    /// Without rows the index is -1, which leads to the fallback.
    /// </summary>
    public int GetFinalTarget(int fallback) => GetCumulativeTarget(RowCount - 1, fallback);
}

/// <summary>One milestone, with a reward for each of four spending tiers.</summary>
public sealed class DrillOfferMilestoneRowBalance
{
    public int CumulativeTargetWins = 1;
    public int Tier0Reward = 25;
    public int Tier1Reward = 100;
    public int Tier2Reward = 250;
    public int Tier3Reward = 700;

    /// <summary>
    /// Dolphin, like an unknown tier, takes the last case.
    /// </summary>
    public int GetReward(DrillOfferTier tier) => tier switch
    {
        DrillOfferTier.Minnow => Tier0Reward,
        DrillOfferTier.MegaDolphin => Tier2Reward,
        DrillOfferTier.LittleWhale or DrillOfferTier.Whale => Tier3Reward,
        _ => Tier1Reward,
    };
}
