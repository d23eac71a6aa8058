using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the lava quest to the level scene.</summary>
[StandIn("lava quest")]
public static class LavaQuestInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<LavaQuestManagerEvents>();
        var quest = scene.Add<LavaQuestManagerMain>();
        GiveUpListeners.AddForQuit(scene, () =>
        {
            if (quest.IsLiveOpsActive())
                LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        });
        PushNotificationController.AddChannelTexts(
            scene, "lavaquest_channel", "LavaQuest_Title_LAVA", "System_AndroidNotificationChannel_EventEndingSoonDescription");
        scene.AddWarningPage<LavaQuestWarning>(NMMSections.LavaQuest);
        LiveopsSettingsPanel.Register(scene, ForcedOffer.LavaQuest, () => quest.ForceOfferFromDevelopmentSettings(LavaQuestThemeTypes.LAVA));
        LiveopsSettingsPanel.Register(scene, ForcedOffer.SkyQuest, () => quest.ForceOfferFromDevelopmentSettings(LavaQuestThemeTypes.SKY));
        LiveopsSettingsPanel.Register(scene, ForcedOffer.ForestQuest, () => quest.ForceOfferFromDevelopmentSettings(LavaQuestThemeTypes.FOREST));
    }
}
