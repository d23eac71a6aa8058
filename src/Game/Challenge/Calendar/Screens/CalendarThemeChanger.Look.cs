/*
 * Builds the calendar's layered background, snowfall, title and slogan, and redraws them for a
 * scenery. The sky, aurora, land and snow are added once, back to front; later changes only swap
 * art and tint or switch the snowy parts on and off. The theme code in the other half of the class
 * calls ShowScenery when a profile is applied, and SwayAurora on activation.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

partial class CalendarThemeChanger
{
    const float AuroraSwaySeconds = 5;

    /// <summary>
    /// The alpha rises over the first fifth of a flake's life and falls over the last: age 0.1
    /// gives 0.5, 0.2 to 0.8 gives 1, and 0.9 gives 0.5 again. Flakes thus don't pop in or out.
    /// </summary>
    static readonly ParticleEffect falling = new(new GlowArt(9, SKColors.White, 0.9f))
    {
        Rate = 7,
        Life = (6, 9),
        Area = new Vector2(1160, 300),
        Direction = (255, 285),
        Speed = (50, 100),
        Size = (0.6f, 1.3f),
        AlphaByAge = static age => MathF.Min(1, 5 * MathF.Min(age, 1 - age)),
    };

    Picture sky;
    Picture aurora;
    Picture land;
    Particles snowfall;
    TitleRibbon headerTitle;

    protected override void BuildLook()
    {
        // Winter is only the starting art; ShowScenery replaces it.
        sky = Kit.Picture(Object, new CalendarSkyArt(CalendarScenery.Winter)).At(0, 0);
        aurora = Kit.Picture(Object, new AuroraArt()).At(0, 0);
        aurora.IsDrifting = true;
        land = Kit.Picture(Object, new CalendarLandArt(CalendarScenery.Winter)).At(0, 0);
        snowfall = Particles.Add(Object, falling, new Vector3(0, Screen.Height / 2 - 100, 0));
        snowfall.PlaysWhenShown = true;

        headerTitle = Kit.Ribbon(Object, Texts.Get("Calendar_Header"), Palette.Teal, 680, 116).At(200, 26);
        var slogan = Kit.Sentence(Object, Texts.Get("Calendar_Slogan"), 37, SKColors.White).At(Screen.Width / 2, 196, 980);
        slogan.Style = slogan.Style with { Outline = SKColor.Parse("#123F5E"), OutlineWidth = 4, Depth = 2 };
        slogan.Wraps = false;
    }

    void ShowScenery(CalendarScenery scenery, SKColor tint)
    {
        (sky.Art, land.Art) = (new CalendarSkyArt(scenery), new CalendarLandArt(scenery));
        (sky.Color, land.Color) = (tint, tint);
        // The aurora and the snowfall both depend on HasSnow, so a scenery without snow loses
        // both.
        aurora.Object.SetActive(scenery.HasSnow);
        snowfall.Object.SetActive(scenery.HasSnow);
    }

    void SwayAurora()
    {
        // Grows the aurora to 1.08 by 1.06 of its size and back, without end. The tween lasts
        // until it is hidden, so each activation has to start it again.
        Tweens.Value(this, 0, 1, AuroraSwaySeconds, share => aurora.Object.Transform.Scale = new Vector3(1 + 0.08f * share, 1 + 0.06f * share, 1))
            .With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
    }
}
