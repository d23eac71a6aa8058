/*
 * Offers a restart for a rewarded ad; ChallengeAdButton first checks that the attempt which
 * requested the ad is still the current one.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Restarts the level from its start.</summary>
public sealed class ChallengeModeRetryButton : ChallengeAdButton
{
    public override string RewardedPlacementName => "ChallengeRetry";

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGERETRY;

    protected override ItemName Item => ItemName.retry;

    protected override void GiveReward(ChallengeModeGamePlayManager flow) => flow.RestartLevel();
}
