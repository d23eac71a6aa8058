/*
 * Runs the explanation popup: OnShown has the steps built, lets them pop up one after another, and
 * sets a flag when the last is done. The continue button and the back key both go through
 * OnClickContinueButton, which ignores them until then.
 */
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Explains the collection in four steps. It can be closed once all of them have appeared.</summary>
public sealed partial class CollectionInfoCanvas : CollectionPanel, IBackPressed
{
    const float StepSeconds = 0.2f;
    const float StepStaggerSeconds = 0.15f;

    bool offerAnimationCompleted;

    public void OnClickContinueButton()
    {
        if (offerAnimationCompleted)
            OnClickCloseButton();
    }

    public bool BackPressed()
    {
        OnClickContinueButton();
        // True is returned even when the press came too early and closed nothing.
        return true;
    }

    protected override void OnShown()
    {
        if (AlbumState.Season is { } season)
            ShowSteps(season, GetSetPlayerDataValues.GetCheckPointRealStage());

        offerAnimationCompleted = false;
        List<SceneObject> pieces = page is null ? [] : [.. page.Steps, page.ContinueButton.Object];
        foreach (var (index, piece) in pieces.Index())
        {
            piece.SetScale(0);
            piece.ScaleTo(1, StepSeconds).With(Ease.OutBack).After(StepStaggerSeconds * index).UntilHidden();
        }

        // Four steps and the button make five pieces: 0.15 * 4 + 0.2 = 0.8 s. With no page the sum
        // is 0.05 s, so the popup can still be closed.
        var seconds = StepStaggerSeconds * (pieces.Count - 1) + StepSeconds;
        Tweens.Later(this, seconds, () => offerAnimationCompleted = true).Unscaled().UntilHidden();
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }
}
