namespace UiKit;

/// <summary>Outlines written as vector drawings write them: M move, L H V lines, C Q curves, A arcs, Z close.</summary>
public static class Contour
{
    public static SKPath Of(string data) => SKPath.ParseSvgPathData(data);

    public static SKPath Of(FormattableString data) => SKPath.ParseSvgPathData(FormattableString.Invariant(data));
}
