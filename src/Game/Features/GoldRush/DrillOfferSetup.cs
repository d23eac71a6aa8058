/*
 * Holds the gold rush's settings as public fields, with a name, discount, win targets and gold
 * rewards for each spending tier. A plain new setup leaves the feature off;
 * CreateLiveopsOptimizationSetup switches it on and replaces the milestones of Mega Dolphin and
 * Whale. Values set from outside stay unchecked until Normalize runs, which limits the numbers and
 * sends each tier through NormalizeTier. TryGetTierData then picks the fields of one tier, where a
 * milestone is the same position in two arrays.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's unlock level, schedule and the milestones of its five spending tiers.</summary>
public sealed class DrillOfferSetup
{
    /// <summary>For one milestone. All together still fit into a gold balance.</summary>
    internal const int MostGold = 1_000_000;

    public bool drill_offer_enabled;
    public int drill_offer_unlock_level = 42;
    public int drill_offer_duration_hours = 72;
    /// <summary>
    /// Counts only while the calendar has no entry for the gold rush. DrillOfferWindow then runs
    /// cycles from Monday to Friday and from Friday to Monday, each from one o'clock local time;
    /// false leaves just the second.
    /// </summary>
    public bool drill_offer_dual_cycle_enabled = true;
    public int[] drill_offer_force_auto_open_row_numbers = [1, 3, 5, 6, 7, 8, 9, 10];
    public int drill_offer_late_entry_cutoff_hours = 12;
    public int drill_offer_cooldown_days = 7;
    public bool drill_offer_segment_enabled = true;
    public bool drill_offer_nmm_enabled = true;
    public int drill_offer_nmm_priority = 1;
    public float drill_offer_nmm_show_probability = 0.85f;
    public bool drill_offer_free_playon_enabled = true;
    public bool drill_offer_upsell_enabled = true;
    public int drill_offer_upsell_delay_days = 1;
    public int drill_offer_first_purchase_bonus;

    public string drill_offer_minnow_segment_name = "Minnow";
    public int drill_offer_minnow_discount_pct = 90;
    public int[] drill_offer_minnow_milestone_targets = [1, 2, 3, 5, 7, 10, 15, 25, 40, 60];
    /// <summary>
    /// Each reward belongs to the target at the same position, so both arrays must change together.
    /// These add up to 5,000, the TotalCoins of the Minnow in DrillOfferTierDefinition; the other
    /// tiers' default rewards match theirs in the same way.
    /// </summary>
    public int[] drill_offer_minnow_milestone_rewards = [100, 130, 150, 180, 220, 270, 450, 500, 1200, 1800];

    public string drill_offer_dolphin_segment_name = "Dolphin";
    public int drill_offer_dolphin_discount_pct = 75;
    public int[] drill_offer_dolphin_milestone_targets = [1, 2, 3, 5, 7, 10, 15, 25, 40, 60];
    public int[] drill_offer_dolphin_milestone_rewards = [200, 260, 300, 360, 440, 540, 900, 1000, 2400, 3600];

    public string drill_offer_mega_dolphin_segment_name = "Mega Dolphin";
    public int drill_offer_mega_dolphin_discount_pct = 70;
    public int[] drill_offer_mega_dolphin_milestone_targets = [1, 2, 3, 5, 7, 10, 15, 25, 40, 60];
    public int[] drill_offer_mega_dolphin_milestone_rewards = [500, 650, 750, 900, 1100, 1350, 2250, 2500, 6000, 9000];

    public bool drill_offer_little_whale_enabled;
    public string drill_offer_little_whale_segment_name = "Little Whale";
    public int drill_offer_little_whale_discount_pct = 65;
    public int[] drill_offer_little_whale_milestone_targets = [1, 2, 3, 5, 10, 15, 20, 30, 40, 60, 80, 100];
    public int[] drill_offer_little_whale_milestone_rewards = [400, 600, 800, 1200, 1500, 2500, 3500, 4500, 6500, 10000, 13500, 20000];

    public string drill_offer_whale_segment_name = "Whale";
    public int drill_offer_whale_discount_pct = 60;
    public int[] drill_offer_whale_milestone_targets = [1, 2, 3, 5, 7, 10, 15, 25, 40, 60];
    public int[] drill_offer_whale_milestone_rewards = [1200, 1500, 1800, 2200, 2700, 3300, 5300, 6000, 14400, 21600];

    public DrillOfferSetup() { }

    public DrillOfferSetup(bool isEnabled) => drill_offer_enabled = isEnabled;

    /// <summary>The built-in setup: enabled, with twelve milestones in the three highest tiers.</summary>
    public static DrillOfferSetup CreateLiveopsOptimizationSetup()
    {
        var setup = new DrillOfferSetup(isEnabled: true) { drill_offer_little_whale_enabled = true };
        // Three tiers share one array from here until Normalize, which builds new ones, so don't
        // change an element in between.
        setup.drill_offer_mega_dolphin_milestone_targets = setup.drill_offer_little_whale_milestone_targets;
        // Twelve rewards for the twelve targets taken over above, 40,000 gold in all. With the ten
        // default rewards, Normalize would cut the last two targets.
        setup.drill_offer_mega_dolphin_milestone_rewards = [250, 350, 500, 600, 800, 1000, 1500, 2500, 5000, 7500, 9000, 11000];
        setup.drill_offer_whale_milestone_targets = setup.drill_offer_little_whale_milestone_targets;
        setup.drill_offer_whale_milestone_rewards = [500, 800, 1200, 1500, 2500, 3500, 5000, 7000, 9000, 14000, 20000, 35000];
        setup.Normalize();
        return setup;
    }

    /// <summary>Brings every value into range and gives each tier its own arrays of equal length.</summary>
    public void Normalize()
    {
        drill_offer_unlock_level = Math.Max(1, drill_offer_unlock_level);
        drill_offer_duration_hours = Math.Max(1, drill_offer_duration_hours);
        // Null becomes an empty list, and [3, 1, 0, 3] becomes [1, 3].
        drill_offer_force_auto_open_row_numbers = [.. (drill_offer_force_auto_open_row_numbers ?? []).Where(static row => row > 0).Distinct().Order()];
        drill_offer_late_entry_cutoff_hours = Math.Max(1, drill_offer_late_entry_cutoff_hours);
        drill_offer_cooldown_days = Math.Max(1, drill_offer_cooldown_days);
        drill_offer_nmm_priority = Math.Clamp(drill_offer_nmm_priority, 0, 100);

        // -1 means: use the priority as the chance.
        drill_offer_nmm_show_probability = drill_offer_nmm_show_probability < 0 ? -1 : Math.Min(1, drill_offer_nmm_show_probability);
        drill_offer_upsell_delay_days = Math.Max(1, drill_offer_upsell_delay_days);
        drill_offer_first_purchase_bonus = Math.Clamp(drill_offer_first_purchase_bonus, 0, MostGold);

        // The fields go in by ref, so the cleaned values replace them in place. A tier is treated
        // even if it is switched off.
        NormalizeTier("Minnow", ref drill_offer_minnow_segment_name, ref drill_offer_minnow_discount_pct,
            ref drill_offer_minnow_milestone_targets, ref drill_offer_minnow_milestone_rewards);
        NormalizeTier("Dolphin", ref drill_offer_dolphin_segment_name, ref drill_offer_dolphin_discount_pct,
            ref drill_offer_dolphin_milestone_targets, ref drill_offer_dolphin_milestone_rewards);
        NormalizeTier("Mega Dolphin", ref drill_offer_mega_dolphin_segment_name, ref drill_offer_mega_dolphin_discount_pct,
            ref drill_offer_mega_dolphin_milestone_targets, ref drill_offer_mega_dolphin_milestone_rewards);
        NormalizeTier("Little Whale", ref drill_offer_little_whale_segment_name, ref drill_offer_little_whale_discount_pct,
            ref drill_offer_little_whale_milestone_targets, ref drill_offer_little_whale_milestone_rewards);
        NormalizeTier("Whale", ref drill_offer_whale_segment_name, ref drill_offer_whale_discount_pct,
            ref drill_offer_whale_milestone_targets, ref drill_offer_whale_milestone_rewards);
    }

    /// <summary>False when the tier has no milestones. An unknown tier gets the Dolphin's values.</summary>
    public bool TryGetTierData(DrillOfferTier tier, out string segmentName, out int discountPct, out int[] milestoneTargets, out int[] milestoneRewards)
    {
        (segmentName, discountPct, milestoneTargets, milestoneRewards) = tier switch
        {
            DrillOfferTier.Minnow => (drill_offer_minnow_segment_name, drill_offer_minnow_discount_pct,
                drill_offer_minnow_milestone_targets, drill_offer_minnow_milestone_rewards),
            DrillOfferTier.MegaDolphin => (drill_offer_mega_dolphin_segment_name, drill_offer_mega_dolphin_discount_pct,
                drill_offer_mega_dolphin_milestone_targets, drill_offer_mega_dolphin_milestone_rewards),
            DrillOfferTier.LittleWhale => (drill_offer_little_whale_segment_name, drill_offer_little_whale_discount_pct,
                drill_offer_little_whale_milestone_targets, drill_offer_little_whale_milestone_rewards),
            DrillOfferTier.Whale => (drill_offer_whale_segment_name, drill_offer_whale_discount_pct,
                drill_offer_whale_milestone_targets, drill_offer_whale_milestone_rewards),
            _ => (drill_offer_dolphin_segment_name, drill_offer_dolphin_discount_pct,
                drill_offer_dolphin_milestone_targets, drill_offer_dolphin_milestone_rewards),
        };
        // The name and discount are set even when this is false. The arrays are the setup's own,
        // not copies, so a caller must not write to them.
        return milestoneTargets is { Length: > 0 } && milestoneRewards is { Length: > 0 };
    }

    /// <summary>
    /// Counts only full pairs, which matters before Normalize has run: ten targets with eight
    /// rewards give 8.
    /// </summary>
    public int GetTierEffectiveMilestoneCount(DrillOfferTier tier) =>
        TryGetTierData(tier, out _, out _, out var targets, out var rewards) ? Math.Min(targets.Length, rewards.Length) : 0;

    /// <summary>Leaves out milestones whose target lies below the one before, and those that a save can't mark as paid.</summary>
    static void NormalizeTier(string defaultName, ref string name, ref int discountPct, ref int[] targets, ref int[] rewards)
    {
        // Only a blank name is replaced; another name stays as configured, spaces included.
        name = string.IsNullOrWhiteSpace(name) ? defaultName : name;
        discountPct = Math.Clamp(discountPct, 0, 100);
        // Starting at 0 drops negative targets, while a target of 0 or one equal to its
        // predecessor is kept.
        var highest = 0;
        // Zip stops at the shorter array, and a milestone that is left out takes its reward with
        // it. Take follows the filter, so dropped ones use up no place. The filter changes highest
        // as it runs, so ToList must walk it once; a second pass would start from the final value
        // and lose the lower milestones.
        var milestones = (targets ?? []).Zip(rewards ?? []).Where(milestone =>
        {
            // Compare before raising highest, or each target would pass against itself. Targets 1,
            // 5, 3, 7 keep 1, 5 and 7: the 3 fails against 5, and highest stays 5 for the next.
            var isSound = milestone.First >= highest;
            highest = Math.Max(highest, milestone.First);
            return isSound;
        }).Take(DrillMilestoneClaimPersistence.MostMilestones).ToList();
        (targets, rewards) = ([.. milestones.Select(static milestone => milestone.First)], [.. milestones.Select(static milestone => Math.Clamp(milestone.Second, 0, MostGold))]);
    }
}

/// <summary>The spending bands, lowest first. Saves hold the numbers.</summary>
public enum DrillOfferTier { Minnow, Dolphin, MegaDolphin, LittleWhale, Whale }
