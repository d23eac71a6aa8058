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
        GiveUpListeners.Add(scene, scene.Add<MergeComboPointsController>().ResetMultiplier);
        MergeComboProgress.Install(scene);
        MergeComboRewardController.Install(scene);
        WonLevels.CountFor(
            LiveOpKey.ComboRush, static () => MergeComboController.Instance!.IsRunning ? MergeComboRewardController.RunId : null, MergeComboPointsController.StepUp);
        scene.Add<MergeComboTimeController>();
        MergeComboOfferController.Install(scene);
        scene.Add<MergeComboEventListener>();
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
            LiveOpKey.ComboRush, HomePlace.Left, LockedButtonOrder, Icon.Lightning, "ComboRush_UnlockAtLevelFormat", ButtonAudioType.ComboRush,
            static () => MergeComboController.Instance is not { IsRunning: true });

        scene.AddHudPart<MergeComboLightningsCanvas>();
        scene.AddHudPart<MergeComboButton>();
        MergeComboBigItemPanel.Install(scene);
        scene.AddRewardPanelPart<MergeComboRewardStrip>(RewardPanelRow.Multiplier);
        scene.AddWarningPage<MergeComboWarning>(NMMSections.MergeCombo);
        scene.AddWarningPage<MergeComboLightningWarning>(NMMSections.MergeComboLightning);
        LiveopsSettingsPanel.Register<MergeComboController>(scene, ForcedOffer.ComboRush, MergeComboForcedOffer.Force);
        MergeComboTestTools.Install(scene);
    }
}
