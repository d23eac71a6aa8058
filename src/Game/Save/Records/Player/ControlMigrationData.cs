namespace Quenmarsh.Vellacor.Endless;

/// <summary>A move to the new controls that isn't through yet. The player's coins become a tenth, rounded to tens, and a bonus.</summary>
public sealed class ControlMigrationData
{
    public const int Bonus = 300;

    /// <summary>One more ten would no longer fit, and the next float above it is much larger.</summary>
    const double MostCoins = int.MaxValue - Bonus - 10;

    public float MoneyBefore;
    public int MoneyAfter;
    public string? CleanupToken;

    /// <summary>Null when there is no such amount.</summary>
    public static int? Convert(float money)
    {
        var tenth = money / 10;
        if (!(money >= 0 && tenth <= MostCoins))
            return null;

        var (tens, rest) = Math.DivRem((int)tenth, 10);
        return 10 * (rest > 5 ? tens + 1 : tens) + Bonus;
    }
}
