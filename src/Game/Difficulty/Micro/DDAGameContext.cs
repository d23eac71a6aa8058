/*
 * Copies the player's situation from the live managers and one chapter's record into a read-only
 * value.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's situation, as the micro rules see it.</summary>
public readonly record struct DDAGameContext(
    bool IsTutorial,
    bool IsEndlessActive,
    int Attempts,
    int AttemptsInSession,
    int FailsInRow,
    int SuccessStreak,
    bool LastAttemptUsedBooster,
    bool HasShuffleOrRentBooster)
{
    /// <summary>
    /// Without a game state manager or a heart controller, the first two flags are false. One
    /// shuffle or one rent is enough for the last.
    /// </summary>
    public static DDAGameContext Of(ChapterPerformance chapter) => new(
        GameStateManager.Instance?.GetCurrentGameState() == GameStates.TUTORIAL,
        HeartController.Instance?.IsEndlessHeartActive() == true,
        chapter.Attempts,
        chapter.AttemptsInSession,
        chapter.FailStreak,
        chapter.SuccessStreak,
        chapter.LastAttemptUsedBooster,
        GetSetPlayerDataValues.GetShuffleCountBooster() > 0 || GetSetPlayerDataValues.GetRentCount() > 0);
}
