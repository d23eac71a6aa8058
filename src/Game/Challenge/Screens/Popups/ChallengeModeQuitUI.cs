using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks whether to leave the challenge level, which is paused meanwhile.</summary>
public sealed partial class ChallengeModeQuitUI : ChallengePopup
{
    public override bool IsFullScreen => false;

    public override void OnClickCloseButton()
    {
        if (Flow is null)
            return;

        EventTypesChallengeMode.CHALLENGE_LEVEL_QUITCANCEL.Raise();
        ChangeActivation(false);
    }

    public void OnClickConfirmButton()
    {
        if (!TryCloseLevel(ChallengeLevelCloseType.Quit))
            return;

        AdsController.Instance?.ShowInterstitalForChallenge(AdsInterstitialLocation.CLEVEL_CLOSE);
        ChallengeDay.LeaveFailed(ChallengeLevelFailReason.None);
    }

    protected override void OnShown() => EventTypesChallengeMode.CHALLENGE_LEVEL_PAUSED.Raise();
}
