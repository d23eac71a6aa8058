/*
 * Draws a flat coin of any radius and holds PaintFace, which stacks the layers of a coin's face.
 * Paint scales the canvas so that PaintFace can work at radius 100; StandingCoinArt calls the same
 * method after its own tilted scaling. The layers go from the bottom up: base face, shutter,
 * number, shine, then ice, ropes or colour wheel, and the sign last.
 */
namespace UiKit;

/// <summary>A coin seen from the front, as in bars, goals and lists.</summary>
public sealed record CoinArt(int Value, float Radius, CoinKind Kind = CoinKind.Plain) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(0.02f * Radius, below: Kind == CoinKind.Tied ? 0.1f * Radius : 0);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius, Radius / 100);
        PaintFace(canvas, Value, Kind, standing: false, front: true);
    }

    /// <summary>Draws the face at the origin with radius 100. Only a front coin shows its number or symbol.</summary>
    internal static void PaintFace(SKCanvas canvas, int value, CoinKind kind, bool standing, bool front)
    {
        var look = CoinLook.Of(value, kind);
        var number = front ? Number(value, kind) : null;
        CoinFace.Paint(canvas, look, standing);
        if (kind is CoinKind.OpenShutter or CoinKind.ClosedShutter)
            SpecialFace.PaintShutter(canvas, isClosed: kind == CoinKind.ClosedShutter);

        // Ice would cover a number drawn here, so PaintIce gets the text and draws it on top
        // itself.
        if (number != null && kind != CoinKind.Iced)
            CoinFace.PaintNumber(canvas, number, CoinFace.NumberFoot(look), kind == CoinKind.ClosedShutter ? SpecialFace.SteelOutline : look.Dark);

        CoinFace.PaintShine(canvas);
        PaintLoad(canvas, kind, number);
        // Rear coins still get their ice, ropes or colour wheel above; only the sign is left out.
        if (!front)
            return;

        // Symbols stay unsquashed on a tilted face.
        canvas.Scale(1, standing ? 1 / CoinHull.Lean : 1);
        SpecialFace.PaintSign(canvas, kind);
    }

    static void PaintLoad(SKCanvas canvas, CoinKind kind, string? number)
    {
        if (kind == CoinKind.Rainbow)
            SpecialFace.PaintRainbow(canvas);
        else if (kind == CoinKind.Iced)
            SpecialFace.PaintIce(canvas, number);
        else if (kind == CoinKind.Tied)
            SpecialFace.PaintRopes(canvas);
    }

    /// <summary>
    /// Null means that no number is drawn; PaintSign supplies a symbol for those four kinds.
    /// </summary>
    static string? Number(int value, CoinKind kind) => kind switch
    {
        CoinKind.Hidden => "?",
        CoinKind.Rainbow or CoinKind.Bomb or CoinKind.Key or CoinKind.Lock => null,
        _ => value.ToString(CultureInfo.InvariantCulture),
    };
}
