namespace Races.LegacyRace.Runtime;

/// <summary>How the buttons of the car race's offer appear.</summary>
public static class PopupAnimator
{
    const float PauseSeconds = 1;
    const float PopSeconds = 0.35f;

    /// <summary>At once if the player asked for the popup; else after a pause, so that nobody starts a race by accident.</summary>
    public static void AnimateButtons(CandyButton start, CandyButton close, bool isOfferByClicking)
    {
        foreach (var button in (ReadOnlySpan<CandyButton>)[start, close])
        {
            Tweens.KillOf(button);
            button.Object.Transform.Scale = isOfferByClicking ? Vector3.One : Vector3.Zero;
            if (!isOfferByClicking)
                button.ScaleTo(1, PopSeconds).With(Ease.OutBack, Motions.Overshoot).After(PauseSeconds);
        }
    }
}
