namespace Quenmarsh.Vellacor.Endless;

// Payloads of the challenge bus. LevelOrderID counts from 0.

public sealed record MergeEventParametersChallenge(VudoBase? CreatedVudoAfterMerge);

/// <param name="UniqueID">The level's order index, despite the name.</param>
/// <param name="PlayedCount">Plays of the level including this one.</param>
public sealed record ChallengeLevelInitializedEventParameters(int UniqueID, int PlayedCount, bool TimeBasedLevel, bool MoveBasedLevel);

public sealed record ChallengeLevelAvailableEventParameters(List<int> LevelOrderIDs);

public sealed record ChallengeLevelRestartEventParameters(int LevelOrderID);

/// <param name="PlayedCount">Plays of the level before this one.</param>
public sealed record ChallengeLevelOpenedEventParameters(int LevelOrderID, int PlayedCount, LevelHardnessEnum LevelType);

/// <param name="PlayedCount">Plays of the level including this one.</param>
/// <param name="LevelType">The level's progress state, to which this win already counts.</param>
public sealed record ChallengeLevelCompleteEventParameters(int LevelOrderID, int PlayedCount, ChallengeLevelTypeEnum LevelType);

public sealed record ChallengeLevelFailEventParameters(int LevelOrderID, ChallengeLevelFailReason FailReason, LevelHardnessEnum LevelType);

public enum ChallengeLevelFailReason { None, TimeConsumed, MoveConsumed }

public sealed record ChallengeLevelCloseEventParameters(int LevelOrderID, ChallengeLevelCloseType ChallengeLevelCloseType);

public enum ChallengeLevelCloseType { None, Complete, Fail, Quit }

public sealed record ChallengeLevelUnlockedEventParameters(int LevelOrderID, int UnlockMoney);

public sealed record ChallengeLevelAddMoveEventParameters(int LevelOrderID, int AddedMoveCount);

/// <param name="AddedTimeAmount">In seconds.</param>
public sealed record ChallengeLevelAddTimeEventParameters(int LevelOrderID, int AddedTimeAmount);

public sealed record ChallengeLevelReplayButtonClickedEventParameters(int LevelOrderID, CLevelReplayFrom LevelReplayFrom, int HeartCount);

public enum CLevelReplayFrom { None, Complete, Fail }

public sealed record ChallengeOfferEventParameters(ChallengeOfferEventParameters.ChallengeOfferTypes OfferType)
{
    public enum ChallengeOfferTypes : byte { OFFER, NO_THANKS, ENTERED }
}
