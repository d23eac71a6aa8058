/*
 * Checks LavaQuest rules that follow from configuration and the clock: player numbers, the quest
 * day and its theme, and how an incomplete setup is filled in. Each test first creates a
 * PlayedLevel, with a prepared save or served JSON where the rule needs it, and then queries the
 * static LavaQuest classes while that level exists. No level is won here.
 */
using LavaQuest;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Features;

/// <summary>The rules that follow from the setup alone.</summary>
public sealed class LavaQuestRuleTests
{
    [Fact]
    public void Players_drop_out_with_each_step_and_never_return()
    {
        using var level = new PlayedLevel();
        foreach (var steps in new[] { 5, 7, 9, 12, 10 })
        {
            // The count after a step is checked by range, not by an exact number, so twenty runs
            // per length widen the sample.
            for (var run = 0; run < 20; run++)
            {
                var left = LavaQuestRun.PlayerCount;
                for (var step = 1; step <= steps; step++)
                {
                    var next = LavaQuestPlayerDrop.CountAfter(step, steps, left);
                    // Equality with the previous count is allowed, so a step may eliminate nobody;
                    // the floor of 8 holds at each step, not just the last.
                    Assert.InRange(next, 8, left);
                    left = next;
                }

                Assert.InRange(left, 8, 16);
            }
        }
    }

    /// <summary>
    /// A quest day begins at 02:00, not midnight: Wednesday 01:59 still belongs to Tuesday, and one
    /// minute later it is Wednesday's.
    /// </summary>
    [Theory]
    [InlineData("Tuesday 01:59", LavaQuestThemeTypes.SKY, "Monday")]
    [InlineData("Wednesday 01:59", LavaQuestThemeTypes.SKY, "Tuesday")]
    [InlineData("Wednesday 02:00", LavaQuestThemeTypes.FOREST, "Wednesday")]
    [InlineData("Friday 12:00", LavaQuestThemeTypes.LAVA, "Friday")]
    public void The_land_changes_when_the_calendar_starts_the_next_quest(string time, LavaQuestThemeTypes theme, string day)
    {
        using var level = new PlayedLevel(new PreparedSave(45, time));
        Assert.Equal((theme, day), (LavaQuestThemeProvider.ActiveTheme, $"{LavaQuestRemote.CurrentWindowDay.DayOfWeek}"));
    }

    [Fact]
    public void A_partial_setup_is_completed_and_stages_without_prizes_run_as_one_quest()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Saturday 12:00").Serve(
            "LavaQuest", """{ "StartLevel": 20, "DayConfigs": [{ "Day": 6, "Theme": "sky", "Mode": "staged", "StageStepCounts": [5, 7], "StageRewardCoins": [1000] }] }"""));
        var setup = LavaQuestRemote.Live;
        // StartLevel 20 comes from the JSON; the other three values are absent there and must be
        // filled in.
        Assert.Equal((8, 13, 30, 20), (setup.MinPlayerWon, setup.MaxPlayerWon, setup.FailCooldownMinutes, LavaQuestSettingsRegistry.GetSettings().StartCheckpoint));
        // Two stage lengths with a single prize do not make a staged quest, so the day falls back
        // to Classic with 7 steps and 4000 coins.
        Assert.Equal((LavaQuestMode.Classic, 7, 4000), (setup.GetMode(), setup.GetStepCount(), setup.GetRewardVudo()));
        Assert.Equal(LavaQuestThemeTypes.FOREST, LavaQuestThemeProvider.GetForDay(DayOfWeek.Thursday));
    }

    [Fact]
    public void Stages_rank_by_their_length()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Saturday 12:00").Serve(
            "LavaQuest", """{ "DayConfigs": [{ "Day": 6, "Mode": "Staged", "StageStepCounts": [5, 7, 7, 9], "StageRewardCoins": [1, 2, 3, 4] }] }"""));
        // A rank is one plus the number of shorter stages: both sevens get 2, and the nine gets 4
        // because three stages are shorter.
        Assert.Equal([1, 2, 2, 4], Enumerable.Range(1, 4).Select(LavaQuestStepCountProvider.GetStageDifficultyRank));
        // Stage numbers outside 1 to 4 are clamped to the nearest stage.
        Assert.Equal((5, 9), (LavaQuestStepCountProvider.GetStepCountForStage(0), LavaQuestStepCountProvider.GetStepCountForStage(9)));
    }
}
