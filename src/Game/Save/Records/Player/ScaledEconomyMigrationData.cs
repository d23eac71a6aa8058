namespace Quenmarsh.Vellacor.Endless;

/// <summary>A conversion of the player's coins that the player hasn't taken yet. They become three times as many.</summary>
public sealed class ScaledEconomyMigrationData
{
    public float MoneyBefore;
    public int MoneyAfter;

    /// <summary>Where the player came from.</summary>
    public string? FromState;

    /// <summary>Null when there is no such amount, or three times as much is too much.</summary>
    public static int? Convert(float money)
    {
        var threefold = MathF.Ceiling(money * 3);
        return money >= 0 && (double)threefold <= int.MaxValue ? (int)threefold : null;
    }
}
