/*
 * Wires the combo rush into a level scene: first its controllers, then the home page's parts, the
 * level's HUD and warnings, and the developer tools. Much of the wiring hands over callbacks,
 * through which giving up, undoing and winning a level reach MergeComboPointsController, and other
 * analytics events get the rush's fields. LockedUntil feeds the locked button on the home page.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the combo rush to the level scene.</summary>
public static class MergeComboInstaller
{
    const int LockedButtonOrder = 4;

    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerMergeCombo>();
        scene.Add<MergeComboStateController>();
        scene.Add<MergeComboRaceController>();
        scene.Add<MergeComboController>();
        // Add returns the new component, so its ResetMultiplier can be handed on at once. Giving
        // up sets the points back to those already in the menu bar, and the streak to 0.
        GiveUpListeners.Add(scene, scene.Add<MergeComboPointsController>().ResetMultiplier);
        // TakeBack gets the level's points from before the undone combos and removes the
        // difference: with 30 now and 20 before, 10 are taken off.
        UndoCounters.Add(scene, static () => MergeComboSaveLoadController.PointsInLevel, MergeComboPointsController.TakeBack);
        MergeComboProgress.Install(scene);
        MergeComboRewardController.Install(scene);
        // A run id is given only while the rush is running. StepUp raises the streak by one, up to
        // the last multiplier.
        WonLevels.CountFor(
            LiveOpKey.ComboRush, static () => MergeComboController.Instance!.IsRunning ? MergeComboRewardController.RunId : null, MergeComboPointsController.StepUp);
        scene.Add<MergeComboTimeController>();
        MergeComboOfferController.Install(scene);
        scene.Add<MergeComboEventListener>();
        // The condition looks at the config alone. FixedEvents checks for itself whether a cycle
        // is active, and otherwise adds nothing.
        EventFunctions.AddFields(
            MergeComboEventListener.FixedEvents, order: 8, static config => config is { MergeComboRemoteSetup.Enable: true },
            "Error in MergeComboRemoteSetup AddFixedEvents: ");
        MergeComboUIController.Install(scene);
        PushNotificationController.AddChannelTexts(
            scene, MergeComboPushNotificationController.NotificationChannelId, "ComboRush_Title", "System_AndroidNotificationChannel_EventEndsDescription");

        scene.AddPanel<MergeComboOfferCanvas>();
        scene.AddPanel<MergeComboTutorialOnHomepage>();
        scene.AddPanel<MergeComboRewardsCanvas>();
        scene.AddPanel<MergeComboRewardClaimCanvas>();
        scene.AddPanel<MergeComboRaceRewardClaimCanvas>();
        scene.AddPanel<MergeComboRaceCompleteCanvas>();
        HomePage.AddButton<MergeComboBarInMenuCanvas>(HomePlace.Banner);
        LockedEventButton.Install(
            HomePlace.Left, LockedButtonOrder, Icon.Lightning, "ComboRush_UnlockAtLevelFormat", LockedUntil, ButtonAudioType.ComboRush);

        scene.AddHudPart<MergeComboLightningsCanvas>();
        scene.AddHudPart<MergeComboButton>();
        MergeComboBigItemPanel.Install(scene);
        scene.AddRewardPanelPart<MergeComboRewardStrip>(RewardPanelRow.Multiplier);
        scene.AddWarningPage<MergeComboWarning>(NMMSections.MergeCombo);
        scene.AddWarningPage<MergeComboLightningWarning>(NMMSections.MergeComboLightning);
        LiveopsSettingsPanel.Register<MergeComboController>(
            scene, new("ComboRush", 1) { SetupName = "MergeCombo", IsActive = static config => config.MergeComboRemoteSetup?.Enable }, MergeComboForcedOffer.Force);
        MergeComboTestTools.Install(scene);
    }

    /// <summary>The combo rush can run at its activation level already, but offers itself only after it.</summary>
    static int? LockedUntil()
    {
        var setup = MergeComboController.Setup;
        // The second pattern also holds when there is no controller. For an activation level of 20
        // the checker is asked about level 21, while the button is given 20. Without a setup, or
        // with the rush switched off or running, the result is null.
        var isLocked = setup is { Enable: true } && MergeComboController.Instance is not { IsRunning: true }
            && LiveOpsHomepageLockChecker.LockedUntil(
                LiveOpKey.ComboRush, setup.ActivationLevel + 1, GlobalVariables.RemoteConfigRecord.LavaQuestRemote.StartLevel,
                LiveOpsHomepageLockChecker.ComboRushKey) is not null;
        return isLocked ? setup.ActivationLevel : null;
    }
}
