namespace Quenmarsh.Vellacor.Endless;

/// <summary>Slides a sub-page in from the side on which its tab lies, seen from the previous tab.</summary>
public static class MainPagePanelTransitionService
{
    public static int GetFooterOrder(MainPageStates state) => state switch
    {
        MainPageStates.Shop => 0,
        MainPageStates.Leaderboard => 1,
        MainPageStates.CalenderLevels => 3,
        MainPageStates.Trophies => 4,
        _ => 2,
    };

    public static float ResolvePanelStartX(MainPageStates previousState, MainPageStates targetState, float offScreenPosition) =>
        previousState == targetState ? 0
        : GetFooterOrder(previousState) < GetFooterOrder(targetState) ? offScreenPosition
        : -offScreenPosition;

    /// <summary>Kills <paramref name="panelTween"/> and returns the new slide, or null if the panel doesn't move.</summary>
    public static Tween? PlayPanelOpeningAnimation(
        IPlaced? contentRect, Tween? panelTween, MainPageStates previousState, MainPageStates targetState,
        float offScreenPosition, float duration, Ease ease)
    {
        if (contentRect is null)
            return panelTween;

        panelTween?.Kill();
        var start = ResolvePanelStartX(previousState, targetState, offScreenPosition);
        var transform = contentRect.Object.Transform;
        transform.AnchoredPosition = transform.AnchoredPosition with { X = start };
        if (start == 0)
            return null;

        Screen.ShowWhenPainted(contentRect.Object);
        return contentRect.SlideXTo(0, duration).With(ease, Motions.Overshoot).UntilTap();
    }
}
