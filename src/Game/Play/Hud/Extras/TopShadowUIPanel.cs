using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The soft shade behind the header, with one look for normal play and one for challenge levels.</summary>
public sealed class TopShadowUIPanel : Component
{
    public static TopShadowUIPanel? Instance => The<TopShadowUIPanel>();

    public Picture LevelShadow { get; private set; } = null!;

    public Picture CalendarShadow { get; private set; } = null!;

    public void Execute()
    {
        CalendarShadow.Object.SetActive(GameStateManager.IsInChallenge);
        LevelShadow.Object.SetActive(!GameStateManager.IsInChallenge);
    }

    protected override void BuildLook()
    {
        LevelShadow = Kit.Picture(Object, new ShadeArt(Palette.OnBackdrop.Fade(0.18f))).At(0, 0);
        CalendarShadow = Kit.Picture(Object, new ShadeArt(Palette.Dimming.Fade(0.2f))).At(0, 0);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_STATE_CHANGED, Execute);
        Execute();
    }

    /// <summary>An oval shade that fades out before the page's edges, which the backdrop extends beyond.</summary>
    sealed record ShadeArt(SKColor Color) : Art
    {
        public override SKSize Size => new(Screen.Width, 200);

        public override float Detail => 0.125f;

        public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Oval(Size.Width / 2, 0, 440, 100), Color, blur: 32);
    }
}
