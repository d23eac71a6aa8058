namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Asks a player who wants to give the level up. It tells him first what he loses, one thing after another; then he chooses whether
/// to try again or to go home.
/// </summary>
public sealed partial class RestartUIController : SectionedPanel
{
    public static RestartUIController? Instance => The<RestartUIController>();

    public override bool IsFullScreen => true;

    /// <summary>Opens it over the level, wherever the popup queue is.</summary>
    public void Ask(RestartLocation location)
    {
        RestartController.Instance?.SetRestartLocation(location);
        ChangeActivation(true);
    }

    /// <summary>He plays on.</summary>
    public override void OnClickCloseButton()
    {
        base.OnClickCloseButton();
        RestartController.Instance?.SetRestartLocation(RestartLocation.None);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        EventTypes.RESTART_UI_OPENED.Raise();
    }

    protected override void BeforeNextPanel() => EventTypes.RESTART_UI_CLOSED.Raise();
}
