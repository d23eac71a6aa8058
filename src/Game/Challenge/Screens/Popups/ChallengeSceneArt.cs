using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture of the challenge popups: slots under the calendar's night sky, with room for a symbol in the middle.</summary>
/// <param name="IsSolved">Shows sorted slots instead of jumbled ones.</param>
sealed record ChallengeSceneArt(bool IsSolved = false) : Art
{
    public const float Width = 812;
    public const float Height = ShuffleSceneArt.Height;

    static readonly (float X, float Turn, int[] Values)[] slots =
    [
        (80, -5, [2, 2, 4, 4, 4, 3, 3]),
        (206, 3, [5, 5, 3, 3, 3, 2, 2, 2, 4, 4]),
        (606, -3, [3, 3, 2, 2, 5, 5, 5, 2, 2]),
        (732, 5, [4, 4, 4, 3, 3, 5, 5]),
    ];

    public override SKSize Size => new(Width, Height);

    /// <summary>Adds the scene with a symbol that pulses gently.</summary>
    public static Picture Add(SceneObject content, Art symbol, bool isSolved = false)
    {
        var scene = Kit.Picture(content, new ChallengeSceneArt(isSolved));
        var picture = Kit.Picture(scene, symbol).CentredAt(Width / 2, Height / 2);
        picture.Object.Add<BreathingSymbol>();
        return picture;
    }

    public override void Paint(SKCanvas canvas)
    {
        var window = Shape.Box(0, 0, Width, Height, 40);
        using (canvas.Within(window))
        {
            canvas.Fill(window, Brush.Down(SKColor.Parse("#173A78"), SKColor.Parse("#23B5A4")));
            canvas.DrawCentred(new RaysArt(480, SKColor.Parse("#C8FFE8"), 0.4f, 16), Width / 2, Height / 2);
            canvas.Fill(Shape.Oval(Width / 2, 372, 560, 110), SKColor.Parse("#0F5468").Fade(0.4f), 6);
            canvas.DrawCentred(new GlowArt(170, Palette.Glow.Fade(0.6f)), Width / 2, Height / 2);
            foreach (var (index, (x, turn, values)) in slots.Index())
                ShuffleSceneArt.PaintSlot(canvas, x, turn, IsSolved ? [.. Enumerable.Repeat(index + 2, SlotPlan.Places)] : values);

            foreach (var (x, y, radius) in new[] { (302, 44, 20), (516, 58, 14), (298, 250, 11), (520, 256, 18) })
                canvas.DrawCentred(new SparkArt(radius), x, y);
        }

        canvas.InnerShadow(window, 6, 6, Palette.Shadow.Fade(0.45f));
    }

    sealed class BreathingSymbol : Component
    {
        Tween? motion;

        protected override void WhenActive() => motion = this.Breathe(1.08f);

        protected override void WhenInactive() => motion?.Kill();
    }
}
