using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>A step that the player wants to claim, or the bonus bank.</summary>
public sealed record SeasonPassClaimRequest(int StepIndex, bool IsPaidTrack, IReadOnlyList<ItemReward> Rewards)
{
    /// <summary>All that the step pays. The golden pass's benefits are no reward.</summary>
    public static SeasonPassClaimRequest For(SeasonPassRewardSet rewards, int step, bool isPaidTrack) =>
        new(step, isPaidTrack, [.. rewards.RewardsOf(step, isPaidTrack).Select(static reward => reward.Item).OfType<ItemReward>()]);

    public static SeasonPassClaimRequest ForBank(int gold) => new(SeasonPassClaim.BonusBank, IsPaidTrack: false, [new(ItemName.money, gold)]);

    /// <summary>All that a season pays at its end: its steps, once the earned keys have moved onto the track, and the bank.</summary>
    public static List<SeasonPassClaimRequest> AllDueAtEnd(SeasonPassSaveData season, SeasonPassRewardSet rewards)
    {
        var ended = season.WithPendingKeys(rewards);
        return [.. AllDue(ended, rewards), .. ended is { IsVip: true, BonusBankMoney: > 0 } ? [ForBank(ended.BonusBankMoney)] : Array.Empty<SeasonPassClaimRequest>()];
    }

    /// <summary>Everything that the season still owes the player.</summary>
    public static List<SeasonPassClaimRequest> AllDue(SeasonPassSaveData season, SeasonPassRewardSet rewards)
    {
        var due = new List<SeasonPassClaimRequest>();
        for (var step = 0; step < Math.Min(season.StepIndex, rewards.Steps.Count); step++)
        {
            if (!season.IsClaimed(step, isPaidTrack: false))
                due.Add(For(rewards, step, isPaidTrack: false));

            if (season.IsVip && !season.IsClaimed(step, isPaidTrack: true))
                due.Add(For(rewards, step, isPaidTrack: true));
        }

        return due;
    }
}
