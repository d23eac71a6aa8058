/*
 * Plugs extra time into the ad flow of ChallengeAdButton, which drops the reward if another
 * attempt has begun since the ad was requested.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adds time to a level whose clock has run out.</summary>
public sealed class AddTimeToChallengeLevelButton : ChallengeAdButton
{
    /// <summary>
    /// Goes to both the timer and the event, so the two carry the same amount.
    /// </summary>
    public const int GiveableSeconds = 30;

    public override string RewardedPlacementName => "ChallengeAddTime";

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGEADDTIME;

    protected override ItemName Item => ItemName.time;

    protected override void GiveReward(ChallengeModeGamePlayManager flow)
    {
        ChallengeModeTimerController.Instance?.AddTime(GiveableSeconds);
        EventTypesChallengeMode.CHALLENGE_LEVEL_TIME_ADDED.Raise(new ChallengeLevelAddTimeEventParameters(flow.lastCLevelLevelOrderID, GiveableSeconds));
    }
}
