namespace Quenmarsh.SeasonPass;

/// <summary>How far keys have carried the player.</summary>
/// <param name="Step">The step being filled; behind the last one it is the bonus bank.</param>
/// <param name="Keys">The keys in it.</param>
/// <param name="Bank">The gold in the bonus bank.</param>
public readonly record struct SeasonPassProgress(int Step, int Keys, int Bank)
{
    public static SeasonPassProgress Of(SeasonPassSaveData season) => new(season.StepIndex, season.CollectedKeys, season.BonusBankMoney);

    public bool IsInBank(SeasonPassRewardSet set) => Step >= set.Steps.Count;

    /// <summary>More keys change nothing.</summary>
    public bool IsFull(SeasonPassRewardSet set) => IsInBank(set) && (Bank >= set.BonusBankLimit || set.BonusBankKeyCount < 1);

    /// <summary>The progress without steps at the start that need no keys.</summary>
    public SeasonPassProgress SkipFreeStart(SeasonPassRewardSet set)
    {
        var step = Step;
        while (Step <= 1 && step >= 0 && step < set.Steps.Count - 1 && set.Steps[step].RequiredKeys < 1)
            step++;

        return this with { Step = step };
    }

    /// <summary>Fills the current step, or the bank once, as far as the keys go. Keys that find no place are dropped.</summary>
    public SeasonPassProgress Fill(SeasonPassRewardSet set, ref int keys)
    {
        if (IsFull(set))
        {
            keys = 0;
            return this;
        }

        var required = set.KeysFor(Step);
        var taken = Math.Clamp(required - Keys, 0, keys);
        keys -= taken;
        if (Keys + taken < required)
            return this with { Keys = Keys + taken };

        return IsInBank(set)
            ? new(Step, 0, (int)Math.Min(set.BonusBankLimit, (long)Bank + set.BonusBankMoney))
            : new(Step + 1, 0, Bank);
    }

    public SeasonPassProgress After(SeasonPassRewardSet set, int keys)
    {
        var progress = this;
        while (keys > 0)
            progress = progress.Fill(set, ref keys);

        return progress;
    }
}
