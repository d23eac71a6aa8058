namespace UiKit;

/// <summary>Parses SVG path data.</summary>
public static class Contour
{
    public static SKPath Of(string data) => SKPath.ParseSvgPathData(data);

    public static SKPath Of(FormattableString data) => SKPath.ParseSvgPathData(FormattableString.Invariant(data));
}
