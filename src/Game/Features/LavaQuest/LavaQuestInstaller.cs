/*
 * Puts the lava quest into a scene: first its event bus, saved record and event listener, then the
 * main component, turns and controllers, and last the pages, home button and developer tools. The
 * main component reads the record through the save component's static instance, so a scene needs
 * both. Claim recovery, the quit listener and the forced offers all call the same main component.
 */
using LavaQuest;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the lava quest to the level scene.</summary>
public static class LavaQuestInstaller
{
    public const string NotificationChannelId = "lavaquest_channel";

    const int ButtonOrder = 3;

    public static void Install(Scene scene)
    {
        scene.Add<LavaQuestManagerEvents>();
        scene.Add<LavaQuestManagerSaveLoad>();
        scene.Add<LavaQuestEventListener>();
        // The pattern also fails when the config has no lava quest setup, so null, 0 and -1 all
        // leave these events out.
        EventFunctions.AddFields(
            LavaQuestEventListener.FixedEvents, order: 9, static config => config is { LavaQuestRemote.StartLevel: > 0 },
            "Error in LavaQuestRemote AddFixedEvents: ");
        var quest = scene.Add<LavaQuestManagerMain>();
        LavaQuestTurns.Install(scene);
        LavaQuestController.Install(scene);
        scene.Add<LavaQuestControllerTime>();
        // The callback returns false while a claim or a reward due at program start is unsettled,
        // and forgets that reward only once it is paid, so a later call tries again.
        ClaimRecovery.Install(scene, quest.RecoverPendingClaims);
        GiveUpListeners.AddForQuit(scene, () =>
        {
            // Quitting costs a run only if the player accepted the quest and the calendar still
            // runs it. The missing payload tells a quit from a restart.
            if (quest.IsLiveOpsActive)
                LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        });
        PushNotificationController.AddChannelTexts(
            scene, NotificationChannelId, "LavaQuest_Title_LAVA", "System_AndroidNotificationChannel_EventEndingSoonDescription");

        scene.AddPanel<LavaQuestCanvasOffer>();
        scene.AddPanel<LavaQuestCanvasUser>();
        scene.AddPanel<LavaQuestCanvasMain>();
        scene.AddPanel<LavaQuestCanvasReward>();
        scene.AddPanel<LavaQuestCanvasCountdown>();
        scene.AddPanel<LavaQuestCanvasEnd>();
        scene.AddWarningPage<LavaQuestWarning>(NMMSections.LavaQuest);
        HomePage.AddButton<LavaQuestButtonInMenu>(HomePlace.Right, ButtonOrder);

        AddForcedOffer("Lava Quest", order: 9, LavaQuestThemeTypes.LAVA);
        AddForcedOffer("Sky Quest", order: 10, LavaQuestThemeTypes.SKY);
        AddForcedOffer("Forest Quest", order: 11, LavaQuestThemeTypes.FOREST);
        scene.DebugSection("Lava quest")
            .Info(LavaQuestDebug.Describe)
            .Button("Join", LavaQuestDebug.Join)
            .Button("Win a level", LavaQuestController.DebugWin)
            .Button("One win before the last", LavaQuestDebug.SkipToLastStep)
            .Button("Lose a level", static () => LavaQuestEvents.OnLavaQuestLevelFail.Raise())
            .Button("Next theme", LavaQuestDebug.ChangeTheme)
            .Button("End the day in 10 seconds", LavaQuestControllerTime.LastTenSeconds)
            .Button("End the wait", LavaQuestDebug.EndCountdown)
            .Button("Allow an offer", LavaQuestOfferCooldown.ResetSessionState)
            .Button("Start over", LavaQuestDebug.StartOver);

        // IsActive has three answers: null without a setup, false at StartLevel 0, true from 1.
        void AddForcedOffer(string name, int order, LavaQuestThemeTypes theme) => LiveopsSettingsPanel.Register(
            scene,
            new(name, order) { SetupName = "LavaQuest remote", IsActive = static config => config.LavaQuestRemote is { } setup ? setup.StartLevel >= 1 : null },
            () => quest.ForceOfferFromDevelopmentSettings(theme));
    }
}
