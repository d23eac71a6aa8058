namespace Quenmarsh.Vellacor.Endless;

/// <summary>The restart dialog: shows what would be lost, then offers to try again or go home.</summary>
public sealed partial class RestartUIController : SectionedPanel
{
    public static RestartUIController? Instance => The<RestartUIController>();

    public override bool IsFullScreen => true;

    /// <summary>Opens the dialog directly, bypassing the popup queue.</summary>
    public void Ask(RestartLocation location)
    {
        RestartController.Instance?.SetRestartLocation(location);
        ChangeActivation(true);
    }

    public override void OnClickCloseButton()
    {
        base.OnClickCloseButton();
        RestartController.Instance?.SetRestartLocation(RestartLocation.None);
    }

    /// <summary>The gold-rush offer has a page only on the no-more-moves panel.</summary>
    protected override void WhenCreated()
    {
        var areYouSure = Sections.OfType<RestartAreYouSureSectionUI>().First();
        foreach (var page in WarningSection.Registered.Where(static page => page.Section != NMMSections.DrillOffer))
            RestartAreYouSureSectionUI.AddRestartButtons(AddWarning(page, areYouSure));
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        EventTypes.RESTART_UI_OPENED.Raise();
    }

    protected override void BeforeNextPanel() => EventTypes.RESTART_UI_CLOSED.Raise();
}
