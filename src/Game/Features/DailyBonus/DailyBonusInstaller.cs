/*
 * Wires the daily bonus into a scene: its bus, timer and state components, its turn in the home
 * pipeline, claim recovery, event fields, notification texts, screen and home button. Install runs
 * the steps once per call, and the other classes then find each other through their static
 * Instance properties.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the daily bonus to the level scene.</summary>
public static class DailyBonusInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerDailyBonus>();
        scene.Add<DailyBonusTimerController>();
        // OpenTurn has no value until this assignment, and the home button's tap calls straight
        // into it.
        scene.Add<DailyBonusController>().OpenTurn = HomeTurn.Install(
            scene, "DailyBonusButton", OfferPriorities.DailyBonusButtonClickOfferPriority, forced: false,
            static () => DailyBonusController.IsAvailable, static () => HomeTurn.Popup(DailyBonusUIController.Instance));
        ClaimRecovery.Install(scene, DailyBonusController.Recover);
        EventFunctions.AddFields(DailyBonusController.AddFixedFields, order: 12, static config => config.DailyBonusActive);
        PushNotificationController.AddChannelTexts(
            scene, DailyBonusPushNotificationController.NotificationChannelId,
            "DailyBonus_Title", "System_AndroidNotificationChannel_DailyBonusDescription");
        scene.AddPanel<DailyBonusUIController>();
        HomePage.AddButton<DailyBonusButtonController>(HomePlace.Right, order: 2);
    }
}
