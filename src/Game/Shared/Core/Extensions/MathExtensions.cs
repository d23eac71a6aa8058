/*
 * Takes a percentage of a value: 50 percent of 30 is 50 / 100 * 30 = 15.
 */
namespace Quenmarsh.Core.Base.Extensions;

public static class MathExtensions
{
    public static float Percent(this int value, float percentage) => Percent((float)value, percentage);

    public static float Percent(this float value, float percentage) => percentage / 100 * value;
}
