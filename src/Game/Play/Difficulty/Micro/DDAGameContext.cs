/*
 * Captures the player's situation as an immutable value, taken from a chapter's counters and the
 * live game state. ChangesSince pairs the Values of two contexts by position, so a new property
 * must also be added to Values or its changes stay out of the log.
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
    /// A missing game state or heart manager counts as false. The arguments are positional and four
    /// neighbours are ints, so a swapped pair would still compile.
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

    /// <summary>For the log: each changed value, as "Attempts: 0 -> 4".</summary>
    public string ChangesSince(DDAGameContext before) => string.Join(", ", before.Values().Zip(Values())
        .Where(static pair => !pair.First.Value.Equals(pair.Second.Value))
        .Select(static pair => $"{pair.First.Name}: {pair.First.Value} -> {pair.Second.Value}"));

    (string Name, object Value)[] Values() =>
    [
        (nameof(IsTutorial), IsTutorial),
        (nameof(IsEndlessActive), IsEndlessActive),
        (nameof(Attempts), Attempts),
        (nameof(AttemptsInSession), AttemptsInSession),
        (nameof(FailsInRow), FailsInRow),
        (nameof(SuccessStreak), SuccessStreak),
        (nameof(LastAttemptUsedBooster), LastAttemptUsedBooster),
        (nameof(HasShuffleOrRentBooster), HasShuffleOrRentBooster),
    ];
}
