using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace LavaQuest;

/// <summary>Keeps the quests that the player has left, so that a wrong clock takes none of them.</summary>
partial class LavaQuestManagerSaveLoad
{
    readonly KeptRuns runs = new("LavaQuest", isLocal: true);

    /// <summary>The quest that the player takes part in, also while they wait for the next attempt.</summary>
    public EventRun? RunInProgress => LavaQuestSave.started || LavaQuestSave.eventStartedSent || LavaQuestSave.HasReward ? RunEndingAt(LavaQuestSave.eventEndTime) : null;

    /// <summary>The calendar's quest can be offered: the player takes part in none, and hasn't played this one before.</summary>
    public bool CanBegin => runs.CanBegin(RunInProgress, Scheduled);

    /// <summary>The player has left the calendar's quest before.</summary>
    public bool HasPlayedCurrent => Scheduled is { } scheduled && runs.Knows(scheduled);

    static EventRun? Scheduled => Cycle.Current(LiveOpKey.LavaQuest)?.Run;

    /// <summary>The offered quest begins after now: the clock was ahead, or is behind.</summary>
    bool IsAhead => (LavaQuestSave.offered ? RunEndingAt(LavaQuestSave.eventEndTime) : RunInProgress) is { IsAhead: true };

    /// <summary>Goes on with a quest that a wrong clock has ended, and puts one aside that begins after now while another one runs.</summary>
    public void FollowClock()
    {
        // A won quest is paid first.
        if (LavaQuestSave.HasReward || Scheduled is not { } scheduled)
            return;

        if (runs.TryReturn(RunInProgress, scheduled, out LavaQuestSave? left))
        {
            KeepRun();
            left.LegacyRewardSourceJson = LavaQuestSave.LegacyRewardSourceJson;
            left.eventEndTime = left.eventDisableEndTime = SlashDate.Write(Cycle.Current(LiveOpKey.LavaQuest)!.Value.End);
            stored.Value = left;
            LavaQuestManagerState.Set(left._lavaQuestState);
        }
        else if (IsAhead && CanBegin)
        {
            KeepRun();
            LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest =>
            {
                quest.ResetLiveOpsOnCompleteAndFail(complete: true);
                (quest.attempt, quest._lavaQuestThemeType) = (1, LavaQuestThemeProvider.Today);
            });
            LavaQuestTurns.Instance?.CountdownOver.Request();
        }
        else if (RunInProgress is null && HasPlayedCurrent && (IsAhead || LavaQuestSave._lavaQuestState == LavaQuestStates.Activated))
        {
            Disable();
        }
    }

    /// <summary>No quest is offered until the calendar has another one.</summary>
    public static void Disable() =>
        LavaQuestManagerState.Set(LavaQuestStates.Disabled, static quest => (quest.offered, quest.eventDisableEndTime) = (false, ""));

    /// <summary>Keeps the quest as it is, before its time ends it or another one takes its place. The next save writes both.</summary>
    public void KeepRun()
    {
        if (RunInProgress is not { } run)
            return;

        var left = Json.Read<LavaQuestSave>(Json.Write(LavaQuestSave))!;
        left.LegacyRewardSourceJson = "";
        runs.Keep(run, left);
    }

    /// <summary>The prize is paid, so this quest never comes back.</summary>
    public void FinishRun()
    {
        if (RunInProgress is { } run)
            runs.Finish(run);
    }

    /// <summary>A quest won under an older version is known only by the end of its day.</summary>
    public void NoteEarlierWin()
    {
        if (LavaQuestSave._lavaQuestState == LavaQuestStates.Disabled && RunEndingAt(LavaQuestSave.eventDisableEndTime) is { } run && !runs.Knows(run))
            runs.Finish(run);
    }

    /// <summary>For developers: every quest can be played again.</summary>
    public void ForgetRuns() => runs.Clear();

    static EventRun? RunEndingAt(string date) => SlashDate.TryRead(date, out var end) ? Cycle.RunEndingAt(LiveOpKey.LavaQuest, end) : null;
}
