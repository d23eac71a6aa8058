/*
 * Paints a page-sized backdrop in layers: sky, rays, the theme's scenery, then the lava, cloud or
 * water with its waves. The order matters, as the surface from Shore downwards hides the feet of
 * the scenery. Theme picks both the colours and the scenery, and a value other than LAVA or SKY
 * counts as forest in both.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The land behind every page of the quest: a volcano over lava, a castle over clouds, or a giant tree over a lake.</summary>
public sealed partial record QuestLandArt(LavaQuestThemeTypes Theme) : Art
{
    const float Shore = 770;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        // Reaches 30 below the shore, so no gap can open between sky and surface.
        canvas.Fill(Shape.Box(0, 0, 1080, 800), Brush.Down(
            Theme.Pick("#3A1A6E", "#2F6BD6", "#2FA8C8"), Theme.Pick("#A02A78", "#58B8F0", "#8ADCC8"),
            Theme.Pick("#FF6A3A", "#C8ECFA", "#E8F6B0"), Theme.Pick("#FFC24A", "#FFE6D8", "#FFF2C0")));
        canvas.DrawCentred(new RaysArt(760, Theme.Pick("#FFB04A", "#FFFFFF", "#FFFBD0"), 0.5f, 18), 540, 400);
        switch (Theme)
        {
            case LavaQuestThemeTypes.LAVA:
                PaintVolcano(canvas);
                break;

            case LavaQuestThemeTypes.SKY:
                PaintRainbow(canvas);
                break;

            default:
                PaintWoods(canvas);
                break;
        }

        canvas.Fill(Shape.Box(0, Shore, 1080, 1200), Brush.Down(
            (Theme.Pick("#FFE05A", "#E8F6FF", "#8CE8D8"), 0), (Theme.Pick("#FF9A22", "#A8D4FF", "#3CB8B4"), 0.16f),
            (Theme.Pick("#F8551E", "#6FA8F6", "#1E8C98"), 0.5f), (Theme.Pick("#C42434", "#4A78DC", "#14607A"), 1)));
        // A bright line over the seam at the shore, with its round ends outside the 1080 wide
        // page.
        canvas.Fill(Shape.Box(-40, Shore - 5, 1160, 14), Theme.Pick("#FFF6B0", "#FFFFFF", "#E0FFF0"), 7);
        PaintWaves(canvas);
    }

    /// <summary>Currents with crusts of rock, or banks of cloud; larger towards the player.</summary>
    void PaintWaves(SKCanvas canvas)
    {
        var dice = new Random(6);
        // Rows start at 786 and move apart as they come nearer: the first gap is 12.8, while at y
        // 1770 it is 62. Later rows overlap earlier ones.
        for (var y = Shore + 16; y < 1920; y += 12 + 0.05f * (y - Shore))
        {
            // Size by nearness: about 0.32 in the first row and close to 1.58 at the foot of the
            // page.
            var near = 0.3f + (y - Shore) / 900;
            var (x, wide) = (dice.Next(-60, 1080), (60 + dice.Next(150)) * near);
            if (Theme == LavaQuestThemeTypes.SKY)
            {
                PaintPuff(canvas, x, y, 90 * near, dice.Next(100));
                continue;
            }

            // About one lava row in three gets a crust. The dice are thrown for LAVA alone, so an
            // added or moved throw shifts every later wave of that theme.
            if (Theme == LavaQuestThemeTypes.LAVA && dice.Next(3) == 0)
            {
                var crust = Shape.Oval((x + 300) % 1080, y, 0.5f * wide, 0.13f * wide);
                // A negative inset enlarges the oval, which leaves a glowing rim around the crust
                // painted over it.
                canvas.Fill(crust.Inset(-4 * near), SKColor.Parse("#FFC23E"));
                canvas.Fill(crust, Brush.Down(SKColor.Parse("#A8283A"), SKColor.Parse("#6E1A3E")));
            }

            StrokeWave(canvas, x, y, wide, -9 * near, 8 * near, Theme.Pick("#FFE070", "#FFFFFF", "#C8FFF0").Fade(0.75f));
            // The darker wave runs 500 further along, wrapped at 1080 to start on the page, and is
            // a third longer.
            StrokeWave(canvas, (x + 500) % 1080, y + 5, 4 * wide / 3, 8 * near, 13 * near, Theme.Pick("#C42A2A", "#FFFFFF", "#146A84").Fade(0.4f));
        }
    }

    static void StrokeWave(SKCanvas canvas, float x, float y, float wide, float rise, float width, SKColor color)
    {
        // The t command mirrors the first curve's control point, so the second half bends the
        // other way. A negative rise goes up first, and the crest reaches half of it.
        using var wave = Contour.Of($"M{x} {y} q{wide / 4} {rise} {wide / 2} 0 t{wide / 2} 0");
        canvas.Outline(wave, width, color);
    }

    /// <summary>
    /// Five discs in an arch, the outer ones 0.6 radius lower than the middle. They are 0.8 radius
    /// apart and at least 0.7 in radius, so neighbours always overlap. The seed sets only their
    /// sizes.
    /// </summary>
    static void PaintPuff(SKCanvas canvas, float x, float y, float radius, int seed)
    {
        var dice = new Random(seed);
        for (var i = -2; i <= 2; i++)
        {
            canvas.Fill(
                Shape.Disc(x + 0.8f * radius * i, y + 0.3f * radius + 0.15f * radius * i * i, radius * (0.7f + 0.25f * dice.NextSingle())),
                Brush.Down(SKColors.White.Fade(0.9f), SKColor.Parse("#D4E6FF").Fade(0.25f)));
        }
    }
}
