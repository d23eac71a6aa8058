namespace Solver;

/// <summary>What the generator is asked for; one row of <c>recipes.json</c>.</summary>
public sealed class Recipe
{
    public LevelHardnessEnum Hardness;

    /// <summary>Won by merging up to a target coin instead of clearing the table.</summary>
    public bool IsTarget;

    public LimitKind Limit;

    /// <summary>The numbers to clear, or the merges that lead to the target.</summary>
    public int Numbers;

    /// <summary>Numbers of a target level that are only in the way.</summary>
    public int Spare;

    /// <summary>The size of the largest group of coins; smaller groups mix the table more.</summary>
    public int MaxGroup;

    public int FilledSlots;
    public int EmptySlots;

    /// <summary>One entry for each special group. A lock brings its key.</summary>
    public List<CoinKind> Specials = [];

    public enum LimitKind { Moves, Time, Both }
}
