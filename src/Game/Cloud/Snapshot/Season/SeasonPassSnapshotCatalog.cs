/*
 * Keeps a season's reward table together with a hash of its contents. The constructor checks the
 * steps and, in the same pass, writes them into one text, which it hashes before storing its own
 * clone of the list. CreateRestoredLayout hands the table out again as a further clone, for a save
 * to carry along.
 */
using System.Globalization;
using System.Text;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The reward table of a season, with a fingerprint that tells whether two saves were earned on the same one.</summary>
public sealed class SeasonPassSnapshotCatalog
{
    /// <summary>
    /// SeasonHeartValidation also uses it as the bound for claims and for seasons under review.
    /// </summary>
    public const int MaxSteps = 16_384;
    /// <summary>
    /// Applies to one track of one step, not to the whole table.
    /// </summary>
    const int MaxRewards = 16_384;

    readonly List<SeasonPassRewardStep> steps;
    readonly int bankKeys;
    readonly int bankReward;

    /// <exception cref="InvalidDataException">No season can have this table.</exception>
    public SeasonPassSnapshotCatalog(IReadOnlyList<SeasonPassRewardStep>? steps, int bankKeys, int bankReward, int bankLimit)
    {
        if (steps is null || bankKeys < 1 || bankReward < 0 || bankLimit < 0)
            throw new InvalidDataException("Invalid Season catalog.");

        if (steps.Count is 0 or > MaxSteps)
            throw new InvalidDataException("Invalid Season step count.");

        // Saved hashes depend on this exact text, so changing the format makes them stop matching.
        // Keys 10, reward 50 and limit 500 give "v1:10:50:500;". The invariant culture keeps the
        // text the same on every device.
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"v1:{bankKeys}:{bankReward}:{bankLimit};");
        foreach (var step in steps)
        {
            if (step is not { RequiredKeys: >= 0, NormalRewards: not null, VipRewards: not null })
                throw new InvalidDataException("Missing Season rewards.");

            text.Append(CultureInfo.InvariantCulture, $"{step.RequiredKeys}:");
            Append(text, step.NormalRewards);
            Append(text, step.VipRewards);
        }

        Hash = BackupJournal.Hash(text.ToString());
        (this.steps, this.bankKeys, this.bankReward, BankLimit) = (SeasonPassRewardSet.CloneStepList(steps), bankKeys, bankReward, bankLimit);
    }

    /// <summary>64 lower-case hexadecimal digits. The steps' names don't count.</summary>
    public string Hash { get; }

    public int StepCount => steps.Count;

    /// <summary>The most gold that the bonus bank may hold.</summary>
    public int BankLimit { get; }

    public SeasonPassRestoredRewardLayout CreateRestoredLayout(string cycleId) => new()
    {
        CycleId = cycleId,
        Steps = SeasonPassRewardSet.CloneStepList(steps),
        BankKeys = bankKeys,
        BankReward = bankReward,
        BankLimit = BankLimit,
    };

    static void Append(StringBuilder text, List<SeasonPassReward> rewards)
    {
        if (rewards.Count > MaxRewards)
            throw new InvalidDataException("Too many Season rewards.");

        foreach (var reward in rewards)
        {
            if (reward is not { Amount: >= 0 } || !Enum.IsDefined(reward.Type))
                throw new InvalidDataException("Invalid Season reward.");

            // The enum's number is written, so renumbering a type changes the hash and renaming it
            // doesn't.
            text.Append(CultureInfo.InvariantCulture, $"{(int)reward.Type},{reward.Amount};");
        }

        // Closes the list even if it is empty, which keeps the tracks apart: a step of 5 keys with
        // one reward "2,3;" gives "5:2,3;||" on the normal track and "5:|2,3;|" on the VIP track.
        text.Append('|');
    }
}
