/*
 * Creates the badge whose text and visibility Refresh sets.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class DDADebugNotificationView
{
    const float BadgeHeight = 40;

    CountBadge badge;

    protected override void BuildLook() => badge = Kit.Alert(Object, height: BadgeHeight);
}
