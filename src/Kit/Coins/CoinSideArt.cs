/*
 * Draws the narrow side of a coin as a shaded upright strip with ribs across it, as tall as a
 * standing coin's tilted face.
 */
namespace UiKit;

/// <summary>A coin seen edge-on, shown briefly while it flips.</summary>
public sealed record CoinSideArt(int Value, CoinKind Kind = CoinKind.Plain) : Art
{
    const int Ribs = 13;

    public override SKSize Size => new(20, CoinHull.Lean * CoinHull.Diameter);

    public override void Paint(SKCanvas canvas)
    {
        var look = CoinLook.Of(Value, Kind);
        var color = look.Edge;
        var side = Shape.Box(0, 0, Size.Width, Size.Height, radius: 3);
        canvas.Fill(side, Brush.Down(
            (color.Dark(0.34f), 0), (color.Light(0.06f), 0.12f), (color.Light(0.5f), 0.35f), (color.Light(0.06f), 0.75f), (color.Dark(0.34f), 1)));
        for (var i = 1; i <= Ribs; i++)
        {
            // Equal angles around the coin crowd the ribs towards both ends. Rib 7 of 13 lies
            // exactly in the middle, and the + 1 keeps ribs off the ends.
            var y = Size.Height / 2 * (1 - MathF.Cos(MathF.PI * i / (Ribs + 1)));
            canvas.Line(2, y, Size.Width - 2, y, 2.5f, look.Dark.Fade(0.2f));
        }
    }
}
