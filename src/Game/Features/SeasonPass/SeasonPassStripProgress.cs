using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The step being filled, as level pages show it; behind the last one it is the bonus bank.</summary>
/// <param name="Step">Null for the bank.</param>
/// <param name="Gift">The gold that the bank gets once the keys are complete.</param>
public readonly record struct SeasonPassStripProgress(int? Step, int Keys, int RequiredKeys, int Gift)
{
    /// <summary>Null while the season's rewards are unknown.</summary>
    public static SeasonPassStripProgress? Current
    {
        get
        {
            if (SeasonPassController.Instance?.RewardSet is not { Steps.Count: > 0 } rewards)
                return null;

            var season = SeasonPassController.Season;
            var progress = SeasonPassProgress.Of(season).After(rewards, season.PendingKeys).SkipFreeStart(rewards);
            return new(progress.IsInBank(rewards) ? null : progress.Step, progress.Keys, rewards.KeysFor(progress.Step), rewards.BonusBankMoney);
        }
    }

    public float Share => (float)Keys / Math.Max(1, RequiredKeys);

    public string Text => $"{Keys}/{RequiredKeys}";
}
