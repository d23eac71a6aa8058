/*
 * Serves the event's balance and race tables out of a Cache that belongs to the current Runtime.
 * GetSettings picks the loops by the configured number, or 0 without a configuration, while the
 * other members read the one race table. Each asset is checked as it is read, and the loops are
 * read again only when the number changes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tables in <c>assets/data/merge-combo</c>, each read on first use.</summary>
public static class MergeComboSettingsProvider
{
    /// <summary>The balance that the configuration chooses.</summary>
    public static MergeComboLoopsSO GetSettings() => Current.GetLoops(GlobalVariables.RemoteConfigRecord?.ComboRewards ?? 0);

    /// <summary>The multiplier after no, one, two wins in a row, and so on.</summary>
    public static IReadOnlyList<int> Multipliers => Current.Tables.Multipliers;

    public static IReadOnlyList<string> Usernames => Current.Tables.Usernames;

    /// <summary>Empty for a place that wins nothing.</summary>
    /// <param name="place">From 1.</param>
    public static List<ItemReward> RewardsOf(int place) =>
        [.. (Current.Tables.RaceRewards.Find(row => row.Number == place)?.RaceReward ?? [])
            .Select(static reward => new ItemReward(reward.Reward.ToItemName(), reward.Amount)).Where(static reward => reward.IsVisible)];

    static Cache Current => Runtime.Current.Part<Cache>();

    sealed class Cache
    {
        MergeComboLoopsSO? loops;
        int number = -1;

        /// <summary>
        /// Assigned only once the read succeeds, so a read that throws is tried again on the next
        /// access.
        /// </summary>
        public MergeComboRaceTables Tables =>
            field ??= DataFolder.Assets.Read<MergeComboRaceTables>("merge-combo/race", static table => table.FindErrors());

        public MergeComboLoopsSO GetLoops(int wanted)
        {
            if (loops is not null && number == wanted)
                return loops;

            // Keeps the number asked for, even after the fallback: if 7 has no asset, loops-0 is
            // stored under 7, and the next request for 7 returns it without another search or
            // warning.
            number = wanted;
            var name = FormattableString.Invariant($"merge-combo/loops-{wanted}");
            if (!DataFolder.Assets.NamesIn("merge-combo").Contains(name))
            {
                Log.Warning($"[MergeComboSettingsProvider] Could not load MergeComboLoopsSO at path 'MergeComboLoopsSO_{wanted}'. Falling back to default 'MergeComboLoopsSO_0'.");
                name = "merge-combo/loops-0";
            }

            loops = DataFolder.Assets.Read<MergeComboLoopsSO>(name, static table => table.Prepare());
            // The first message from Prepare becomes the exception's text.
            return loops.Prepare().FirstOrDefault() is { } error ? throw new InvalidDataException(error) : loops;
        }
    }
}
