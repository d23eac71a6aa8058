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
        LevelShadow = AddShade(Palette.OnBackdrop.Fade(0.18f));
        CalendarShadow = AddShade(Palette.Dimming.Fade(0.2f));
    }

    /// <summary>Its upper half shows only in a tall window.</summary>
    Picture AddShade(SKColor color)
    {
        var shade = Kit.Picture(Object, new ShadeArt(color)).CentredAt(Screen.Width / 2, 0);
        shade.Object.Add<UnclippedContent>();
        return shade;
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_STATE_CHANGED, Execute);
        Execute();
    }

    /// <summary>An oval shade that fades out before the page's edges, which the backdrop extends beyond.</summary>
    sealed record ShadeArt(SKColor Color) : Art
    {
        public override SKSize Size => new(Screen.Width, 480);

        public override float Detail => 0.125f;

        public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Oval(Size.Width / 2, Size.Height / 2, 360, 80), Color, blur: 64);
    }
}
