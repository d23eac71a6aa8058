using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The player's lava quest, stored as JSON under "LavaQuestJSON". Dates are written like "2026/3/1/1/0/0".</summary>
public sealed class LavaQuestSave
{
    /// <summary>0 for a save from before stage rewards were written down as claims.</summary>
    public int RewardPersistenceVersion;

    /// <summary>A stage reward of an older save is held back for review.</summary>
    public bool LegacyRewardHeld;

    /// <summary>The older save that proves the held reward.</summary>
    public string LegacyRewardSourceJson = "";

    /// <summary>The player accepted the offer.</summary>
    public bool started;

    public bool offered;

    /// <summary>The player failed and must wait for the next attempt.</summary>
    public bool countdown = true;

    public bool tutorialShowed;

    /// <summary>The steps passed in the current run or stage.</summary>
    public int level;

    /// <summary>The players still in the quest.</summary>
    public int totalUserCount = 100;

    /// <summary>The players before the steps that the main page hasn't shown yet; 0 if there is nothing to show.</summary>
    public int playersBefore;

    public int missionID;
    public int attempt = 1;
    public string eventEndTime = "";

    /// <summary>The end of the wait after a failure. The default lies in the past.</summary>
    public string eventCountdownTime = "20/1/1/1/1/1";

    public string eventDisableEndTime = "";
    public string stateChangeDate = "";
    public LavaQuestStates _lavaQuestState = LavaQuestStates.Activated;
    public LavaQuestThemeTypes _lavaQuestThemeType;

    /// <summary>Counts from 1.</summary>
    public int currentStage = 1;

    public int sequentialIndex;
    public int stageAttempt = 1;

    /// <summary>The gold paid in the current event.</summary>
    public int totalGainedCurrency;

    public bool eventStartedSent;

    /// <summary>The quest's mode, fixed when the run starts.</summary>
    public string cycleMode = "";

    /// <summary>"Weekend" or "Weekday".</summary>
    public string cycleDayType = "";

    /// <summary>"yyyy/MM/dd".</summary>
    public string cycleDate = "";

    public int cycleStageStepCount;
    public int lastReachedStep;

    /// <summary>The stage that was in play when the event ended.</summary>
    public int finishedStage = 1;

    public long lastOfferRejectedUtcTicks;
}

public enum LavaQuestStates { Disabled, Activated, Offered, Started, Failed, Completed, ShowRewards, StageComplete, Finished }
