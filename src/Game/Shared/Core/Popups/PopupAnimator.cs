namespace Scripts.Utility;

/// <summary>Animations for panels without a sheet, which nothing uses. The car race has a <c>PopupAnimator</c> of its own.</summary>
public static class PopupAnimator
{
    const float ButtonDelaySeconds = 1;
    const float ButtonSeconds = 0.35f;

    public static void CommonOpenAnimation(SceneObject? rect, float startScale, float duration, Action? onComplete = null)
    {
        if (rect is null)
            return;

        rect.Transform.Scale = new Vector3(startScale);
        rect.ScaleTo(1, duration).OnComplete(() => onComplete?.Invoke());
    }

    /// <summary>When an offer opens by itself, its buttons appear after a delay to prevent accidental taps.</summary>
    public static void AnimateButtons(SceneObject? continueButton, SceneObject? closeButton, bool isOfferByClicking, Action? onComplete = null)
    {
        if (continueButton is null || closeButton is null)
            return;

        foreach (var button in (SceneObject[])[continueButton, closeButton])
        {
            button.SetActive(true);
            button.Transform.Scale = isOfferByClicking ? Vector3.One : Vector3.Zero;
        }

        if (isOfferByClicking)
            return;

        new TweenRow(continueButton)
            .Interval(ButtonDelaySeconds)
            .Append(continueButton.ScaleTo(1, ButtonSeconds).With(Ease.OutBack, Motions.Overshoot))
            .Join(closeButton.ScaleTo(1, ButtonSeconds).With(Ease.OutBack, Motions.Overshoot))
            .OnComplete(() => onComplete?.Invoke());
    }
}
