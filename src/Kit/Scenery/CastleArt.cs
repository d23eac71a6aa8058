/*
 * Paints a castle of coin stacks in page coordinates and tells callers where to put the flags and
 * the goal coin. Paint scales the canvas around the door and draws the rear towers, the keep and
 * the front towers, so that nearer parts cover farther ones. The tower tables hold unscaled
 * positions. Shrunk applies the same scaling to the points handed out, so they can be used
 * directly on the page.
 */
namespace UiKit;

/// <summary>The castle of stacked coins on the home page. Flags and the goal coin on the keep are drawn on top.</summary>
public sealed record CastleArt : Art
{
    const float Lean = 0.26f;
    const int Gold = 4, Cream = 10;

    /// <summary>The middle of the goal coin that stands on the keep.</summary>
    public static readonly SKPoint GoalCentre = Shrunk(new SKPoint(540, 504));

    /// <summary>
    /// Already shrunk, to 232.32, so it must not be scaled again.
    /// </summary>
    public const float GoalDiameter = 264 * Scale;

    /// <summary>The castle is shrunk around its door, to keep clear of the event buttons.</summary>
    public const float Scale = 0.88f;

    /// <summary>
    /// The fixed point of the shrinking. It lies one unit below the door's foot at 1080 + 31, so
    /// the castle stays on its ground.
    /// </summary>
    const float DoorX = 540;
    const float DoorY = 1112;

    /// <summary>
    /// The number of coins sets a tower's height: eleven coins 26 thick on a foot at 1045 put the
    /// top at 759. Adding a coin moves roof, window and flag up with it.
    /// </summary>
    static readonly Tower[] rearTowers =
    [
        new(355, 1045, 70, 26, [2, 2, 14, 14, 2, 2, 14, 14, 2, 2, 14],
            new(84, 150, Palette.Purple), new(34, 56, 120)),
        new(725, 1045, 70, 26, [8, 8, Cream, Cream, 8, 8, Cream, Cream, 8, 8, Cream, Cream, 8],
            new(84, 150, Palette.Teal), new(34, 56, 120)),
    ];

    static readonly Tower[] frontTowers =
    [
        new(262, 1120, 84, 28, [3, 3, Cream, Cream, 3, 3, Cream],
            new(100, 160, Palette.Blue), new(40, 64, 118)),
        new(818, 1120, 84, 28, [1, 1, 12, 12, 1, 1],
            new(100, 160, Palette.Red), new(40, 64, 110)),
    ];

    /// <summary>Attachment point and width of each flag.</summary>
    public static IEnumerable<(SKPoint Place, float Width)> Flags =>
        rearTowers.Concat(frontTowers).Select(tower => (tower.FlagPlace, 0.62f * tower.Roof.Radius));

    /// <summary>The whole home page.</summary>
    public override SKSize Size => new(1080, 1920);

    /// <summary>
    /// These are page coordinates after shrinking, and cover only 860 by 750 of the page.
    /// </summary>
    public override SKRect Bounds => new(110, 440, 970, 1190);

    /// <summary>
    /// Must match the canvas scale in Paint, or flags and goal coin drift off the castle. The
    /// goal's y of 504 becomes 1112 + 0.88 * (504 - 1112) = 576.96.
    /// </summary>
    static SKPoint Shrunk(SKPoint point) => new(DoorX + Scale * (point.X - DoorX), DoorY + Scale * (point.Y - DoorY));

    public override void Paint(SKCanvas canvas)
    {
        // Restores the canvas on leaving, which undoes the scale below.
        using var saved = new SKAutoCanvasRestore(canvas);
        canvas.Scale(Scale, Scale, DoorX, DoorY);
        foreach (var tower in rearTowers)
            PaintTower(canvas, tower);

        PaintKeep(canvas);
        foreach (var tower in frontTowers)
            PaintTower(canvas, tower);
    }

    static void PaintKeep(SKCanvas canvas)
    {
        const float X = 540, Foot = 1080;
        Greenery.ShadeGrass(canvas, X, Foot, 126);
        var top = LyingCoins.Paint(
            canvas, X, Foot, 126, 32,
            [Gold, Gold, Cream, Gold, Gold, Gold, Cream, Gold, Gold, Gold, Cream, Gold, Gold, Gold], Lean, CoinPattern.Blocks);
        // A soft shadow where the goal coin stands. That coin, 264 wide around y = 504, reaches
        // down to 636; its place is fixed while this shadow follows the stack, so a change to the
        // keep's coins needs a new GoalCentre.
        canvas.Fill(Shape.Oval(X, top + 4, 84, 18), SKColor.Parse("#7A4A0A").Fade(0.45f), blur: 6);
        PaintWindow(canvas, X - 64, Foot - 250, 44, 72);
        PaintWindow(canvas, X + 64, Foot - 250, 44, 72);
        PaintDoor(canvas, X, Foot + 31, 104, 160);
    }

    static void PaintTower(SKCanvas canvas, Tower tower)
    {
        Greenery.ShadeGrass(canvas, tower.X, tower.Foot, tower.Radius);
        LyingCoins.Paint(canvas, tower.X, tower.Foot, tower.Radius, tower.Thickness, tower.Coins, Lean);
        PaintRoof(canvas, tower.X, tower.Top, tower.Roof);
        // Below measures from the tower's top to the window's sill, not to its upper edge: a top
        // at 759 and 120 below put the sill at 879.
        PaintWindow(canvas, tower.X, tower.Top + tower.Window.Below, tower.Window.Width, tower.Window.Height);
    }

    static void PaintRoof(SKCanvas canvas, float x, float y, Roof roof)
    {
        var (radius, height, color) = roof;
        using var place = canvas.Moved(x, y);
        // The pole starts 6 units below the tip and is painted before the cone, which hides its
        // lower end.
        canvas.Line(0, 6 - height, 0, -height - 0.62f * radius, MathF.Max(4, 0.06f * radius), SKColor.Parse("#8A5A33"));

        var (waist, bend) = (0.36f * radius, -0.42f * height);
        // The control points pull the sides inwards. The base is the lower half of an ellipse
        // flattened by Lean, so it curves round the tower like the coins.
        using var cone = Contour.Of(
            $"M0 {-height} Q{waist} {bend} {radius} 0 A{radius} {Lean * radius} 0 0 1 {-radius} 0 Q{-waist} {bend} 0 {-height} Z");
        canvas.Outline(cone, 4, color.Dark(0.55f));
        canvas.Fill(cone, Brush.Across(
            (color.Dark(0.22f), 0), (color.Light(0.12f), 0.26f), (color.Light(0.34f), 0.4f), (color, 0.66f), (color.Dark(0.38f), 1)));
        using (canvas.Within(cone))
            PaintCourses(canvas, roof);

        canvas.Fill(Shape.Disc(0, -height, MathF.Max(6, 0.09f * radius)), Palette.Gold);
    }

    /// <summary>Three grooves round the cone, each with a light line under it.</summary>
    static void PaintCourses(SKCanvas canvas, Roof roof)
    {
        for (var i = 1; i < 4; i++)
        {
            var share = i / 4f;
            // Approximates the cone's curved side: halfway down it gives 0.31 + 0.095 = 0.405 of
            // the radius, and at the base exactly the radius. The caller's clip trims any excess.
            var across = roof.Radius * (0.62f * share + 0.38f * share * share);
            var y = -roof.Height * (1 - share);
            using var groove = Contour.Of($"M{across} {y} A{across} {Lean * across} 0 0 1 {-across} {y}");
            canvas.Outline(groove, 4, roof.Color.Dark(0.5f).Fade(0.4f));
            // Shifts only the light line; the shift ends with this pass of the loop and does not
            // add up.
            using var lower = canvas.Moved(0, 4);
            canvas.Outline(groove, 3, SKColors.White.Fade(0.25f));
        }
    }

    static void PaintWindow(SKCanvas canvas, float x, float y, float width, float height)
    {
        var wood = SKColor.Parse("#A86F3E");
        using var place = canvas.Moved(x, y);
        using var arch = Arch(width, height);
        // The strokes straddle the arch, so the frame goes first and the pane then covers its
        // inner part.
        PaintFrame(canvas, arch, width);
        canvas.Fill(arch, Brush.Down(SKColor.Parse("#FFB52E"), SKColor.Parse("#FFF2A8")));
        canvas.Line(0, -height, 0, 0, 0.07f * width, wood);
        canvas.Line(-width / 2, -0.48f * height, width / 2, -0.48f * height, 0.07f * width, wood);
    }

    static void PaintDoor(SKCanvas canvas, float x, float y, float width, float height)
    {
        using var place = canvas.Moved(x, y);
        using var arch = Arch(width, height);
        PaintFrame(canvas, arch, width);
        canvas.Fill(arch, Brush.Down(SKColor.Parse("#9A5B2E"), SKColor.Parse("#6F3B1C")));
        // The plank lines run the full height, but the arch is lower away from its middle, so the
        // outer ones must be clipped.
        using (canvas.Within(arch))
        {
            foreach (var gap in (float[])[-0.25f, 0, 0.25f])
                canvas.Line(gap * width, -height, gap * width, 0, 3, SKColor.Parse("#4F2610").Fade(0.6f));
        }

        canvas.Fill(Shape.Disc(0.26f * width, -0.4f * height, 0.07f * width), Palette.Gold);
    }

    static void PaintFrame(SKCanvas canvas, SKPath arch, float width)
    {
        canvas.Outline(arch, 0.24f * width, SKColor.Parse("#FFF1D6"));
        canvas.Outline(arch, 0.05f * width, SKColor.Parse("#A86F3E"));
    }

    static SKPath Arch(float width, float height)
    {
        // The origin is the middle of the sill. For 44 by 72 the sides rise to -50 and a half
        // circle of radius 22 ends at -72. The height must be at least half the width.
        var half = width / 2;
        return Contour.Of($"M{-half} 0 V{half - height} A{half} {half} 0 0 1 {half} {half - height} V0 Z");
    }

    sealed record Tower(float X, float Foot, float Radius, float Thickness, int[] Coins, Roof Roof, Window Window)
    {
        /// <summary>The centre of the top coin's face.</summary>
        public float Top => Foot - Coins.Length * Thickness;

        /// <summary>
        /// Slightly below the pole's end, which is at 0.62 of the radius. The purple roof's point
        /// (357, 558.6) becomes about (379, 625) on the page.
        /// </summary>
        public SKPoint FlagPlace => Shrunk(new SKPoint(X + 2, Top - Roof.Height - 0.6f * Roof.Radius));
    }

    sealed record Roof(float Radius, float Height, SKColor Color);

    sealed record Window(float Width, float Height, float Below);
}
