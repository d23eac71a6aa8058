using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Shown when a limit has run out. It offers more moves or time, or a new attempt, each for a rewarded ad. On a board without a move only
/// the new attempt helps.
/// </summary>
public sealed partial class ChallengeModeLevelFailUI : ChallengePopup, IMonetizationUITrackable
{
    ChallengeLevelFailReason failReason;

    public string MonetizationLocation => "calendar_level_fail";

    /// <summary>Each button reports its impression as it appears.</summary>
    public void HandleFailReason(ChallengeLevelFailReason reason)
    {
        failReason = reason;
        SelectTitleText(reason);
        var canGoOn = Flow is { HasPlayableMove: true };
        ShowOfferToGoOn(canGoOn);
        ActivationPlusMoveButton(canGoOn && reason == ChallengeLevelFailReason.MoveConsumed);
        ActivationPlusTimeButton(canGoOn && reason == ChallengeLevelFailReason.TimeConsumed);
        RetryButton.Object.SetActive(true);
    }

    public void ActivationPlusMoveButton(bool value) => PlusMoveButton.Object.SetActive(value);

    public void ActivationPlusTimeButton(bool value) => PlusTimeButton.Object.SetActive(value);

    public void OnClickNoThanksButton()
    {
        if (!TryCloseLevel(ChallengeLevelCloseType.Fail))
            return;

        AdsController.Instance?.ShowInterstitalForChallenge(AdsInterstitialLocation.CLEVEL_FAIL);
        ChallengeDay.LeaveFailed(failReason);
    }

    protected override void OnShown()
    {
        AudioEnum.NMM.Raise();
        failReason = ChallengeLevelFailReason.None;
        ActivationPlusMoveButton(false);
        ActivationPlusTimeButton(false);
        RetryButton.Object.SetActive(false);
        ShowLate(NoThanksButton);
    }
}
