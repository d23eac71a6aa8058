using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace LavaQuest;

/// <summary>Counts a won level as a step, and ends the run when the player gives up a level.</summary>
public sealed class LavaQuestController : Component
{
    /// <summary>A level was won, but its reward panel is still open.</summary>
    bool hasPendingLevelUpProgression;

    public static LavaQuestController? Instance => The<LavaQuestController>();

    /// <summary>The players before the last step or fall, until the main page has shown it; null if there is nothing to show.</summary>
    public int? PlayersBefore { get; private set; }

    static LavaQuestStates State => LavaQuestManagerState.State;
    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;

    /// <summary>Called by the main page when it has taken over what changed.</summary>
    public void MarkShown() => PlayersBefore = null;

    /// <summary>Counts a step, which ends the stage or the quest if it was the last.</summary>
    public void ApplyPendingLevelUpProgression()
    {
        hasPendingLevelUpProgression = false;
        LavaQuestEventListener.Mission(Quest.level + 1).SendMissionStep(LiveOpTypes.LAVAQUEST, Quest.missionID, Quest.MissionAttempt, "win", []);

        var steps = LavaQuestStepCountProvider.Get();
        var level = Math.Min(Quest.level + 1, steps);
        var hasNextStage = LavaQuestStepCountProvider.IsStagedMode && Quest.currentStage < LavaQuestRemote.Live.GetStageCount();
        var next = level < steps ? LavaQuestStates.Started : hasNextStage ? LavaQuestStates.StageComplete : LavaQuestStates.Completed;
        PlayersBefore ??= Quest.totalUserCount;
        var left = LavaQuestPlayerDrop.CountAfter(level, steps, Quest.totalUserCount);
        if (next == LavaQuestStates.Started)
            LavaQuestManagerSaveLoad.Instance!.Change(quest => (quest.level, quest.totalUserCount) = (level, left));
        else
            LavaQuestManagerState.Set(next, quest => (quest.level, quest.totalUserCount) = (level, left));

        if (next == LavaQuestStates.StageComplete)
            LavaQuestEvents.OnLavaQuestStageComplete.Raise();
    }

    /// <summary>Counts a step as if a level had been won, and shows it.</summary>
    public void DebugWin()
    {
        hasPendingLevelUpProgression = LavaQuestManagerState.State == LavaQuestStates.Started;
        OnGameLevelUpNextClicked();
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnGameLevelUp);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnGameLevelUpNextClicked);
        this.Listen(EventTypes.RESTARTED_INTO_LEVEL, static () => LavaQuestEvents.OnLavaQuestLevelFail.Raise(StreakEventFailContext.InLevel));
        this.Listen(LavaQuestEvents.OnLavaQuestLevelFail, OnLavaQuestLevelFail);
    }

    void OnGameLevelUp(LevelUpEParams level) => hasPendingLevelUpProgression |= level.IsRealCheckPoint && State == LavaQuestStates.Started;

    void OnGameLevelUpNextClicked()
    {
        var turns = LavaQuestTurns.Instance!;
        if (hasPendingLevelUpProgression && State == LavaQuestStates.Started)
        {
            ApplyPendingLevelUpProgression();
            turns.Ad.Expect();
            turns.ShowProgress();
        }
        else if (State == LavaQuestStates.Offered)
        {
            turns.Offer.Request();
        }

        hasPendingLevelUpProgression = false;
    }

    /// <summary>After a restart the fall shows in the new level; after a quit, at home.</summary>
    void OnLavaQuestLevelFail(object? context)
    {
        if (State != LavaQuestStates.Started)
            return;

        hasPendingLevelUpProgression = false;
        PlayersBefore = Quest.totalUserCount;
        LavaQuestManagerState.Set(LavaQuestStates.Failed, static quest =>
        {
            quest.totalUserCount = LavaQuestPlayerDrop.CountAfter(quest.level, LavaQuestStepCountProvider.Get(), quest.totalUserCount);
            LavaQuestControllerTime.SetCountdownTime(quest);
        });

        if (context is StreakEventFailContext.InLevel)
        {
            LavaQuestControllerUI.ShowMainCanvasImmediately(LavaQuestCanvasOfferTypes.LEVELFAIL);
            return;
        }

        LavaQuestTurns.Instance!.Ad.Expect();
        LavaQuestTurns.Instance.Fail.Request();
    }
}
