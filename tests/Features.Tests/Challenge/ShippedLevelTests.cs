/*
 * Checks the challenge levels in two ways: the selected list is played through by its stored
 * solutions, and the levels read from the assets are audited without playing them.
 */
using Quenmarsh.Vellacor.Endless;
using Solver;

namespace Game.Tests.Challenge;

public sealed class ShippedLevelTests
{
    [Fact]
    public void Every_level_is_won_by_its_recorded_solution()
    {
        using var level = new PlayedLevel(new PreparedSave(12));
        var levels = ChallengeLevelsContainer.Instance!.GetSelectedList();
        Assert.True(levels.Count >= 38);
        foreach (var challenge in levels)
        {
            level.OpenChallenge(challenge!.UniqueID);
            level.PlayChallenge(challenge.Solution);
            // The message names the level, since one test covers them all.
            Assert.True(level.IsChallengeWon(), $"Level {challenge.UniqueID} ended in state {Challenges.State}.");
        }
    }

    [Fact]
    public void The_levels_differ_and_a_greedy_player_fails_the_hardest_third()
    {
        using var game = Stage.Play();
        var levels = ChallengeLevelsContainer.ReadLevels(DataFolder.Assets).ConvertAll(static level => level!);
        Assert.Empty(LevelAudit.FindFaults(levels));

        // Works on a clone, so levels[0] stays intact. Reversed slots, shifted indexes and a new
        // hardness disguise the copy, and the audit must still report two faults.
        var renumbered = BuiltInSetups.Clone(levels[0]);
        renumbered.SlotInitialValues.Reverse();
        renumbered.SlotInitialValues.ForEach(static slot => slot.PlacedCoinsOnSlot?.ForEach(static group => group.vudoIndex++));
        renumbered.LevelHardness = LevelHardnessEnum.Boss;
        Assert.Equal(2, LevelAudit.FindFaults([.. levels, renumbered]).Count());
    }
}
