/*
 * Ties an icon and a label key to the live variable that holds a profile statistic. All lists the
 * records in a fixed order, and a record's methods write straight to its variable instead of
 * keeping a number of their own.
 */
using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One statistic of the profile.</summary>
/// <param name="StatName">The text key of its label.</param>
public sealed record UserProfileStatData(Icon StatSprite, string StatName, IntegerVariable StatVariable)
{
    public const string MaxWinStreakName = "UserProfile_Stat_MaxWinStreak";

    const int LowestRandomValue = 11;
    const int HighestRandomValue = 41;

    /// <summary>
    /// Each read makes a new array, so a caller that changes its copy leaves the next reader's
    /// untouched.
    /// </summary>
    public static UserProfileStatData[] All =>
    [
        new(Icon.Target, "UserProfile_Stat_FirstTryWins", ProfileUserStatVariableService.FirstTryWins),
        new(Icon.Flame, MaxWinStreakName, ProfileUserStatVariableService.WinStreak),
        new(Icon.ChequeredFlag, "UserProfile_Stat_Race", ProfileUserStatVariableService.Race),
        new(Icon.TopHat, "UserProfile_Stat_HatRush", ProfileUserStatVariableService.HatRush),
        new(Icon.Lightning, "UserProfile_Stat_ComboRush", ProfileUserStatVariableService.ComboRush),
        new(Icon.Volcano, "UserProfile_Stat_LavaQuest", ProfileUserStatVariableService.LavaQuest),
    ];

    public void IncrementProgress() => StatVariable.Value++;
    /// <summary>
    /// The upper bound goes in as 41 + 1 = 42, for a range that leaves its end out.
    /// </summary>
    public void SetRandom() => StatVariable.Value = Chance.Range(LowestRandomValue, HighestRandomValue + 1);
}
