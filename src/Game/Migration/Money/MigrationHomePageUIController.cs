/*
 * Keeps the introduction open until the controller confirms that its completion is saved; without
 * a controller, or when the commit fails, the close button does nothing.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Shows players from before the home page what it is.</summary>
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
