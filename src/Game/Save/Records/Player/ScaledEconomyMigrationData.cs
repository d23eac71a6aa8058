namespace Quenmarsh.Vellacor.Endless;

/// <summary>A pending conversion that triples the player's gold.</summary>
public sealed class ScaledEconomyMigrationData
{
    public float MoneyBefore;
    public int MoneyAfter;

    /// <summary>Where the player came from.</summary>
    public string? FromState;

    /// <summary>Null if the amount is invalid or would overflow.</summary>
    public static int? Convert(float money)
    {
        var threefold = MathF.Ceiling(money * 3);
        return money >= 0 && (double)threefold <= int.MaxValue ? (int)threefold : null;
    }
}
