namespace Quenmarsh.Vellacor.Endless;

/// <summary>A pending migration to the new controls. The player's gold becomes a tenth, rounded to tens, plus a bonus.</summary>
public sealed class ControlMigrationData
{
    public const int Bonus = 300;

    /// <summary>The largest amount that still fits into an integer after rounding and the bonus.</summary>
    const double MostCoins = int.MaxValue - Bonus - 10;

    public float MoneyBefore;
    public int MoneyAfter;
    public string? CleanupToken;

    /// <summary>Null if the amount is invalid or too large.</summary>
    public static int? Convert(float money)
    {
        var tenth = money / 10;
        if (!(money >= 0 && tenth <= MostCoins))
            return null;

        var (tens, rest) = Math.DivRem((int)tenth, 10);
        return 10 * (rest > 5 ? tens + 1 : tens) + Bonus;
    }
}
