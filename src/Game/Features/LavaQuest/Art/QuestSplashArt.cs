using SkiaSharp;

namespace LavaQuest;

/// <summary>The splash around somebody who missed the step: the ring and the drops behind, or the wave in front.</summary>
public sealed record QuestSplashArt(LavaQuestThemeTypes Theme, bool IsInFront) : Art
{
    const string Drop = "M0 -26 Q15 -4 13 6 A13 13 0 0 1 -13 6 Q-15 -4 0 -26 Z";
    const string Wave = "M-84 2 Q-62 -16 -40 -2 T4 -2 T46 -2 T84 2 Q70 31 0 31 Q-70 31 -84 2 Z";

    static readonly (float X, float Y, float Scale)[] drops =
        [(-78, -34, 1), (-96, -74, 0.7f), (80, -40, 1.1f), (102, -84, 0.75f), (-52, -118, 0.55f), (60, -124, 0.6f)];

    /// <summary>The surface is at the middle.</summary>
    public override SKSize Size => new(240, 280);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2);
        var (light, deep) = (Theme.Pick("#FFF3A0", "#FFFFFF", "#E0FFF8"), Theme.Pick("#FF7A1E", "#A8CCF8", "#3CB8C4"));
        if (IsInFront)
        {
            canvas.FillContour(Wave, Brush.Down((light, 0), (light.Mix(deep, 0.6f), 0.35f), (deep, 1)));
            return;
        }

        canvas.Fill(Shape.Oval(0, 2, 100, 30), light);
        canvas.Fill(Shape.Oval(0, 2, 84, 23), deep);
        foreach (var (x, y, scale) in drops)
        {
            using var drop = canvas.Moved(x, y, scale, 0.35f * x);
            canvas.FillContour(Drop, Brush.Down(light, deep), deep.Dark(0.4f), 6);
        }
    }
}
