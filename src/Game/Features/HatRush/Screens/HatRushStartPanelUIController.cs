/*
 * Offers a new race and decides how it begins. With no time left the start button just closes the
 * page; before the rules have been seen it hands the start of the race to the info page; otherwise
 * it starts the race and offers the play page itself. On opening, the prizes are filled and the
 * parts either appear at once or pop in by turns.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The offer of a new race. The first race starts behind the rules; later ones start at once.</summary>
public sealed partial class HatRushStartPanelUIController : HatRushPage, IBackPressed
{
    const float ItemIntervalSeconds = 0.25f;
    const float ButtonDelaySeconds = 1;
    const float ButtonSeconds = 0.35f;

    public static HatRushStartPanelUIController? Instance => The<HatRushStartPanelUIController>();

    /// <summary>Set before showing if the player asked for the page: nothing is held back then.</summary>
    public bool isOfferByClicking { get; set; }

    /// <summary>
    /// Whole seconds, rounded down: with 0.9 seconds left the result is 0 and the page closes
    /// instead of starting.
    /// </summary>
    static int DurationSeconds => (int)HatRushTimeController.GetRemainingTimeUntil1AM().TotalSeconds;

    public void OnClickContinueButton()
    {
        if (DurationSeconds <= 0)
            OnClickCloseButton();
        else if (Preferences.GetInt(SaveLoadController.IntroKey) == 0)
            StartWithIntroduction();
        else
            StartAtOnce();

        HatRushOfferController.Instance?.ShowButton(true);
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void OnOpened()
    {
        foreach (var (index, prize) in prizes.Index())
            prize.Show(index + 1);

        StartSequence(OpenPanels());
        base.OnOpened();
        EventTypesHatRush.HatRushStartPanelOpened.Raise();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        EventTypesHatRush.HatRushStartPanelQuit.Raise();
    }

    static void StartHatRush()
    {
        // The duration is read again here, so time spent before the rules appear is not added to
        // the race.
        if (!Race.StartHatRush(DurationSeconds))
            Log.Warning("The hat rush was not started: its time is up, or a race is open");
    }

    void StartWithIntroduction()
    {
        var info = HatRushInfoPanelUIController.Instance!;
        // Set before queueing, so that the action is in place when the info page is shown.
        info.OnShowAction = StartHatRush;
        info.Queue();
        EventTypesHatRush.HatRushStartPanelContinue.Raise();
        ChangeActivation(false);
    }

    void StartAtOnce()
    {
        EventTypesHatRush.HatRushStartPanelContinue.Raise();
        ChangeActivation(false);
        // The race has to exist before the play page is offered, as that page reads its rank and
        // multiplier.
        StartHatRush();
        HatRushOfferController.OfferHatRushPlay();
        EventTypesHatRush.HatRushInfoPanelContinue.Raise();
    }

    IEnumerator<Wait> OpenPanels()
    {
        var isAtOnce = isOfferByClicking;
        // Cleared once read, so a request by the player counts for one opening only.
        isOfferByClicking = false;
        foreach (var piece in items.Concat(buttons))
            piece.Transform.Scale = isAtOnce ? Vector3.One : Vector3.Zero;

        if (isAtOnce)
            yield break;

        foreach (var item in items)
        {
            yield return ItemIntervalSeconds;
            item.Pop().UntilHidden();
        }

        // The podiums pop in at 0.25, 0.5 and 0.75 seconds; the buttons start growing at 1.75 and
        // are full size at 2.1.
        yield return ButtonDelaySeconds;
        foreach (var button in buttons)
            button.ScaleTo(1, ButtonSeconds).With(Ease.OutBack).UntilHidden();
    }
}
