/*
 * Pays one heart when a rewarded ad completes, then hides the button. A click goes through only
 * while the hearts aren't full; completion changes the count, saves, raises the change event and
 * claims one use from the cap.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives one heart for a rewarded ad, up to a daily cap.</summary>
public sealed class BuyHeartRewardedButton : RewardedAdButtonBase
{
    public override string RewardedPlacementName => "BuyHeart";

    protected override AdsRewardType RequestRewardType => AdsRewardType.BUYHEART;

    protected override RVCapControllerBase? Cap => RVCapControllerForHeart.Instance;

    protected override MProductData RewardProduct => HeartController.EarnedRecord(1);

    protected override void OnRewardedButtonClicked()
    {
        if (HeartController.Instance is { IsHeartFull: false })
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        GiveReward();
        Cap?.ClaimReward();
        base.OnRewardedCompleted();
    }

    /// <summary>
    /// Replaces the base handling with nothing, as the reward hangs on completion alone.
    /// </summary>
    protected override void OnRewardedClosed() { }

    void GiveReward()
    {
        if (HeartController.Instance is not { } hearts)
            return;

        HeartGain.Begin(this, 1);
        hearts.SetCurrentHeartAmount(hearts.currentHeartAmount + 1, 1);
        hearts.KeepWithoutTrade(1);
        // Saves after the count has changed and before HeartGain.End raises the event.
        SaveLoadController.Instance?.SaveGameData();
        HeartGain.End(1, HeartCountChangeType.Reward, GainedType.RV);
        Object.SetActive(false);
    }
}
