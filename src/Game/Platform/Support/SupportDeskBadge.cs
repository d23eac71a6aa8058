namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the number of unread support messages on the button it is added to.</summary>
public sealed class SupportDeskBadge : Component
{
    CountBadge? badge;

    protected override void WhenActive()
    {
        SupportDeskManager.Instance?.UnreadCountChanged += Refresh;
        Refresh();
    }

    protected override void WhenInactive() => SupportDeskManager.Instance?.UnreadCountChanged -= Refresh;

    void Refresh()
    {
        var count = SupportDeskManager.Instance?.UnreadCount ?? 0;
        if (count > 0)
            (badge ??= Kit.Alert(Object)).Count = count;
        badge?.Object.SetActive(count > 0);
    }
}
