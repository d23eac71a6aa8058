using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The setup at work: its periods, and the chain of the active layout and segment. Periods follow the device's clock and time zone.
/// </summary>
public sealed class RollingOfferGameConfig
{
    const int DaysPerWeek = 7;
    const int MaxIntermissionHours = 23;

    /// <summary>Periods that don't follow the local week count from here.</summary>
    static readonly DateTime defaultEventEpochUtc = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Periods of the local week count from the first start after this date.</summary>
    static readonly DateTime localAlignmentAnchorDate = new(2020, 1, 1);

    readonly RollingOfferSetup setup;
    List<RollingOfferStep>? steps;

    public RollingOfferGameConfig(RollingOfferSetup? setup)
    {
        this.setup = setup ?? RollingOfferSetup.CreateProjectDefaults();
        this.setup.Normalize();
    }

    public bool IsEnabled => setup.enabled;

    public int UnlockLevel => Math.Max(1, setup.unlock_level);

    public RollingOfferSchedule Schedule => RollingOfferSchedule.Of(setup);

    public string EventDisplayName => string.IsNullOrEmpty(setup.event_display_name) ? "Rolling Offer" : setup.event_display_name;

    public int VisualThemeId => setup.visual_theme_id;

    /// <summary>With many rewards, a card shows some of them in a chest.</summary>
    public bool AutomaticChestWhenRewardCountExceedsThreshold => setup.automatic_chest;

    public int MaxRewardIconsBeforeAutomaticChest => setup.chest_threshold;

    /// <summary>The chain of the active layout and segment.</summary>
    public IReadOnlyList<RollingOfferStep> Steps => steps ??= ConvertStepDataToRollingOfferSteps(GetStepData(ActiveLayoutType, ActiveSegmentType), ActiveLayoutType);

    public RollingOfferLayoutType ActiveLayoutType { get; private set; }

    public RollingOfferSegmentType ActiveSegmentType { get; private set; }

    TimeSpan Duration => TimeSpan.FromDays(Math.Max(1, setup.event_duration_days));

    TimeSpan Intermission => TimeSpan.FromHours(Math.Clamp(setup.event_intermission_hours, 0, MaxIntermissionHours));

    DateTime EventEpochUtc => setup.event_epoch_utc_ticks is >= 1 and var ticks && ticks <= DateTime.MaxValue.Ticks
        ? new DateTime(ticks, DateTimeKind.Utc)
        : defaultEventEpochUtc;

    /// <summary>Null past the ends of the chain.</summary>
    public RollingOfferStep? GetStep(int index) => index >= 0 && index < Steps.Count ? Steps[index] : null;

    public void SetActive(RollingOfferLayoutType layout, RollingOfferSegmentType segment)
    {
        if ((layout, segment) == (ActiveLayoutType, ActiveSegmentType))
            return;

        (ActiveLayoutType, ActiveSegmentType, steps) = (layout, segment, null);
    }

    /// <summary>
    /// The step that sells a product: in the running chain if it is there, else in one of the chains of the product's layout. Served
    /// lists may have dropped it since it was paid, so the built-in ones come last.
    /// </summary>
    public RollingOfferStep? FindStepSoldAs(IAPProductType product)
    {
        if (RollingOfferIapPackageExtensions.LayoutOf(product) is not { } layout)
            return null;

        var builtIn = new RollingOfferGameConfig(null);
        return Steps.Concat(Chains(this)).Concat(Chains(builtIn)).FirstOrDefault(step => step.ProductType == product);

        IEnumerable<RollingOfferStep> Chains(RollingOfferGameConfig config) =>
            from segment in Enum.GetValues<RollingOfferSegmentType>()
            from step in ConvertStepDataToRollingOfferSteps(config.GetStepData(layout, segment), layout)
            select step;
    }

    public int ComputeCurrentEventPeriodIndex(DateTime utcNow)
    {
        if (!setup.align_event_period_to_local_week_start)
            return utcNow < EventEpochUtc ? 0 : (int)((utcNow - EventEpochUtc) / Duration);

        var days = (int)(GetCurrentEventPeriodStartLocal(Time.ToLocal(utcNow)) - GetFirstLocalPeriodOccurrenceOnOrAfter(localAlignmentAnchorDate)).TotalDays;
        return Math.Max(0, days) / Duration.Days;
    }

    public DateTime ComputeCurrentEventPeriodStartUtc(DateTime utcNow) => setup.align_event_period_to_local_week_start
        ? Time.ToUtc(GetCurrentEventPeriodStartLocal(Time.ToLocal(utcNow)))
        : EventEpochUtc + ComputeCurrentEventPeriodIndex(utcNow) * Duration;

    /// <summary>The offer closes a while before the next period starts.</summary>
    public DateTime ComputeCurrentEventPeriodEndUtc(DateTime utcNow) => ComputeCurrentEventPeriodStartUtc(utcNow) + Duration - Intermission;

    public EventRun ComputeCurrentEventPeriod(DateTime utcNow) => new(ComputeCurrentEventPeriodStartUtc(utcNow), ComputeCurrentEventPeriodEndUtc(utcNow));

    public TimeSpan GetRemainingTimeUntilCurrentEventPeriodEnd(DateTime utcNow)
    {
        var remaining = setup.align_event_period_to_local_week_start
            ? GetCurrentEventPeriodStartLocal(Time.ToLocal(utcNow)) + Duration - Intermission - Time.ToLocal(utcNow)
            : ComputeCurrentEventPeriodEndUtc(utcNow) - utcNow;
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    /// <param name="index">The number of periods since the player's first; it repeats the setup's sequence.</param>
    public RollingOfferLayoutType GetLayoutTypeForSequenceIndex(int index) =>
        setup.layout_sequence[Math.Max(0, index) % setup.layout_sequence.Length] == 0 ? RollingOfferLayoutType.ZigZagSix : RollingOfferLayoutType.RowThree;

    /// <summary>Converts a list of the setup. Rewards that can't be granted are left out: unknown gift types, and amounts below 1.</summary>
    public static List<RollingOfferStep> ConvertStepDataToRollingOfferSteps(IEnumerable<RollingOfferStepData> list, RollingOfferLayoutType layout)
    {
        var steps = new List<RollingOfferStep>();
        var paidSteps = 0;
        foreach (var data in list)
        {
            List<RollingOfferReward> rewards =
            [
                .. from reward in data.rewards
                   where reward.amount > 0 && Enum.IsDefined(reward.gift_type)
                   select new RollingOfferReward(reward.gift_type, reward.amount),
            ];
            paidSteps += data.is_free ? 0 : 1;

            // A paid step without a package is sold as the product of its place among the paid steps.
            var package = Math.Min(data.iap_package < 1 ? paidSteps : data.iap_package, RollingOfferIapPackageExtensions.PackageCount);
            steps.Add(new(data.is_free, rewards, data.is_free ? IAPProductType.none : RollingOfferIapPackageExtensions.ToIapProductType(package, layout)));
        }

        return steps;
    }

    static List<RollingOfferStepData> FirstWithSteps(params List<RollingOfferStepData>[] lists) => lists.First(static list => list.Count > 0);

    List<RollingOfferStepData> GetStepData(RollingOfferLayoutType layout, RollingOfferSegmentType segment)
    {
        var defaults = RollingOfferSetup.CreateProjectDefaults();
        var isHigh = segment == RollingOfferSegmentType.High;
        return layout == RollingOfferLayoutType.ZigZagSix
            ? FirstWithSteps(isHigh ? setup.gold_treasure_high_steps : [], setup.gold_treasure_steps, isHigh ? defaults.gold_treasure_high_steps : defaults.gold_treasure_steps)
            : FirstWithSteps(isHigh ? setup.hidden_treasure_high_steps : [], setup.hidden_treasure_steps, isHigh ? defaults.hidden_treasure_high_steps : defaults.hidden_treasure_steps);
    }

    /// <summary>The latest weekly start that isn't after the moment.</summary>
    DateTime GetCurrentEventPeriodStartLocal(DateTime localNow)
    {
        var day = Math.Clamp(setup.event_period_start_day, 0, DaysPerWeek - 1);
        var start = localNow.Date.AddDays(-(((int)localNow.DayOfWeek - day + DaysPerWeek) % DaysPerWeek)).AddHours(setup.event_period_start_hour);
        return localNow < start ? start.AddDays(-DaysPerWeek) : start;
    }

    DateTime GetFirstLocalPeriodOccurrenceOnOrAfter(DateTime localDate)
    {
        var start = GetCurrentEventPeriodStartLocal(localDate);
        return start < localDate ? start.AddDays(DaysPerWeek) : start;
    }
}
