namespace Quenmarsh.Vellacor.Endless;

/// <summary>The privacy page. It is part of the game, as there is no web site to open.</summary>
public sealed partial class PrivacyInfoPanel : CanvasPanelBase
{
    public static PrivacyInfoPanel? Instance => The<PrivacyInfoPanel>();

    protected override void WhenActive()
    {
        Object.SetAsLastSibling();
        GDPRController.Instance?.VrelGDPR_OnOpen();
    }

    protected override void WhenInactive() => GDPRController.Instance?.VrelGDPR_OnClosed();
}
