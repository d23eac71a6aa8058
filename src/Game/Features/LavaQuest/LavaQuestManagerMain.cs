using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The lava quest: a hundred players set out, and those who win all levels in a row share the prize.</summary>
public sealed class LavaQuestManagerMain : Component
{
    /// <summary>A reward was due when the program started. It is paid before its page, and shown at home.</summary>
    bool paysAtStart;

    public static LavaQuestManagerMain? Instance => The<LavaQuestManagerMain>();

    /// <summary>The calendar runs the quest, and the player has reached its level.</summary>
    public static bool IsRunning => IsAnnounced && Instance?.IsLavaQuestOpened() == true;

    /// <summary>The calendar runs the quest.</summary>
    public static bool IsAnnounced => LavaQuestSettingsRegistry.GetSettings().StartCheckpoint > 0 && Cycle.Current(LiveOpKey.LavaQuest) is not null;

    /// <summary>The player has accepted a quest that goes on.</summary>
    public bool IsLiveOpsActive => Quest.started && IsAnnounced;

    public bool HasSavedOfferOrProgress => Quest.offered || Quest.started || Quest._lavaQuestState > LavaQuestStates.Activated;

    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;
    static LavaQuestStates State => LavaQuestManagerState.State;

    public bool IsLavaQuestOpened() =>
        HasSavedOfferOrProgress || GetSetPlayerDataValues.GetCheckPointRealStage() >= LavaQuestSettingsRegistry.GetSettings().StartCheckpoint;

    /// <summary>No further quest follows: its record starts over, and the home page gives up its places.</summary>
    public static void EndForGood()
    {
        LavaQuestManagerSaveLoad.Instance!.ResetLiveOps();
        LavaQuestManagerState.Set(LavaQuestStates.Disabled);
        MainPageFooterUIController.Instance?.RefreshRemoteFeatureState();
    }

    /// <summary>Finishes an interrupted claim, and pays a reward that was due when the program started.</summary>
    public bool RecoverPendingClaims()
    {
        if (!LavaQuestClaimPersistence.RecoverPending() || (paysAtStart && State == LavaQuestStates.ShowRewards && !LavaQuestControllerReward.TryGrant()))
            return false;

        paysAtStart = false;
        return true;
    }

    /// <summary>Opens the quest's page in a given theme, whatever the calendar says.</summary>
    public void ForceOfferFromDevelopmentSettings(LavaQuestThemeTypes theme)
    {
        var name = theme switch { LavaQuestThemeTypes.SKY => "Sky Quest", LavaQuestThemeTypes.FOREST => "Forest Quest", _ => "Lava Quest" };
        if (LavaQuestRemote.Live.StartLevel < 1)
        {
            DeveloperLog.Skipped($"{name} force offer skipped. LavaQuest remote setup is inactive.");
            return;
        }

        var isOffer = !Quest.HasReward && State is not (LavaQuestStates.Failed or LavaQuestStates.Started);
        if (isOffer)
        {
            LavaQuestTurns.Instance!.Offer.Cancel();
            LavaQuestTurns.Instance.CountdownOver.Cancel();
            LavaQuestManagerState.Set(LavaQuestStates.Offered, quest =>
            {
                quest._lavaQuestThemeType = theme;
                (quest.level, quest.totalUserCount, quest.started, quest.offered, quest.countdown) = (0, LavaQuestRun.PlayerCount, false, false, false);
                quest.lastOfferRejectedUtcTicks = 0;
            });
        }
        else if (State == LavaQuestStates.Started)
        {
            LavaQuestManagerSaveLoad.Instance!.Change(quest => quest._lavaQuestThemeType = theme);
        }

        LavaQuestControllerUI.ShowImmediately(LavaQuestControllerUI.PageToShow());
        CustomLogger.Log(
            $"{name} force offer opened {(isOffer ? "" : $"existing {State} page ")}from development settings.", CustomLogger.Color.Green);
    }

    protected override void WhenStarted()
    {
        Log.Info($"LavaQuest State? = {State}");
        LavaQuestSettingsRegistry.RefreshSavedTheme();
        var saves = LavaQuestManagerSaveLoad.Instance!;
        saves.NoteEarlierWin();
        saves.FollowClock();
        paysAtStart = State == LavaQuestStates.ShowRewards;
        switch (State)
        {
            case LavaQuestStates.Activated or LavaQuestStates.Offered or LavaQuestStates.Started when LavaQuestControllerTime.HasTimeOver:
                saves.Runs.Keep();
                LavaQuestEvents.OnLavaQuestProgressionFail.Raise(LavaQuestEventListener.FailReasonTimeOver);

                // The home page tells a player who had set out that the time is up.
                LavaQuestManagerState.Set(Quest.started ? LavaQuestStates.Finished : LavaQuestStates.Disabled, static quest =>
                {
                    (quest.attempt, quest.finishedStage, quest.eventDisableEndTime) = (1, quest.currentStage, "");
                    quest.ResetLiveOpsOnCompleteAndFail(complete: true);
                });
                LavaQuestTurns.Instance?.End.Request();
                break;

            case LavaQuestStates.Failed:
                LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest => quest.ResetLiveOpsOnCompleteAndFail(complete: false));
                break;
        }
    }
}
