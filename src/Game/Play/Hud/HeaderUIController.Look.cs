namespace Quenmarsh.Vellacor.Endless;

partial class HeaderUIController
{
    const float StripHeight = 124;

    /// <summary>Blocks touches without greying the button, which would flicker with every move.</summary>
    Group touches;

    Canvas targetBackgroundOverrideCanvas;

    /// <summary>A strip below the header that can hold the target bar. It is folded away until it is extended.</summary>
    public SceneObject TargetBackgroundUI { get; private set; }

    protected override void BuildLook()
    {
        touches = Object.Add<Group>();
        Kit.IconButton(Object, Icon.Gear, side: Object.Transform.Width).Clicked = static () => UIManager.Instance?.SettingsButtonClicked();
        TargetBackgroundUI = Kit.Picture(Object, new PillArt(StripHeight, Palette.Pill)).At(0, 90, Screen.Width - 48, StripHeight).Object;
        TargetBackgroundUI.Transform.Scale = folded;
        targetBackgroundOverrideCanvas = TargetBackgroundUI.Add<Canvas>(static canvas => canvas.Order = CanvasLayers.BehindCoins + 1);
    }
}
