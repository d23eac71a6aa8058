namespace Quenmarsh.Vellacor.Endless;

/// <summary>A popup of a challenge level. It remembers the attempt in which it opened, and its buttons act only on that one.</summary>
public abstract class ChallengePopup : QueuedPanel
{
    const float ButtonDelaySeconds = 0.5f;
    const float ButtonGrowSeconds = 0.5f;

    ChallengeModeGamePlayManager? challengeSessionOwner;
    int challengeSessionVersion = -1;

    public override bool IsFullScreen => true;

    /// <summary>The flow, as long as the attempt is still the one of the opening.</summary>
    protected ChallengeModeGamePlayManager? Flow =>
        challengeSessionOwner.Exists() && challengeSessionOwner.ChallengeSessionVersion == challengeSessionVersion ? challengeSessionOwner : null;

    /// <summary>Hides a button and lets it grow in shortly afterwards, so that a tap meant for the board doesn't hit it.</summary>
    protected static Tween ShowLate(CandyButton button)
    {
        Tweens.KillOf(button);
        button.Object.SetActive(false);
        button.Object.Transform.Scale = new Vector3(OpeningScale);
        return button.ScaleTo(1, ButtonGrowSeconds).With(Ease.OutBack).After(ButtonDelaySeconds).OnStart(() => button.Object.SetActive(true));
    }

    /// <summary>A row that keeps its height while its button is hidden.</summary>
    protected static SceneObject AddButtonRow(SceneObject content, float height)
    {
        var row = content.AddChild("Button row");
        row.Transform.Size = new Vector2(ChallengeSceneArt.Width, height);
        return row;
    }

    protected override void WhenActive()
    {
        challengeSessionOwner = ChallengeModeGamePlayManager.Instance;
        challengeSessionVersion = challengeSessionOwner?.ChallengeSessionVersion ?? -1;
        OpenPopUpSequence();
        OnShown();
        base.WhenActive();
    }

    /// <summary>The popup's own opening steps.</summary>
    protected abstract void OnShown();

    /// <summary>Closes the level, which hides its popups. False if the flow refuses.</summary>
    protected bool TryCloseLevel(ChallengeLevelCloseType closeType, Action? onAccepted = null) =>
        Flow?.TryCloseLevel(closeType, challengeSessionVersion, onAccepted) == true;
}
