using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace LavaQuest;

/// <summary>Counts a won level as a step, and ends the run when the player gives up a level.</summary>
public sealed class LavaQuestController : Component
{
    public static LavaQuestController? Instance => The<LavaQuestController>();

    /// <summary>The players before the last step or fall, until the main page has shown it; null if there is nothing to show.</summary>
    public static int? PlayersBefore => Quest.playersBefore is > 0 and var players ? players : null;

    static LavaQuestStates State => LavaQuestManagerState.State;
    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;

    static string? ActiveRun => State == LavaQuestStates.Started ? $"{Quest.eventEndTime} {Quest.currentStage} {Quest.MissionAttempt}" : null;

    public static void Install(Scene scene)
    {
        scene.Add<LavaQuestController>();
        WonLevels.CountFor(LiveOpKey.LavaQuest, static () => ActiveRun, ApplyPendingLevelUpProgression);
    }

    /// <summary>Called by the main page when it has taken over what changed.</summary>
    public static void MarkShown()
    {
        if (PlayersBefore is not null)
            LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.playersBefore = 0);
    }

    /// <summary>Counts a step, which ends the stage or the quest if it was the last.</summary>
    public static void ApplyPendingLevelUpProgression()
    {
        LavaQuestEventListener.Mission(Quest.level + 1).SendMissionStep(LiveOpTypes.LAVAQUEST, Quest.missionID, Quest.MissionAttempt, "win", []);

        var steps = LavaQuestStepCountProvider.Get();
        var level = Math.Min(Quest.level + 1, steps);
        var hasNextStage = LavaQuestStepCountProvider.IsStagedMode && Quest.currentStage < LavaQuestRemote.Live.GetStageCount();
        var next = level < steps ? LavaQuestStates.Started : hasNextStage ? LavaQuestStates.StageComplete : LavaQuestStates.Completed;
        var before = PlayersBefore ?? Quest.totalUserCount;
        var left = LavaQuestPlayerDrop.CountAfter(level, steps, Quest.totalUserCount);
        if (next == LavaQuestStates.Started)
            LavaQuestManagerSaveLoad.Instance!.Change(Step);
        else
            LavaQuestManagerState.Set(next, Step);

        if (next == LavaQuestStates.StageComplete)
            LavaQuestEvents.OnLavaQuestStageComplete.Raise();

        void Step(LavaQuestSave quest) => (quest.level, quest.playersBefore, quest.totalUserCount) = (level, before, left);
    }

    /// <summary>Counts a step as if a level had been won, and shows it.</summary>
    public static void DebugWin()
    {
        if (State == LavaQuestStates.Started)
            ApplyPendingLevelUpProgression();

        OnGameLevelUpNextClicked();
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnGameLevelUpNextClicked);
        this.Listen(EventTypes.RESTARTED_INTO_LEVEL, static () => LavaQuestEvents.OnLavaQuestLevelFail.Raise(StreakEventFailContext.InLevel));
        this.Listen(LavaQuestEvents.OnLavaQuestLevelFail, OnLavaQuestLevelFail);
    }

    /// <summary>Shows the step that was counted at the win.</summary>
    static void OnGameLevelUpNextClicked()
    {
        var turns = LavaQuestTurns.Instance!;
        if (PlayersBefore is not null && State is LavaQuestStates.Started or LavaQuestStates.StageComplete or LavaQuestStates.Completed)
        {
            turns.Ad.Expect();
            turns.ShowProgress();
        }
        else if (State == LavaQuestStates.Offered)
        {
            turns.Offer.Request();
        }
    }

    /// <summary>After a restart the fall shows in the new level; after a quit, at home.</summary>
    static void OnLavaQuestLevelFail(object? context)
    {
        if (State != LavaQuestStates.Started)
            return;

        LavaQuestManagerState.Set(LavaQuestStates.Failed, static quest =>
        {
            quest.playersBefore = quest.totalUserCount;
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
