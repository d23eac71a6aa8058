/*
 * Feeds a VisitPlan with pages written as text and compares what it chooses on each visit. Commas
 * separate visits and spaces separate pages. Read turns each word into a page, and Play runs all
 * visits of a row through one plan, because what was shown or held back on one visit affects the
 * next. An empty visit in the expected text means that nothing shows.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

/// <summary>Which pages show, without the game.</summary>
public sealed class VisitPlanTests
{
    /// <param name="asking">
    /// What asks on each visit: results and prizes, which can't wait; offers; and events that begin, each with the visits that are left to it.
    /// </param>
    /// <param name="shown">What shows on each visit, in order.</param>
    [Theory]
    [InlineData("offer news", "offer")]
    [InlineData("offer result prize", "result prize")]
    [InlineData("offer second third, offer third, offer prize, second, second, offer second", "offer, , prize, , , second")]
    [InlineData("result, offer", "result, offer")]
    [InlineData("result LavaQuest:3 HatRush:3, LavaQuest:2 HatRush:2, result HatRush:1, HatRush:0", "result, LavaQuest, result, HatRush")]
    [InlineData("LavaQuest:3 offer, LavaQuest:2", "LavaQuest, LavaQuest")]
    [InlineData("LavaQuest:1 result, LavaQuest:0 result", "result, result LavaQuest")]
    [InlineData("ComboRush:3 HatRush:3", "HatRush")]
    [InlineData("ComboRush:0 HatRush:3", "ComboRush")]
    [InlineData("HatRush:0 LavaQuest:0 ComboRush:0 result", "result HatRush LavaQuest")]
    [InlineData("SeasonPass!:3 ComboRush:3 result", "result SeasonPass")]
    [InlineData("LavaQuest:3 HatRush:3 WinStreak:3 LegacyRace:3 ComboRush:3 result", "result LavaQuest")]
    [InlineData("ComboRush:1 HatRush:3", "ComboRush")]
    public void Between_levels(string asking, string shown) => Assert.Equal(shown, Play(asking, isBetweenLevels: true));

    /// <summary>
    /// Two offers may show together at the start: "offer news third" gives "offer news", whereas
    /// between levels "offer news" gives only "offer".
    /// </summary>
    [Theory]
    [InlineData("offer news third", "offer news")]
    [InlineData("offer news result", "result offer")]
    [InlineData("HatRush:3 ComboRush:3 offer", "HatRush ComboRush")]
    public void At_the_start(string asking, string shown) => Assert.Equal(shown, Play(asking, isBetweenLevels: false));

    static string Play(string asking, bool isBetweenLevels)
    {
        var plan = new VisitPlan();
        return string.Join(", ", asking.Split(", ").Select(visit =>
        {
            var pages = visit.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Read).ToList();
            // The visits left come from the row and aren't counted down here, so a row has to
            // lower them itself, as in "LavaQuest:3 offer, LavaQuest:2".
            var shown = plan.Choose(pages, [], [.. pages.Select(static page => page.Introduction).OfType<DueEvent>()], isBetweenLevels);
            shown.ForEach(static page => page.Begin());
            // Called after the pages have begun, and told only of those that could have waited;
            // results and prizes are left out.
            plan.EndVisit(shown.FindAll(static page => page.CanWait), []);
            return string.Join(' ', shown.Select(static page => page.ActionID));
        }));
    }

    /// <param name="text">Such as "offer" or "HatRush:3"; with "!", it can't wait.</param>
    static MainPageEventPipelineAction Read(string text)
    {
        // "SeasonPass!:3" gives the name SeasonPass, three visits left and a page that can't wait;
        // "offer" gives a page that can wait and introduces no event.
        var name = text.Split(':')[0].TrimEnd('!');
        var isResult = name is "result" or "prize";
        return new(null, isResult ? 30 : 99, name, forced: true)
        {
            CanWait = !isResult && !text.Contains('!'),
            Introduction = text.Split(':') is [_, var visitsLeft] ? new(Enum.Parse<LiveOpKey>(name), int.Parse(visitsLeft), TimeSpan.FromHours(9)) : null,
        };
    }
}
