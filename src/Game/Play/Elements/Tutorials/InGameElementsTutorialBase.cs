namespace Quenmarsh.Vellacor.Endless;

/// <summary>A popup that introduces an element: its name, one sentence, and a small board on which a hand shows it at work.</summary>
public abstract partial class InGameElementsTutorialBase : QueuedPanel
{
    const float DemoDelaySeconds = 0.3f;
    const float ButtonDelaySeconds = 1;

    public override bool IsFullScreen => true;

    protected abstract InGameBar.IngameElementsEnum Introduced { get; }

    protected abstract string TitleLocalizationKey { get; }

    /// <summary>The text takes the element's name as its argument.</summary>
    protected string DescriptionLocalizationKey => TitleLocalizationKey + "Description";

    protected virtual bool ShowsMerge => false;

    /// <summary>One pass of the demonstration. It sets the board up before its first wait.</summary>
    protected abstract IEnumerator<Wait> Demonstrate(ElementDemo demo);

    protected override void WhenActive()
    {
        OpenPopUpSequence();
        DueExplanations.MarkShown(Introduced);
        base.WhenActive();
        StartSequence(RepeatDemonstration());
        StartSequence(ShowCloseButton());
    }

    IEnumerator<Wait> RepeatDemonstration()
    {
        while (true)
        {
            demo.Clear();
            yield return StartSequence(Demonstrate(demo));
            yield return demo.Rest();
            yield return DemoDelaySeconds;
        }
    }

    /// <summary>The button comes late, so that a stray tap can't close the panel unseen.</summary>
    IEnumerator<Wait> ShowCloseButton()
    {
        closeButton.Object.SetActive(false);
        yield return Wait.Unscaled(ButtonDelaySeconds);

        closeButton.Object.SetActive(true);
        closeButton.Pop();
    }
}
