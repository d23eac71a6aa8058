using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Introduces the home page to players who started before it existed.</summary>
public sealed partial class MigrationHomePageUIController : QueuedPanel
{
    public static MigrationHomePageUIController? Instance => The<MigrationHomePageUIController>();

    public override bool IsFullScreen => true;

    public override void OnClickCloseButton()
    {
        if (MigrationHomePageController.Instance?.TryCompleteHomePageIntroduction() == true)
            base.OnClickCloseButton();
    }
}
