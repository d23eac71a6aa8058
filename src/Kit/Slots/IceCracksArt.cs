/*
 * Paints the first Stage entries of a fixed list of cracks, over an otherwise empty slot-sized
 * picture. IceBlockArt draws its own cracks through PaintCrack as well.
 */
namespace UiKit;

/// <summary>The cracks in a slot's ice. Each stage adds to those before it; stage 0 has none.</summary>
public sealed record IceCracksArt(int Stage) : Art
{
    public const int Stages = 3;

    /// <summary>
    /// One entry for each of the Stages, in order of appearance: stage 2 shows the first two. Take
    /// accepts a stage beyond the end and then shows them all.
    /// </summary>
    static readonly string[] cracks =
    [
        "M6 110 L48 132 L66 118 L98 150 L90 186 M48 132 L42 166 M98 150 L128 140",
        "M172 96 L138 112 L128 140 M172 286 L132 268 L112 226 L90 186 M132 268 L104 290 M112 226 L146 222",
        "M90 186 L56 214 L6 204 M56 214 L66 256 L44 262 M66 118 L76 72 M104 290 L108 330 M128 140 L170 164",
    ];

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var crack in cracks.Take(Stage))
            PaintCrack(canvas, crack);
    }

    internal static void PaintCrack(SKCanvas canvas, string course)
    {
        using var path = Contour.Of(course);
        // The blue copy, slightly offset and wider, makes the white line look cut into the ice.
        using (canvas.Moved(1, 3))
            canvas.Outline(path, 6, SKColor.Parse("#2A7FB5").Fade(0.55f));

        canvas.Outline(path, 5, SKColors.White);
    }
}
