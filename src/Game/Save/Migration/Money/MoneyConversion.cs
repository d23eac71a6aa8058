namespace Quenmarsh.Vellacor.Migration;

/// <summary>Converts a balance; gold gained or spent since the conversion was prepared counts unchanged.</summary>
static class MoneyConversion
{
    /// <summary>The balance after the conversion; null if it is out of range.</summary>
    public static float? Convert(float money, float before, int after)
    {
        var converted = (float)((double)money - before + after);
        return money >= 0 && converted >= 0 && (double)converted <= int.MaxValue ? converted : null;
    }
}
