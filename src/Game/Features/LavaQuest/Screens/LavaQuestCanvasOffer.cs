/*
 * Offers the quest and records the player's answer. Opening the page sets the state to Offered,
 * and both answers check that state before they change anything, so a late tap can't restart a
 * quest that is already under way. Accepting starts the run and its reminder, then leads on to the
 * gathering of the players; refusing notes the time and closes.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace LavaQuest;

/// <summary>The invitation to set out for the prize, or for the next stage's.</summary>
public sealed partial class LavaQuestCanvasOffer : LavaQuestPage, IBackPressed
{
    const string LavaQuestBeforeEndPPKey = "LavaQuest_BeforeEnd_Notifications";

    public static LavaQuestCanvasOffer? Instance => The<LavaQuestCanvasOffer>();

    /// <summary>False if the clock was put right while the page was open, and an earlier quest goes on.</summary>
    static bool IsOffered => LavaQuestManagerState.State == LavaQuestStates.Offered;

    public void OfferAccepted()
    {
        if (!IsOffered)
        {
            OnClickCloseButton();
            return;
        }

        // Raised before the change below, so the event carries the value that started had until
        // now.
        LavaQuestEvents.OnLavaQuestProgressionStart.Raise(Quest.started);
        LavaQuestManagerState.Set(LavaQuestStates.Started, static quest =>
        {
            LavaQuestControllerTime.SetEndTime(quest);
            (quest.started, quest.totalUserCount, quest.lastOfferRejectedUtcTicks) = (true, LavaQuestRun.PlayerCount, 0);
            (quest.LegacyRewardHeld, quest.RewardPersistenceVersion) = (false, 1);
        });
        CloudBackupRuntime.RequestLiveOpsBackup();
        // The end time is read back after SetEndTime has stored it; if it can't be read as a date,
        // no reminder is set.
        if (SlashDate.TryRead(Quest.eventEndTime, out var end))
            ScheduleBeforeEnd(end);

        // Quest.level counts the steps already passed, so the mission that starts is one higher.
        LavaQuestEventListener.Mission(Quest.level + 1).SendMissionStarted(LiveOpTypes.LAVAQUEST, Quest.missionID, Quest.MissionAttempt);
        // A player who is on the way to a level and knows the tutorial is not held up by the
        // gathering page.
        if (HomeTurn.IsOnWayToLevel && Quest.tutorialShowed)
            OnClickCloseButton();
        else
            LavaQuestControllerUI.GoOn(this, LavaQuestCanvasUser.Instance!);
    }

    public void OfferRejected()
    {
        // Only a standing offer is marked as refused, but the page closes in either case. The back
        // button counts as a refusal too.
        if (IsOffered)
            LavaQuestManagerSaveLoad.Instance!.Change(static quest => (quest.started, quest.lastOfferRejectedUtcTicks) = (false, Time.UtcNow.Ticks));

        OnClickCloseButton();
    }

    public bool BackPressed()
    {
        OfferRejected();
        return true;
    }

    protected override void OnOpened()
    {
        LavaQuestOfferCooldown.MarkOffered();
        // Read before the state changes, so the quest stores the theme that held when the page was
        // opening.
        var theme = Theme;
        LavaQuestManagerState.Set(LavaQuestStates.Offered, quest =>
        {
            quest._lavaQuestThemeType = theme;
            LavaQuestControllerTime.SetEndTime(quest);
        });
        base.OnOpened();
    }

    /// <summary>Reminds the player two hours before the quest ends.</summary>
    static void ScheduleBeforeEnd(DateTime end) => new EventReminder(
        LavaQuestInstaller.NotificationChannelId, LavaQuestBeforeEndPPKey, "LavaQuest_NotifyEndingTitleFormat", "LavaQuest_NotifyEndingBody",
        TimeSpan.FromHours(2)) { TitleValue = QuestName.ToString() }.Schedule(end);
}
