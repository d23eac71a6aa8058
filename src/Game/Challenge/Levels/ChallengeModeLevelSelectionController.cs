namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts a challenge level by its order index.</summary>
public sealed class ChallengeModeLevelSelectionController : Component
{
    public static ChallengeModeLevelSelectionController? Instance => The<ChallengeModeLevelSelectionController>();

    /// <summary>Ask this before charging for a play or changing the game state.</summary>
    public bool CanPlayChallengeLevel(int orderIndex) =>
        ChallengeSaveLoadController.HasUsableData && ChallengeLevelsContainer.Instance?.GetLevelByOrderIndex(orderIndex) is not null;

    /// <summary>The game state must be <c>CHALLENGE_MODE</c> already. Does nothing unless the level can be played.</summary>
    public void PlayChallengeLevel(int orderIndex)
    {
        if (CanPlayChallengeLevel(orderIndex))
            ChallengeModeGamePlayManager.Instance?.PlayChallengeLevel(ChallengeLevelsContainer.Instance!.GetLevelByGivenOrderID(orderIndex));
    }
}
