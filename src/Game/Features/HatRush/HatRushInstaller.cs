/*
 * Puts the hat rush together in one call: the race controller comes first, then what listens to it
 * or shows it, and last its panels, reward strip and warning page. The race itself is tied to won
 * and lost levels here, through callbacks into the controller.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the hat rush to the level scene.</summary>
public static class HatRushInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerHatRush>();
        var race = scene.Add<HatRushController>();
        // The run is read through a lambda, so the counter sees the one active when it asks, not
        // the one at install.
        WonLevels.CountFor(LiveOpKey.HatRush, () => race.ActiveRun, race.ScoreWin);
        GiveUpListeners.Add(scene, race.OnLevelFailed);
        scene.Add<HatRushStreakController>();
        scene.Add<HatRushEventListener>();
        // The pattern also fails on a null config or setup, so neither needs a check of its own.
        EventFunctions.AddFields(HatRushEventListener.AddFixedFields, order: 7, static config => config is { HatRushSetup.Active: true });
        HatRushOfferController.Install(scene);
        HatRushRaceCompleteController.Install(scene);
        HomePageHatRushUIController.Install(scene);
        HatRushHackTestController.Install(scene);
        PushNotificationController.AddChannelTexts(
            scene, HatRushPushNotificationController.NotificationChannelId, "HatRush_Title", "System_AndroidNotificationChannel_EventEndsDescription");
        scene.AddPanel<HatRushStartPanelUIController>();
        scene.AddPanel<HatRushPlayPanelUIController>();
        scene.AddPanel<HatRushInfoPanelUIController>();
        scene.AddPanel<HatRushRaceCompletedUIController>();
        scene.AddRewardPanelPart<HatRushRewardStrip>(RewardPanelRow.Multiplier, order: 1);
        scene.AddWarningPage<HatRushWarning>(NMMSections.HatRush);
    }
}
