/*
 * Plays the selected challenge levels in turn within one running game, each by its stored
 * solution, and expects each to be won.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Challenge;

public sealed class ChallengeFlowTests
{
    [Fact]
    public void Levels_are_won()
    {
        using var level = new PlayedLevel(new PreparedSave(20));
        foreach (var challenge in ChallengeLevelsContainer.Instance!.GetSelectedList())
        {
            level.OpenChallenge(challenge!.UniqueID);
            level.PlayChallenge(challenge.Solution);
            Assert.True(level.IsChallengeWon());
        }
    }
}
