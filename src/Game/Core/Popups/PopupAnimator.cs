namespace Scripts.Utility;

/// <summary>Motions that some panels without a sheet share.</summary>
public static class PopupAnimator
{
    const float ButtonsAfter = 1;
    const float ButtonSeconds = 0.35f;

    public static void CommonOpenAnimation(SceneObject? rect, float startScale, float duration, Action? onComplete = null)
    {
        if (rect is null)
            return;

        rect.Transform.Scale = new Vector3(startScale);
        rect.ScaleTo(1, duration).OnComplete(() => onComplete?.Invoke());
    }

    /// <summary>The buttons of an offer that came up by itself appear late, so that nobody taps them by mistake.</summary>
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
            .Interval(ButtonsAfter)
            .Append(continueButton.ScaleTo(1, ButtonSeconds).With(Ease.OutBack, Motions.Overshoot))
            .Join(closeButton.ScaleTo(1, ButtonSeconds).With(Ease.OutBack, Motions.Overshoot))
            .OnComplete(() => onComplete?.Invoke());
    }
}
