/*
 * Reports the life of a challenge level, from unlocking and opening to its end. ListenToChallenges
 * maps each game event to a small set of details and passes them on. Single happenings go through
 * SendChallenge to CLevel_ES, while start, completion and failure go through
 * SendChallengeProgress, which sends that same event and two more. WithChallengeKeys adds the
 * shared challenge keys on both paths.
 */
using static Quenmarsh.Vellacor.Endless.EventManager;
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Challenge levels.</summary>
partial class EventListener
{
    void ListenToChallenges()
    {
        Report<ChallengeLevelOpenedEventParameters>(CHALLENGE_LEVEL_OPENED, static level =>
            SendChallengeProgress(ProgressionTypes.START, level.LevelOrderID, level.LevelType, new() { ["PlayedCount"] = level.PlayedCount }));
        Report<ChallengeLevelCompleteEventParameters>(CHALLENGE_LEVEL_COMPLETED, static level =>
            SendChallengeProgress(ProgressionTypes.COMPLETE, level.LevelOrderID, level.LevelType, new() { ["PlayedCount"] = level.PlayedCount }));
        Report<ChallengeLevelFailEventParameters>(CHALLENGE_LEVEL_FAILED, static level =>
            SendChallengeProgress(ProgressionTypes.FAIL, level.LevelOrderID, level.LevelType, new() { ["FailReason"] = $"{level.FailReason}" }));

        Report<ChallengeLevelUnlockedEventParameters>(CHALLENGE_LEVEL_UNLOCKED, static level =>
            SendChallenge("CLevelUnlocked", new() { ["UnlockMoney"] = level.UnlockMoney }));
        Report<ChallengeLevelCloseEventParameters>(CHALLENGE_LEVEL_CLOSED, static level =>
            SendChallenge("CLevelClosed", new() { ["CloseType"] = $"{level.ChallengeLevelCloseType}" }));
        Report<ChallengeLevelAddMoveEventParameters>(CHALLENGE_LEVEL_MOVE_ADDED, static level =>
            SendChallenge("CLevelAddMove", new() { ["AddedMoveCount"] = level.AddedMoveCount }));
        Report<ChallengeLevelAddTimeEventParameters>(CHALLENGE_LEVEL_TIME_ADDED, static level =>
            SendChallenge("CLevelAddTime", new() { ["AddedTimeAmount"] = level.AddedTimeAmount }));
        Report<ChallengeLevelReplayButtonClickedEventParameters>(CHALLENGE_LEVEL_REPLAY_BUTTON_CLICKED, static level =>
            SendChallenge("CLevelReplay", new() { ["ReplayFrom"] = level.LevelReplayFrom }));
        // A restart has no details of its own, so it carries just the type and the shared keys.
        Report(CHALLENGE_LEVEL_RESTARTED, static () => SendChallenge("CLevelRestarted", []));
        // Offers bypass SendChallenge: they are an event of their own, without the shared
        // challenge keys.
        Report<ChallengeOfferEventParameters>(CHALLENGE_OFFER, static offer => Send("CLevelOffer", new() { ["OfferType"] = offer.OfferType }));
    }

    /// <summary>
    /// Works on a copy of the details. SendChallengeProgress uses the same details again for its
    /// second event, and the Type written here would otherwise turn up there.
    /// </summary>
    static void SendChallenge(string type, EventData details) => Send("CLevel_ES", WithChallengeKeys(new(details) { ["Type"] = type }));

    /// <param name="levelType">The level's hardness, or for a completion its progress state.</param>
    static void SendChallengeProgress(ProgressionTypes kind, int levelOrderId, Enum levelType, EventData details)
    {
        // The last case takes any other kind as a failure. The listeners above pass only START,
        // COMPLETE and FAIL, so a new kind needs its own case.
        var (type, status) = kind switch
        {
            ProgressionTypes.START => ("CLevelOpened", "Start"),
            ProgressionTypes.COMPLETE => ("CLevelCompleted", "Complete"),
            _ => ("CLevelFailed", "Fail"),
        };
        SendChallenge(type, details);
        Send("ChallengeLevel", WithChallengeKeys(new(details) { ["ChallengeLevel"] = levelOrderId, ["Status"] = status, ["LevelType"] = $"{levelType}" }));
        // The progression event counts levels from one higher than the ChallengeLevel key above:
        // an order ID of 0 is sent there as 0 and here as 1. The level type becomes part of the
        // progression name.
        Hub.SendProgressionEventForChallengeLevels(kind, $"ChallengeLevels{levelType}", levelOrderId + 1);
    }

    static EventData WithChallengeKeys(EventData details) => DailyEventManager.MergeDictionaries([Blocks.AddFixedEventsForChallengeLevels([]), details]);
}
