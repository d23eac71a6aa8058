/*
 * Plays an intro over a header, content elements and a footer, which subclasses assign.
 * WhenCreated ties it to the popup's events: showing replays the intro from zero scale, hiding
 * stops it and switches the elements off.
 */
namespace Quenmarsh.Quibb;

/// <summary>A popup whose elements scale in one after another each time it is shown.</summary>
public abstract class IntroPopup : Popup
{
    Tween? intro;

    public IntroElement? HeaderElement { get; protected set; }

    public IReadOnlyList<IntroElement> ContentElements { get; protected set; } = [];

    public IntroElement? FooterElement { get; protected set; }

    /// <summary>
    /// Missing header or footer entries are dropped, so the intro leaves no gap for them.
    /// </summary>
    IEnumerable<IntroElement> Elements => ((IntroElement?[])[HeaderElement, .. ContentElements, FooterElement]).OfType<IntroElement>();

    public void ShowElements()
    {
        var row = new TweenRow(this);
        foreach (var element in Elements)
        {
            // OnPreShow is raised before the canvas is drawn, so the elements aren't seen at full
            // size first.
            element.Object.Transform.Scale = Vector3.Zero;
            element.Object.SetActive(true);
            // With delays of 0 and 0.1 and durations of 0.3, the second element starts at 0.4 and
            // ends at 0.7 seconds.
            row.Append(element.Object.ScaleTo(1, element.AnimationDuration).With(Ease.InOutSine).After(element.StartDelay));
        }

        intro = row.UntilTap();
    }

    public void HideElements()
    {
        intro?.Kill();
        foreach (var element in Elements)
            element.Object.SetActive(false);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Config.OnPreShow.RegisterListener(ShowElements);
        Config.OnHide.RegisterListener(HideElements);
    }
}

/// <param name="StartDelay">Seconds after the previous element has appeared.</param>
public sealed record IntroElement(SceneObject Object, float StartDelay = 0, float AnimationDuration = 0.3f);
