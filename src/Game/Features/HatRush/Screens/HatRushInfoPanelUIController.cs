/*
 * Shows the rules of the race with a timed reveal: the steps pop in one by one, then the continue
 * button, and last the whole backdrop accepts a tap. Continue, close and back all offer the play
 * page before this one closes, but only continue raises HatRushInfoPanelContinue. The reveal also
 * saves the intro key, which the start page reads to decide whether a new race opens with these
 * rules.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The rules, step by step: once before the first race, and on request. During a race it leads to the standings.</summary>
public sealed class HatRushInfoPanelUIController : QueuedPanel, IBackPressed
{
    const float StepIntervalSeconds = 0.2f;
    const float ButtonDelaySeconds = 1;
    const float TapDelaySeconds = 0.25f;

    InfoPage page = null!;

    /// <summary>Once all steps have appeared, a tap anywhere also continues.</summary>
    Button backgroundButton = null!;

    public static HatRushInfoPanelUIController? Instance => The<HatRushInfoPanelUIController>();

    public override bool IsFullScreen => true;

    /// <summary>Opens it over the current page.</summary>
    public void Queue(params GameStates[] allowedStates) => UIShowController.Instance?.AddOffer(this, Priority, showNow: true, allowedStates);

    public void OnClickContinueButton()
    {
        HatRushOfferController.OfferHatRushPlay();
        EventTypesHatRush.HatRushInfoPanelContinue.Raise();
        ChangeActivation(false);
    }

    public override void OnClickCloseButton()
    {
        HatRushOfferController.OfferHatRushPlay();
        ChangeActivation(false);
    }

    /// <summary>
    /// Counts as closing, so listeners for the continue event hear nothing.
    /// </summary>
    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        page = InfoPage.Add(Object, new MagicStageArt(), Texts.Get("LiveOps_HowItWorks"), Palette.Purple,
        [
            new(new Sign(static (length, _) => new HatArt(length, Palette.Red, Palette.Gold, Turn: -10)), Texts.Get("HatRush_InfoWin")),
            new(new Sign(static (length, _) => new MagicRabbitArt(1.3f * length)), Texts.Get("HatRush_InfoMultiplier")),
            new(Icon.BrokenHeart, Texts.Get("HatRush_InfoGiveUp")),
            new(Sign.Chest(ChestTier.Royal), Texts.Get("HatRush_InfoRank")),
        ], OnClickCloseButton);
        page.ContinueButton.Clicked = OnClickContinueButton;
        backgroundButton = page.Backdrop.Add<Button>(button => button.Clicked = OnClickContinueButton);
        popUpBackground = page.Object;
    }

    protected override void OnOpened()
    {
        OpenPopUpSequence();
        StartSequence(Reveal());
        base.OnOpened();
        EventTypesHatRush.HatRushInfoPanelOpened.Raise();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        EventTypesHatRush.HatRushInfoPanelClosed.Raise();
    }

    /// <summary>
    /// With four steps, they pop in at 0.2, 0.4, 0.6 and 0.8 seconds, the continue button at 1.8
    /// and the backdrop tap works from 2.05. The close button is not held back.
    /// </summary>
    IEnumerator<Wait> Reveal()
    {
        backgroundButton.Interactable = false;
        foreach (var piece in page.Steps.Append(page.ContinueButton.Object))
            piece.Transform.Scale = Vector3.Zero;

        foreach (var step in page.Steps)
        {
            yield return StepIntervalSeconds;
            step.Pop().UntilHidden();
        }

        // Saved only after the last step has popped in. From then on the start page skips the
        // rules.
        Preferences.SetInt(SaveLoadController.IntroKey, 1);
        yield return ButtonDelaySeconds;
        page.ContinueButton.Pop().UntilHidden();
        yield return TapDelaySeconds;
        backgroundButton.Interactable = true;
    }
}
