/*
 * Checks the date arithmetic of the weekly periods and schedules, and how served steps become
 * steps of a chain. Nothing is played here: the configuration classes are called directly, and
 * Describe turns a period's index, limits and remaining hours into one line that can be compared.
 */
using System.Globalization;
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Game.Tests.Features;

public sealed class RollingOfferPeriodTests
{
    /// <summary>
    /// A period runs from Monday 01:00 to the next Monday 00:00, which is 7 * 24 - 1 = 167 hours.
    /// In the hour between, the old period still counts with no time left, so 00:59 gives 361 and
    /// 01:00 gives 362. A date before the count begins gets index 0, but the limits of its own
    /// week.
    /// </summary>
    [Theory]
    [InlineData("2026-12-14T01:00", "362 12-14 01:00 to 12-21 00:00, 167 h left")]
    [InlineData("2026-12-14T00:59", "361 12-07 01:00 to 12-14 00:00, 0 h left")]
    [InlineData("2026-12-20T23:59", "362 12-14 01:00 to 12-21 00:00, 0 h left")]
    [InlineData("2019-06-01T12:00", "0 05-27 01:00 to 06-03 00:00, 36 h left")]
    public void Periods_follow_the_local_week(string now, string expected) => Assert.Equal(expected, Describe(new(), now));

    /// <summary>
    /// Counted in steps of seven days from January 1, 2020, January 15 begins period 2, and each
    /// period closes an hour before the next. Before the first one, index 0 is given with the time
    /// to its end: 14 days and 23 hours make 359.
    /// </summary>
    [Theory]
    [InlineData("2020-01-15T12:00", "2 01-15 00:00 to 01-21 23:00, 155 h left")]
    [InlineData("2019-12-24T00:00", "0 01-01 00:00 to 01-07 23:00, 359 h left")]
    public void Periods_can_count_from_a_moment_in_utc(string now, string expected) =>
        Assert.Equal(expected, Describe(new() { align_event_period_to_local_week_start = false }, now));

    /// <summary>
    /// Days count from Sunday as 0. The start belongs to the window and the end does not: 22:59 is
    /// open, 23:00 is closed. A window may run over the end of the week, as from Friday to Monday,
    /// and equal start and end leave it closed.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, 23, "Mon 01:00 to Sun 23:00", "2026-12-09T10:00", "2026-12-07T01:00", "2026-12-13T22:59")]
    [InlineData(1, 1, 0, 23, "closed", "2026-12-07T00:30", "2026-12-13T23:00")]
    [InlineData(5, 18, 1, 2, "Fri 18:00 to Mon 02:00", "2026-12-11T18:00", "2026-12-13T10:00", "2026-12-14T01:59")]
    [InlineData(3, 4, 3, 4, "closed", "2026-12-09T04:00")]
    public void A_schedule_opens_the_offer_for_a_part_of_the_week(int startDay, int startHour, int endDay, int endHour, string expected, params string[] moments)
    {
        var schedule = new RollingOfferSchedule(true, startDay, startHour, endDay, endHour);
        foreach (var moment in moments)
        {
            var window = schedule.TryGetWindow(At(moment), out var start, out var end) ? $"{start:ddd HH:mm} to {end:ddd HH:mm}" : "closed";
            Assert.Equal(expected, window);
        }
    }

    [Fact]
    public void A_served_chain_skips_what_cannot_be_granted_and_sells_by_place()
    {
        // An unusable type or a negative amount drops only that reward, so the first step keeps
        // its 5 gold. A free step sells nothing even with a package number. Package 0 leaves the
        // product to the step's place, here 1 and 2, while 15 is limited to 10 and 9 stays 9.
        var steps = RollingOfferGameConfig.ConvertStepDataToRollingOfferSteps(
        [
            Step(free: true, package: 1, (GiftTypes.GOLD, 5), ((GiftTypes)20, 5), (GiftTypes.UNDO, -3)),
            Step(free: false, package: 0, (GiftTypes.HAMMER, 1)),
            Step(free: false, package: 0),
            Step(free: false, package: 15),
            Step(free: false, package: 9),
        ], RollingOfferLayoutType.RowThree);

        Assert.Equal([new RollingOfferReward(GiftTypes.GOLD, 5)], steps[0].Rewards);
        Assert.Equal(
            [
                IAPProductType.none, IAPProductType.rolling_offer_hidden_treasure_1, IAPProductType.rolling_offer_hidden_treasure_2,
                IAPProductType.rolling_offer_hidden_treasure_10, IAPProductType.rolling_offer_hidden_treasure_9,
            ],
            steps.Select(static step => step.ProductType));
    }

    static RollingOfferStepData Step(bool free, int package, params (GiftTypes Type, int Amount)[] rewards) => new()
    {
        is_free = free,
        iap_package = package,
        rewards = [.. rewards.Select(static reward => new RollingOfferRewardData { gift_type = reward.Type, amount = reward.Amount })],
    };

    /// <summary>Periods that follow the local week are given and described in local time, all others in UTC.</summary>
    static string Describe(RollingOfferSetup setup, string time)
    {
        using var game = Stage.Play();
        var isLocal = setup.align_event_period_to_local_week_start;
        // SpecifyKind only marks the time as UTC and does not shift it, whereas the local case is
        // really converted.
        var (config, now) = (new RollingOfferGameConfig(setup), isLocal ? Time.ToUtc(At(time)) : DateTime.SpecifyKind(At(time), DateTimeKind.Utc));
        // The cast cuts off partial hours, so a single remaining minute is shown as 0 h.
        return FormattableString.Invariant(
            $"{config.ComputeCurrentEventPeriodIndex(now)} {Shown(config.ComputeCurrentEventPeriodStartUtc(now)):MM-dd HH:mm} to {Shown(config.ComputeCurrentEventPeriodEndUtc(now)):MM-dd HH:mm}, {(int)config.GetRemainingTimeUntilCurrentEventPeriodEnd(now).TotalHours} h left");

        DateTime Shown(DateTime utc) => isLocal ? Time.ToLocal(utc) : utc;
    }

    /// <summary>
    /// The result carries no time zone; the caller decides whether it is local or UTC.
    /// </summary>
    static DateTime At(string moment) => DateTime.Parse(moment, CultureInfo.InvariantCulture);
}
