using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>What follows from a quest's record, and how it changes from one run to the next.</summary>
public static class LavaQuestRun
{
    public const int PlayerCount = 100;

    extension(LavaQuestSave quest)
    {
        /// <summary>The attempt that reports and claims name: that of the stage in a staged quest.</summary>
        public int MissionAttempt => quest.cycleMode == nameof(LavaQuestMode.Staged) ? quest.stageAttempt : quest.attempt;

        /// <summary>The player has won a stage or the quest, and wasn't paid yet.</summary>
        public bool HasReward => quest._lavaQuestState is LavaQuestStates.Completed or LavaQuestStates.ShowRewards or LavaQuestStates.StageComplete;

        /// <summary>Clears a run that was lost, or an event that is over.</summary>
        /// <param name="complete">The event is over. Otherwise the player waits for the next attempt, and keeps the stage.</param>
        public void ResetLiveOpsOnCompleteAndFail(bool complete)
        {
            (quest.level, quest.started, quest.offered, quest.countdown, quest.tutorialShowed) = (0, false, false, !complete, true);
            (quest.totalUserCount, quest.playersBefore, quest.lastOfferRejectedUtcTicks) = (PlayerCount, 0, 0);
            if (complete)
                (quest.currentStage, quest.stageAttempt, quest.totalGainedCurrency, quest.eventStartedSent, quest.lastReachedStep) = (1, 1, 0, false, 0);
        }

        /// <summary>Moves on to the next stage, which is then offered. The quest's mode stays fixed, as the event goes on.</summary>
        public void AdvanceToNextStage()
        {
            quest.currentStage++;
            (quest.LegacyRewardHeld, quest.RewardPersistenceVersion) = (false, 1);
            quest.cycleStageStepCount = LavaQuestStepCountProvider.GetStepCountForStage(quest.currentStage);
            (quest.level, quest.totalUserCount, quest.playersBefore, quest.stageAttempt, quest.lastReachedStep) = (0, PlayerCount, 0, 1, 0);
            quest.lastOfferRejectedUtcTicks = 0;
        }

        /// <summary>Sets the state and when it changed. Write both together with whatever else changes.</summary>
        public void Enter(LavaQuestStates state) => (quest._lavaQuestState, quest.stateChangeDate) = (state, SlashDate.Write(CloudEventClock.Now));
    }
}
