namespace Quenmarsh.Vellacor.Endless;

/// <summary>A badge with the number of difficulty changes that the debug panel has not shown yet.</summary>
public sealed partial class DDADebugNotificationView : Component
{
    static DDADebugHistory? History => DDAController.Instance?.DebugHistory;

    protected override void WhenActive()
    {
        History?.OnActiveSettingsUnreadCountChanged += Refresh;
        Refresh(History?.UnreadActiveSettingsChangeCount ?? 0);
    }

    protected override void WhenInactive() => History?.OnActiveSettingsUnreadCountChanged -= Refresh;

    void Refresh(int count)
    {
        badge.Text = $"{count}";
        badge.Object.SetActive(count > 0);
    }
}
