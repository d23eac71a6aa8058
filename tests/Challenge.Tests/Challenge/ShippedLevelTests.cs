/*
 * Checks the shipped level data in three ways. One test replays each recorded solution in a single
 * running game and expects the win once the last step has started. Another compares the head of
 * the level list with a table built from counts per hardness. The last runs LevelAudit over the
 * list, then again with an altered copy of a level added, which the audit has to report.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Solver;

namespace Game.Tests.Challenge;

public sealed class ShippedLevelTests
{
    /// <summary>Without a clock, a win counts from its last step on, so that closing the program can't lose it.</summary>
    [Fact]
    public void Every_level_is_won_by_its_recorded_solution_as_soon_as_its_last_step_starts()
    {
        using var level = new PlayedLevel(new PreparedSave(12));
        var levels = ChallengeLevelsContainer.Instance!.GetSelectedList();
        Assert.True(levels.Count >= 38);
        foreach (var challenge in levels)
        {
            level.OpenChallenge(challenge!.UniqueID);
            // Steps are separated by spaces, so "1>2 0>1 0>2" is cut at index 7 into "1>2 0>1",
            // which is played here, and "0>2", which is only started below. A solution needs at
            // least two steps: without a space the index is -1 and the range throws.
            var last = challenge.Solution.LastIndexOf(' ');
            level.PlayChallenge(challenge.Solution[..last]);
            if (challenge.Solution[(last + 1)..].Split('>') is [var from, var to])
                level.StartMove(int.Parse(from, CultureInfo.InvariantCulture), int.Parse(to, CultureInfo.InvariantCulture));
            else
                level.Tap(ChallengeModeUI.Shown!.MergeButton);

            level.Frame();
            // Only levels without a clock must have a completed record after this single frame;
            // the next check holds for both kinds.
            Assert.True(challenge.TimeCounter || Challenges.Flow.CurrentRecord!.IsCompleted, $"Level {challenge.UniqueID} isn't won by its last step.");
            Assert.True(level.IsChallengeWon(), $"Level {challenge.UniqueID} ended in state {Challenges.State}.");
        }
    }

    /// <summary>Saves refer to these values, so new levels are only appended.</summary>
    [Fact]
    public void Shipped_levels_keep_their_place_id_hardness_and_unlock_values()
    {
        using var game = Stage.Play();
        // The index is the hardness: ids 1001 to 1008 have hardness 1, 1009 to 1017 have hardness
        // 2, and so on up to 1040.
        int[] levelsPerHardness = [0, 8, 9, 9, 7, 4, 3];
        var shipped = levelsPerHardness.SelectMany(static (count, hardness) => Enumerable.Repeat((LevelHardnessEnum)hardness, count))
            .Select(static (hardness, index) => (1001 + index, hardness, 0, 0)).ToList();

        // Take ignores levels appended after the first 40, while an inserted, removed or reordered
        // one shifts the ids and fails.
        Assert.Equal(shipped, ChallengeLevelsContainer.ReadLevels(DataFolder.Assets).Take(shipped.Count)
            .Select(static level => (level!.UniqueID, level.LevelHardness, level.UnlockLevel, level.CompleteHardLevelToUnlock)));
    }

    [Fact]
    public void The_levels_differ_and_a_greedy_player_fails_the_hardest_third()
    {
        using var game = Stage.Play();
        var levels = ChallengeLevelsContainer.ReadLevels(DataFolder.Assets).ConvertAll(static level => level!);
        Assert.Empty(LevelAudit.FindFaults(levels));

        var renumbered = BuiltInSetups.Clone(levels[0]);
        // Reversed slots and values raised by one keep the same puzzle under other numbers, so a
        // plain comparison wouldn't find the copy.
        renumbered.SlotInitialValues.Reverse();
        renumbered.SlotInitialValues.ForEach(static slot => slot.PlacedCoinsOnSlot?.ForEach(static group => group.vudoIndex++));
        renumbered.LevelHardness = LevelHardnessEnum.Boss;
        Assert.Equal(2, LevelAudit.FindFaults([.. levels, renumbered]).Count());
    }
}
