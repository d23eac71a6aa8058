using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's lines in the developer log. An interpolated line is only built while that log is on.</summary>
static class DDALog
{
    /// <summary>A line for designers: the difficulty changed, or why it didn't.</summary>
    public static void Decision(string text) => CustomLogger.Log(text, CustomLogger.Color.Green, CustomLogger.LogTyle.DDA_Designer);

    /// <inheritdoc cref="Decision(string)"/>
    public static void Decision(ref DeveloperLogText text) => Decision(text.Finish());

    /// <summary>A technical line.</summary>
    public static void Detail(string text) => CustomLogger.Log(text, CustomLogger.Color.Cyan, CustomLogger.LogTyle.DDA_Tech);

    /// <inheritdoc cref="Detail(string)"/>
    public static void Detail(ref DeveloperLogText text) => Detail(text.Finish());

    /// <summary>A bound of a score band, which may be missing.</summary>
    public static string Bound(float? value, string format = "0") => value?.ToString(format, System.Globalization.CultureInfo.InvariantCulture) ?? "N/A";

    /// <summary>A parameter set before and after an overlay.</summary>
    public static void Overlay<TRules>(string operation, object? before, object? after, TRules rules)
    {
        if (!CustomLogger.IsEnabled)
            return;

        var (was, now) = (Describe(before), Describe(after));
        if (was == now)
            Detail($"{operation}: Degisim yok. Snapshot={now}, IncomingRules={rules}");
        else
            Detail($"{operation}: Once={was}, Simdi={now}, IncomingRules={rules}");
    }

    /// <summary>A parameter set with all its fields, on one line.</summary>
    public static string Describe(object? value) => value switch
    {
        null => "{null}",
        IEnumerable<object> list => $"[{string.Join("; ", list.Select(Describe))}]",
        DDAMacroParams or DDAMicroParams or DDA_Drop or DDA_FreePassEntry =>
            $"{{{string.Join(", ", value.GetType().GetFields().Select(field => $"{field.Name}={Describe(field.GetValue(value))}"))}}}",
        _ => FormattableString.Invariant($"{value}"),
    };
}
