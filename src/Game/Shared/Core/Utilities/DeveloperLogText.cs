using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An interpolated log line. While the developer log is off, it is not built and its values are not evaluated.</summary>
[InterpolatedStringHandler]
public ref struct DeveloperLogText
{
    DefaultInterpolatedStringHandler text;

    public DeveloperLogText(int literalLength, int formattedCount, out bool isEnabled)
    {
        isEnabled = CustomLogger.IsEnabled;
        if (isEnabled)
            text = new(literalLength, formattedCount, CultureInfo.InvariantCulture);
    }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);

    /// <summary>The line; empty if it was not built.</summary>
    public string Finish() => text.ToStringAndClear();
}
