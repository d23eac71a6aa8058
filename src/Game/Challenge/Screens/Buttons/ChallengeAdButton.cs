namespace Quenmarsh.Vellacor.Endless;

/// <summary>A button that gives another chance in a challenge level for a rewarded ad, as often as the player watches one.</summary>
public abstract class ChallengeAdButton : RewardedAdButtonBase
{
    int requestSession = -1;

    protected abstract ItemName Item { get; }

    protected override MProductData RewardProduct => Earned(ItemType.calendar, Item);

    protected abstract void GiveReward(ChallengeModeGamePlayManager flow);

    protected override void OnRewardedButtonClicked()
    {
        requestSession = ChallengeModeGamePlayManager.Instance?.ChallengeSessionVersion ?? -1;
        HandleRewardClickWithRVAd();
    }

    /// <summary>The reward belongs to the attempt in which the ad was requested.</summary>
    protected override void OnRewardedCompleted()
    {
        if (ChallengeModeGamePlayManager.Instance is { } flow && flow.ChallengeSessionVersion == requestSession && ChallengeBoosters.HasCurrentLevel)
            GiveReward(flow);

        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }
}
