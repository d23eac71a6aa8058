using System.Globalization;
using System.Runtime.CompilerServices;

namespace UiKit;

/// <summary>Parses SVG path data.</summary>
public static class Contour
{
    public static SKPath Of(string data) => SKPath.ParseSvgPathData(data);

    public static SKPath Of(FormattableString data) => SKPath.ParseSvgPathData(FormattableString.Invariant(data));

    /// <summary>Chosen for interpolated strings with numbers, which need a decimal point on every system.</summary>
    public static SKPath Of(ref ContourText data) => SKPath.ParseSvgPathData(data.Finish());
}

/// <summary>Path data in the making, with numbers in the invariant format.</summary>
[InterpolatedStringHandler]
public ref struct ContourText(int literalLength, int formattedCount)
{
    DefaultInterpolatedStringHandler text = new(literalLength, formattedCount, CultureInfo.InvariantCulture);

    public void AppendLiteral(string literal) => text.AppendLiteral(literal);

    public void AppendFormatted(float number) => text.AppendFormatted(number);

    internal string Finish() => text.ToStringAndClear();
}
