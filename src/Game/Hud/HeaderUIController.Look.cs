namespace Quenmarsh.Vellacor.Endless;

partial class HeaderUIController
{
    /// <summary>Blocks touches without greying the button, which would flicker with every move.</summary>
    Group touches;

    protected override void BuildLook()
    {
        touches = Object.Add<Group>();
        Kit.IconButton(Object, Icon.Gear, side: Object.Transform.Width).Clicked = static () => UIManager.Instance?.SettingsButtonClicked();
    }
}
