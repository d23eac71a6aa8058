using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <param name="Month">1 is January.</param>
public sealed record MonthlyThemeConfig(int Month, SeasonPassThemeType Theme)
{
    /// <summary>The name that an older setup has for the golden pass.</summary>
    const string ClassicName = "Classic";

    /// <summary>Null if the name stands for no theme.</summary>
    public static MonthlyThemeConfig? TryRead(SeasonPassRemoteMonthlyThemeData? data)
    {
        var name = data?.theme?.Trim();
        if (ClassicName.Equals(name, StringComparison.OrdinalIgnoreCase))
            return new(data!.month, SeasonPassThemeType.GoldenPass);

        return Enum.TryParse<SeasonPassThemeType>(name, ignoreCase: true, out var theme) && Enum.IsDefined(theme) ? new(data!.month, theme) : null;
    }
}
