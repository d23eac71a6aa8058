/*
 * Gives the race's asset its shape: multipliers, rivals' names and prize rows by place.
 * MergeComboSettingsProvider passes FindErrors to the read as its check; it yields one message per
 * broken rule, so no messages means the tables hold.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The multipliers, and the rivals and prizes of the race.</summary>
public sealed class MergeComboRaceTables
{
    const int MultiplierCount = 5;

    public List<int> Multipliers = [];
    public List<string> Usernames = [];
    public List<MergeComboRaceRewards> RaceRewards = [];

    public IEnumerable<string> FindErrors()
    {
        if (Multipliers.Count != MultiplierCount || Multipliers.Exists(static multiplier => multiplier < 1))
            yield return $"Multipliers needs {MultiplierCount} numbers above 0";

        // More names than rivals are allowed, but one blank name anywhere fails the whole list.
        if (Usernames.Count < MergeComboRaceController.RivalCount || Usernames.Exists(string.IsNullOrWhiteSpace))
            yield return $"Usernames needs at least {MergeComboRaceController.RivalCount} names, none of them empty";

        foreach (var row in RaceRewards)
        {
            // The count is tested first because TrueForAll accepts an empty list. A cup converts
            // to ItemName.none, so a row holding one is reported even with amount 1.
            if (row is not { Number: > 0, RaceReward.Count: > 0 } || !row.RaceReward.TrueForAll(static reward => reward.Amount > 0 && reward.Reward.ToItemName() != ItemName.none))
                yield return $"RaceRewards: place {row.Number} needs rewards with amounts above 0";
        }
    }
}

public sealed class MergeComboRaceRewards
{
    /// <summary>The place, from 1.</summary>
    public int Number;

    public List<MergeComboRaceReward> RaceReward = [];
}

public sealed class MergeComboRaceReward
{
    public MergeComboRewardTypes Reward;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int Amount;
}
