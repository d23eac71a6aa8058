namespace Quenmarsh.Vellacor.Migration;

/// <summary>Coins that came or went after a conversion was prepared count as they are.</summary>
static class CarriedMoney
{
    /// <summary>The balance after the conversion; null when it doesn't fit.</summary>
    public static float? Convert(float money, float before, int after)
    {
        var converted = (float)((double)money - before + after);
        return money >= 0 && converted >= 0 && (double)converted <= int.MaxValue ? converted : null;
    }
}
