/*
 * Celebrates a booster's unlock in a popup that pauses a challenge level while it is up. OnOpened
 * resets the claim state, marks the explanation as shown, fills in the amount and hides the claim
 * button until a delayed tween shows it. Claim flies the icon to the booster's button, and
 * FinishClaim then closes the popup; in a challenge it also unlocks the booster and adds its
 * stock. BeforeNextPanel resumes the challenge level.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The queued popup that introduces a newly unlocked booster. Its claim button appears after a second.</summary>
public abstract class BoosterUnlockPopup : BoosterTutorialBase
{
    const float ClaimDelaySeconds = 1;
    const float ClaimGrowSeconds = 0.2f;
    const float ClaimFlightSeconds = 0.3f;

    Tween? claimButtonTween;
    bool isClaimed;

    public override bool IsFullScreen => true;

    protected override bool IsUnlock => true;

    /// <summary>False for undo and reverse, whose unlock check raises the event itself.</summary>
    protected virtual bool RaisesUnlocked => true;

    /// <summary>In a challenge the claim itself unlocks the booster and grants its starting stock.</summary>
    protected virtual bool IsChallengeClaim => false;

    public override void Claim()
    {
        if (isClaimed)
            return;

        // Set before the flight starts, so a second tap during the flight can't run FinishClaim
        // again and add the stock twice. OnOpened clears it for the next showing.
        isClaimed = true;
        var isChallenge = IsChallengeClaim;
        if ((isChallenge ? (Component?)ChallengeBoosters.ButtonOf(BoosterType) : BoosterButtonBase.Of(BoosterType)) is { } button)
            FlyIconTo(button, ClaimFlightSeconds).OnComplete(() => FinishClaim(isChallenge));
        else
            FinishClaim(isChallenge);
    }

    protected override void OnOpened()
    {
        isClaimed = false;
        DueExplanations.MarkShown(BoosterType);
        // A start amount of 3 gives "x3"; zero or less leaves the label empty.
        AmountText.Text = GlobalVariables.RemoteConfigRecord.BoostersStartAmount is > 0 and var amount ? $"x{amount}" : "";
        EventTypesChallengeMode.CHALLENGE_LEVEL_PAUSED.Raise();
        ShowClaimButton();
        if (RaisesUnlocked)
            EventTypesBooster.BOOSTER_UNLOCKED.Raise(new BoosterUnlockedEParams(BoosterType));

        this.Announce(UIActivation.Opened);
    }

    protected override void OnClosed() => this.Close(BeforeNextPanel);

    /// <summary>Any unlock popup may have paused a challenge level.</summary>
    protected override void BeforeNextPanel() => ChallengeModeGamePlayManager.Instance?.Resume();

    protected virtual void UnlockInChallengeData(ChallengeGameData challenge) { }

    void ShowClaimButton()
    {
        // A tween left from an earlier showing would otherwise go on scaling the button that is
        // being hidden here.
        claimButtonTween?.Kill();
        ClaimButton.Object.SetActive(false);
        ClaimButton.Object.Transform.Scale = Vector3.Zero;
        // OnStart runs after the delay, so the button stays inactive for the first second and then
        // grows to full size.
        claimButtonTween = ClaimButton.ScaleTo(1, ClaimGrowSeconds).With(Ease.OutBack).After(ClaimDelaySeconds).Unscaled()
            .OnStart(() => ClaimButton.Object.SetActive(true));
    }

    void FinishClaim(bool isChallenge)
    {
        ChangeActivation(false);
        if (!isChallenge)
        {
            BoosterButtonBase.Of(BoosterType)?.IndicateBooster(1);
            return;
        }

        BoosterInfo.Of(BoosterType).SetUnlocked(true);
        UnlockInChallengeData(GlobalVariables.ChallengeGameData);
        BoosterController.Of(BoosterType)?.ChangeAmount(GlobalVariables.RemoteConfigRecord.BoostersStartAmount);
        ChallengeBoosters.OnBoosterClaimed(BoosterType);
    }
}
