using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace LavaQuest;

/// <summary>Keeps the quests that the player has left, so that a wrong clock takes none of them.</summary>
partial class LavaQuestManagerSaveLoad
{
    /// <summary>The player takes part in a quest also while they wait for the next attempt.</summary>
    public JoinedRuns<LavaQuestSave> Runs => field ??= new(
        "LavaQuest", LiveOpKey.LavaQuest,
        () => LavaQuestSave.started || LavaQuestSave.eventStartedSent || LavaQuestSave.HasReward ? RunEndingAt(LavaQuestSave.eventEndTime) : null,
        Take,
        PutBack);

    public void FollowClock()
    {
        // A won quest is paid first.
        if (LavaQuestSave.HasReward || Runs.TryFollowClock() || Runs.Joined is not null)
            return;

        // An offer isn't kept, and gives way at once.
        var isOfferAhead = LavaQuestSave.offered && RunEndingAt(LavaQuestSave.eventEndTime) is { IsAhead: true };
        if (isOfferAhead && Runs.CanBegin)
            PutBack(null);
        else if (Runs.KnowsScheduled && (isOfferAhead || LavaQuestSave._lavaQuestState == LavaQuestStates.Activated))
            Disable();
    }

    /// <summary>No quest is offered until the calendar has another one.</summary>
    public static void Disable() =>
        LavaQuestManagerState.Set(LavaQuestStates.Disabled, static quest => (quest.offered, quest.eventDisableEndTime) = (false, ""));

    /// <summary>A quest won under an older version is known only by the end of its day.</summary>
    public void NoteEarlierWin()
    {
        if (LavaQuestSave._lavaQuestState == LavaQuestStates.Disabled && RunEndingAt(LavaQuestSave.eventDisableEndTime) is { } run && !Runs.Kept.Knows(run))
            Runs.Kept.Finish(run);
    }

    LavaQuestSave Take()
    {
        var quest = Json.Read<LavaQuestSave>(Json.Write(LavaQuestSave))!;
        quest.LegacyRewardSourceJson = "";
        return quest;
    }

    void PutBack(LavaQuestSave? quest)
    {
        if (quest is not null)
        {
            quest.LegacyRewardSourceJson = LavaQuestSave.LegacyRewardSourceJson;
            quest.eventEndTime = quest.eventDisableEndTime = SlashDate.Write(Cycle.Current(LiveOpKey.LavaQuest)!.Value.End);
            stored.Value = quest;
            LavaQuestManagerState.Set(quest._lavaQuestState);
            return;
        }

        LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest =>
        {
            quest.ResetLiveOpsOnCompleteAndFail(complete: true);
            (quest.attempt, quest._lavaQuestThemeType) = (1, LavaQuestThemeProvider.Today);
        });
        LavaQuestTurns.Instance?.CountdownOver.Request();
    }

    static EventRun? RunEndingAt(string date) => SlashDate.TryRead(date, out var end) ? Cycle.RunEndingAt(LiveOpKey.LavaQuest, end) : null;
}
