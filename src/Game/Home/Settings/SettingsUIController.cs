/*
 * Loads the stored switches into the toggles whenever the popup becomes active, and takes the
 * settings action out of the home page's queue before the next panel.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The settings, opened from the home page.</summary>
[StandIn("settings")]
public sealed partial class SettingsUIController : QueuedPanel
{
    public static SettingsUIController? Instance => The<SettingsUIController>();

    protected override void WhenActive()
    {
        // Set silently, so that opening the popup doesn't write the settings again.
        sound.SetSilently(PlayerSwitches.Sounds);
        music.SetSilently(PlayerSwitches.Music);
        vibration.SetSilently(PlayerSwitches.Vibration);
        // The parent is the whole row, so the icon and label disappear with the toggle.
        vibration.Object.Parent!.SetActive(IHaptics.Current.CanVibrate);
        privacy.Object.SetActive(GDPRController.IsActive);
        base.WhenActive();
    }

    protected override void BeforeNextPanel() => MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueueIfQueued(UIManager.SettingsActionID);
}
