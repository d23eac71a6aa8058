using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The steps of a season, and the bonus bank behind the last one.</summary>
/// <param name="BonusBankKeyCount">The keys that fill the bank once.</param>
/// <param name="BonusBankMoney">The gold that each fill adds.</param>
/// <param name="BonusBankLimit">The most gold that the bank holds.</param>
public sealed record SeasonPassRewardSet(List<SeasonPassRewardStep> Steps, int BonusBankKeyCount, int BonusBankMoney, int BonusBankLimit)
{
    const string FirstStepLabel = "Free";

    /// <summary>Leaves out rewards that the game can't pay.</summary>
    public static SeasonPassRewardSet FromBundleData(SeasonPassRemoteRewardBundleData bundle)
    {
        var steps = (bundle.steps ?? []).OfType<SeasonPassRemoteRewardStepData>().Select(static (step, index) => new SeasonPassRewardStep
        {
            Step = LabelOf(index),
            RequiredKeys = step.requiredKeys,
            NormalRewards = Convert(step.normalRewards, index),
            VipRewards = Convert(step.vipRewards, index),
        });
        return new([.. steps], bundle.bonusBankKeyCount, bundle.bonusBankMoney, bundle.bonusBankLimit);
    }

    public static SeasonPassRewardSet Of(SeasonPassRestoredRewardLayout layout) => new(layout.Steps, layout.BankKeys, layout.BankReward, layout.BankLimit);

    public static List<SeasonPassRewardStep> CloneStepList(IEnumerable<SeasonPassRewardStep> steps) => [.. steps.Select(static step => new SeasonPassRewardStep
    {
        Step = step.Step,
        RequiredKeys = step.RequiredKeys,
        NormalRewards = CopyOf(step.NormalRewards),
        VipRewards = CopyOf(step.VipRewards),
    })];

    /// <summary>The keys that pass this step, or fill the bank once behind the last one.</summary>
    public int KeysFor(int step) => step < Steps.Count ? Steps[step].RequiredKeys : BonusBankKeyCount;

    public List<SeasonPassReward> RewardsOf(int step, bool isPaidTrack) => isPaidTrack ? Steps[step].VipRewards : Steps[step].NormalRewards;

    static string LabelOf(int step) => step == 0 ? FirstStepLabel : step.ToString(CultureInfo.InvariantCulture);

    static List<SeasonPassReward> CopyOf(List<SeasonPassReward> rewards) =>
        [.. rewards.Select(static reward => new SeasonPassReward { Type = reward.Type, Amount = reward.Amount })];

    static List<SeasonPassReward> Convert(SeasonPassRemoteRewardLineData[]? lines, int step)
    {
        List<SeasonPassReward> rewards = [.. (lines ?? []).OfType<SeasonPassRemoteRewardLineData>()
            .Select(static line => new SeasonPassReward { Type = line.type, Amount = line.amount })];
        if (rewards.RemoveAll(static reward => !reward.IsKnown) > 0)
            Log.Warning($"Step {step} of the season pass has rewards that can't be paid; they are left out.");

        return rewards;
    }
}
