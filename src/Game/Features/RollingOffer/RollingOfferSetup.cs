/*
 * Holds the offer's settings, with defaults for values that aren't given, and makes them usable.
 * CreateProjectDefaults fills the four lists of layout and segment from built-in setups. Normalize
 * replaces missing lists and derives a high list from its normal one where none is given;
 * CloneDeep does the same on a copy. Normalize has to run before code relies on the lists being
 * there or on the numbers it limits.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>The rolling offer's schedule, its periods and the step lists of both layouts. Weekdays count from Sunday, 0.</summary>
public sealed class RollingOfferSetup
{
    public const float HighSegmentRewardMultiplier = 2;

    const int DefaultDurationDays = 7;

    public bool enabled;
    public int unlock_level = 38;
    public bool schedule_use;
    public int schedule_start_day = 1;
    public int schedule_start_hour = 1;
    public int schedule_end_day;
    public int schedule_end_hour = 23;
    public bool automatic_chest = true;
    public int chest_threshold = 3;
    public int visual_theme_id;

    /// <summary>The layout of each period, repeated: 0 is the zigzag of gold treasure, anything else the row of hidden treasure.</summary>
    public int[] layout_sequence = [0, 1];

    public List<RollingOfferStepData> steps = [];
    public List<RollingOfferStepData> hidden_treasure_steps = [];
    public List<RollingOfferStepData> gold_treasure_steps = [];
    public List<RollingOfferStepData> hidden_treasure_high_steps = [];
    public List<RollingOfferStepData> gold_treasure_high_steps = [];
    public int event_duration_days = DefaultDurationDays;
    public int event_intermission_hours = 1;
    public bool align_event_period_to_local_week_start = true;
    public int event_period_start_day = 1;
    public int event_period_start_hour = 1;
    public long event_epoch_utc_ticks;
    public bool hidden_queue_enabled;
    public string event_display_name = "Rolling Offer";

    public RollingOfferSetup() { }

    public RollingOfferSetup(bool isEnabled) => enabled = isEnabled;

    /// <summary>
    /// The high lists are read here rather than derived, and Normalize keeps them unless one is
    /// empty.
    /// </summary>
    public static RollingOfferSetup CreateProjectDefaults() => new(isEnabled: true)
    {
        hidden_treasure_steps = ReadSteps("hidden-treasure"),
        gold_treasure_steps = ReadSteps("gold-treasure"),
        hidden_treasure_high_steps = ReadSteps("hidden-treasure-high"),
        gold_treasure_high_steps = ReadSteps("gold-treasure-high"),
    };

    public static List<RollingOfferStepData> CloneStepList(List<RollingOfferStepData>? steps)
    {
        var copy = BuiltInSetups.Clone(steps ?? []);
        // Null steps must go before the next line, which reads each step's rewards. After both,
        // BuildHighSegmentSteps can walk steps and rewards without null checks.
        copy.RemoveAll(static step => step is null);
        copy.ForEach(static step => (step.rewards ??= []).RemoveAll(static reward => reward is null));
        return copy;
    }

    /// <summary>The list for high spenders: dearer packages and doubled rewards.</summary>
    public static List<RollingOfferStepData> BuildHighSegmentSteps(List<RollingOfferStepData>? normalSteps)
    {
        var steps = CloneStepList(normalSteps);
        foreach (var step in steps)
        {
            if (!step.is_free)
                step.iap_package = MapLowPackageToHighPackage(step.iap_package);
            foreach (var reward in step.rewards)
                reward.amount = ScaleHighSegmentRewardAmount(reward.gift_type, reward.amount);
        }

        return steps;
    }

    /// <summary>
    /// Packages 1 to 5 move up by two, 6 and 7 by three: 5 becomes 7, 7 becomes 10. From 8 to 10 a
    /// package stays as it is, and numbers outside the range go to its nearer end, so 0 becomes 1
    /// and 12 becomes 10.
    /// </summary>
    public static int MapLowPackageToHighPackage(int package) => package switch
    {
        >= 1 and <= 5 => package + 2,
        6 or 7 => package + 3,
        _ => Math.Clamp(package, 1, 10),
    };

    /// <summary>
    /// An amount of 3 becomes 6, while packs and amounts below 1 stay. Max covers the cast: if a
    /// product too large for int comes out negative, the old amount is kept.
    /// </summary>
    public static int ScaleHighSegmentRewardAmount(GiftTypes giftType, int amount) =>
        amount < 1 || IsCollectionPackGift(giftType) ? amount : Math.Max(amount, (int)MathF.Round(amount * HighSegmentRewardMultiplier));

    public static bool IsCollectionPackGift(GiftTypes giftType) => WinStreakRewardsRemoteData.IsPackGift(giftType);

    public RollingOfferSetup CloneDeep()
    {
        var copy = BuiltInSetups.Clone(this);
        copy.Normalize();
        return copy;
    }

    /// <summary>Creates missing lists, derives empty high lists from the normal ones and brings the numbers into range.</summary>
    public void Normalize()
    {
        if (layout_sequence is not { Length: > 0 })
            layout_sequence = [0, 1];
        steps ??= [];
        hidden_treasure_steps ??= [];
        gold_treasure_steps ??= [];
        // Has to follow the lines above, since it reads the normal list. A derived list that has
        // steps counts as given from then on, so a second call doesn't double its rewards again,
        // nor does it pick up later changes to the normal list.
        if (hidden_treasure_high_steps is not { Count: > 0 })
            hidden_treasure_high_steps = BuildHighSegmentSteps(hidden_treasure_steps);
        if (gold_treasure_high_steps is not { Count: > 0 })
            gold_treasure_high_steps = BuildHighSegmentSteps(gold_treasure_steps);

        chest_threshold = Math.Max(0, chest_threshold);
        // Zero or less falls back to seven days, not to the nearest valid number as in the lines
        // around it.
        event_duration_days = event_duration_days < 1 ? DefaultDurationDays : event_duration_days;
        event_intermission_hours = Math.Max(0, event_intermission_hours);
    }

    static List<RollingOfferStepData> ReadSteps(string name) => BuiltInSetups.Read<RollingOfferSetup>($"rolling-offer/{name}").steps;
}
