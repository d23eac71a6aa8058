using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the combo rush to the level scene.</summary>
[StandIn("combo rush")]
public static class MergeComboInstaller
{
    public static void Install(Scene scene)
    {
        GiveUpListeners.AddForQuit(scene, static () =>
        {
            if (MergeComboController.Instance?.MergeComboExistAndActive() == true)
                MergeComboPointsController.Instance?.ResetMultiplier();
        });
        PushNotificationController.AddChannelTexts(scene, "comborush_channel", "ComboRush_Title", "System_AndroidNotificationChannel_EventEndsDescription");
        scene.AddRewardPanelPart<MergeComboRewardStrip>(RewardPanelRow.Multiplier);
        scene.AddWarningPage<MergeComboWarning>(NMMSections.MergeCombo);
        scene.AddWarningPage<MergeComboLightningWarning>(NMMSections.MergeComboLightning);
        LiveopsSettingsPanel.Register<MergeComboController>(scene, ForcedOffer.ComboRush, MergeComboForcedOffer.Force);
    }
}
