/*
 * Supplies the placement, reward type and item for the ad flow in ChallengeAdButton, which calls
 * GiveReward only if the attempt that requested the ad is still the current one.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adds moves to a level that has run out of them.</summary>
public sealed class AddMoveToChallengeLevelButton : ChallengeAdButton
{
    public const int GiveableMoveCount = 5;

    public override string RewardedPlacementName => "ChallengeAddMove";

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGEADDMOVE;

    protected override ItemName Item => ItemName.move;

    protected override void GiveReward(ChallengeModeGamePlayManager flow)
    {
        ChallengeModeMoveController.Instance?.AddMove(GiveableMoveCount);
        // Raised after AddMove, so listeners run once the moves have been granted.
        EventTypesChallengeMode.CHALLENGE_LEVEL_MOVE_ADDED.Raise(new ChallengeLevelAddMoveEventParameters(flow.lastCLevelLevelOrderID, GiveableMoveCount));
    }
}
