namespace Quenmarsh.Vellacor.Endless;

/// <summary>Announces the time limit of a level. The clock starts with its button, which appears once the coins lie on the table.</summary>
public sealed partial class ChallengeLevelTimeLimitUI : ChallengePopup
{
    const float PulseDelaySeconds = 2;

    Tween? pulse;

    public void SetCompleteTimerText(float seconds) => completeTimerText.Text =
        Texts.Get("Calendar_CompleteLevelIn", $"<size=120%><color={TimeColor}>{ChallengeModeTimerController.Format(seconds)}</color></size>");

    public void OnClickContinueButton()
    {
        Flow?.SetStateToPlaying();
        ChangeActivation(false);
        TutorialControllerChallengeBoosters.Instance?.CheckTutorial();
    }

    protected override void OnShown()
    {
        ContinueButton.Object.SetActive(false);
        ContinueButton.Object.Transform.Scale = Vector3.One;
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_INITIALIZED, () => ContinueButton.Object.SetActive(true));
        pulse = Tweens.Later(this, PulseDelaySeconds, () => pulse = ContinueButton.Breathe(1.06f));
    }

    protected override void WhenInactive()
    {
        pulse?.Kill();
        base.WhenInactive();
    }
}
