/*
 * Supplies two gallery exhibits that open the daily bonus screen on a prepared save, one partly
 * and one fully claimed, using the same TryClaim as real play.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily bonus in the gallery.</summary>
public sealed class DailyBonusExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("daily-bonus", new PreparedSave(9), Open, prepare: static () => Claim(1)),
        Exhibit.InGame("daily-bonus-done", new PreparedSave(9), Open, prepare: static () => Claim(0, 1, 2, 3, 4)),
    ];

    static void Open() => DailyBonusUIController.Instance!.ChangeActivation(true);

    static void Claim(params int[] claimed)
    {
        var state = DailyBonusController.Instance!;
        foreach (var index in claimed)
        {
            // The reward's position is also its claim index, so 0 is the hourly one; an index past
            // the list throws.
            var reward = state.GetRewardedRewards()[index];
            DailyBonusClaimPersistence.TryClaim(index, reward.rewardType, reward.Amount, state.ClaimDayTicks, out _);
        }
    }
}
