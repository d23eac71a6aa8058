namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Limits and counts the newest coin values in one deal. A value's age is 0 for the newest
/// value in play, 1 for the one before it, and so on.
/// </summary>
public sealed class DealLimits
{
    const int Ages = 4;

    /// <summary>Up to this value the level's own limits don't hold yet.</summary>
    const int FirstLimitedVudoNumber = 5;

    const int MostCoinsInTutorial = 3;

    readonly int[] dealtUnderLimit = new int[Ages];
    readonly int[] tutorialCoins = new int[Ages];

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    internal static bool AreLimitsOn => Level.LastOpenedVudoNumber >= FirstLimitedVudoNumber;

    internal static int AgeOf(int vudoIndex) => Level.LastOpenedVudoNumber - 1 - vudoIndex;

    /// <summary>The most coins of a value that one slot gets by the level's table; null = as many as planned.</summary>
    internal static int? OfLevel(int age) => age switch
    {
        0 => Level.LastOpenedVudoDealMaxCount,
        1 => Level.SecondToLastOpenedVudoDealMaxCount,
        2 => Level.ThirdOpenedVudoDealMaxCount,
        _ => null,
    };

    /// <summary>The difficulty engine's limit for a whole deal; null if it sets none.</summary>
    internal static int? OfDifficulty(int age) => age switch
    {
        1 => DDAController.ActiveConfig?.DealMaxSecondLastVudoLimit,
        2 => DDAController.ActiveConfig?.DealMaxThirdLastVudoLimit,
        _ => null,
    };

    internal bool IsUsedUp(int age) => OfDifficulty(age) is > 0 and var most && dealtUnderLimit[age] >= most;

    /// <summary>How many coins of a planned number are really dealt.</summary>
    public int Resolve(int planned, int vudoIndex)
    {
        var age = AgeOf(vudoIndex);
        var limit = OfDifficulty(age);
        var count = LimitByLevel(planned, age, limit is not null) + AddForTutorial(age);
        if (limit is not { } most)
            return Math.Max(0, count);

        count = Math.Clamp(count, 0, Math.Max(0, most - dealtUnderLimit[age]));
        dealtUnderLimit[age] += count;
        return count;
    }

    /// <summary>The size of an iced or tied group; the difficulty engine's limits don't apply to those.</summary>
    public int ResolveGroup(int planned, int vudoIndex) =>
        LimitByLevel(planned, AgeOf(vudoIndex), hasOtherLimit: false) + AddForTutorial(AgeOf(vudoIndex));

    static int LimitByLevel(int count, int age, bool hasOtherLimit)
    {
        if (AreLimitsOn)
            return hasOtherLimit ? count : Math.Min(count, OfLevel(age) ?? count);

        if (DealCalculations.IsTutorialDeal)
            return Math.Clamp(count, 0, MostCoinsInTutorial);

        return age == 0 ? 1 : count;
    }

    /// <summary>Tutorial variant 2 adds extra coins in levels 2 and 3, once per deal for each value.</summary>
    int AddForTutorial(int age)
    {
        if (Config is not { TutorialVariant: 2 } config || GetSetPlayerDataValues.GetCheckPointRealStage() is not (2 or 3))
            return 0;

        var most = age switch
        {
            1 => config.NMinus1VudoAddition,
            2 => config.NMinus2VudoAddition,
            3 => config.NMinus3VudoAddition,
            _ => 0,
        };
        if (most <= 0 || tutorialCoins[age] >= most)
            return 0;

        var added = most - tutorialCoins[age];
        tutorialCoins[age] = most;
        return added;
    }
}
