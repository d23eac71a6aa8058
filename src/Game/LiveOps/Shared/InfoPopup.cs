using Quenmarsh.Tooltip;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Explains a feature in up to four steps, over whatever is open. It is in no queue, so closing it starts nothing.</summary>
public sealed partial class InfoPopup : CanvasPanelBase, IBackPressed
{
    const float StepIntervalSeconds = 0.25f;
    const float PopSeconds = 0.3f;

    /// <summary>Invisible. At 0 a piece would have no place on the page.</summary>
    const float StartScale = 0.001f;

    Tween? intro;
    Action? closed;

    public static InfoPopup? Instance => The<InfoPopup>();

    /// <param name="color">The feature's colour.</param>
    /// <param name="onClosed">Called once when the player continues.</param>
    /// <param name="backdrop">The feature's scene, as large as the screen.</param>
    public void Show(Phrase title, SKColor color, IReadOnlyList<InfoStep> steps, Action? onClosed = null, Art? backdrop = null)
    {
        closed = onClosed;

        // Bubbles are drawn above popups.
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        ChangeActivation(true);
        intro?.Kill();
        var row = new TweenRow(this);
        foreach (var (index, piece) in BuildSteps(title, color, steps, backdrop ?? new BackdropArt(Screen.Width, Screen.Height)).Index())
        {
            piece.Transform.Scale = new Vector3(StartScale);
            row.Insert(index * StepIntervalSeconds, piece.ScaleTo(1, PopSeconds).With(Ease.OutBack, Motions.Overshoot));
        }

        intro = row;
    }

    /// <summary>The first press of Back finishes the intro, the next one closes.</summary>
    public override void OnClickCloseButton()
    {
        if (intro is { IsAlive: true })
        {
            intro.Kill(complete: true);
            return;
        }

        var onClosed = closed;
        closed = null;
        base.OnClickCloseButton();
        onClosed?.Invoke();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    void CloseAtOnce()
    {
        intro?.Kill(complete: true);
        OnClickCloseButton();
    }
}
