/*
 * Puts the gold, price and heart components into the given scene, then registers the texts of the
 * heart notification channel and adds the two heart panels, all in one call per scene.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds gold, prices and hearts to the level scene.</summary>
public static class EconomyInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<MoneyManager>();
        scene.Add<MainEconomyController>();
        scene.Add<HeartController>();
        PushNotificationController.AddChannelTexts(
            scene, HeartPushNotificationController.NotificationChannelId,
            "System_AndroidNotificationChannel_HeartName", "System_AndroidNotificationChannel_HeartDescription");
        scene.AddPanel<NotEnoughHeartUIController>();
        scene.AddPanel<HeartNotificationUIController>();
    }
}
