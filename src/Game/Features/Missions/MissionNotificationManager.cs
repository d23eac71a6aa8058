namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the banners of mission progress.</summary>
[StandIn("missions")]
public sealed class MissionNotificationManager : Component
{
    public static MissionNotificationManager? Instance => The<MissionNotificationManager>();

    /// <summary>Releases the banners that were held back for a feature's own animation.</summary>
    public void FireNotifications(MissionType type) { }
}
