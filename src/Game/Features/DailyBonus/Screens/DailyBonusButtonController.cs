/*
 * Draws the home button from the stored daily bonus state. Refresh only reads: it works out the
 * wait, the linked bonuses left and the badge count, then picks the ready, running or hidden look.
 * A tap requests the turn that opens the screen.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily bonus's home button. Its badge counts the rewards still to be had today.</summary>
public sealed class DailyBonusButtonController : HomeEventButton
{
    const int MaxSlotsForBigButton = 8;
    const float SmallScale = 0.9f;
    const float FormSeconds = 1;
    const float BlinkScale = 1.075f;
    const float BlinkSeconds = 0.5f;

    bool isSmall;
    Tween? blinkTween;

    public static bool CanUseSmallButton =>
        GetSetPlayerDataValues.GetOpenedSlotCount() > MaxSlotsForBigButton
        && WinStreak.WinStreakEndlessAdapter.Instance?.WinStreakIsActive(false) == true;

    public override void Refresh()
    {
        if (!DailyBonusController.IsAvailable || DailyBonusController.Instance is not { } state)
        {
            ShowHidden();
            return;
        }

        // Only the open screen ends a wait or a day that is over.
        var timer = DailyBonusTimerController.Instance!;
        // An empty wait means that the hourly reward can be had: no timer is active, it has run
        // out, or the day is over.
        Phrase wait = state.IsTimerActive && !timer.IsDayOver ? timer.GetDurationTime("") : "";
        // Once the day is over the stored index still belongs to the old day, so the count comes
        // from the claims paid for today, as it will after the reset.
        var index = timer.IsDayOver ? DailyBonusClaimPersistence.HighestBonusIndexOf(CloudEventClock.Today.Ticks) : state.GetCurrentBonusIndex();
        var linkedLeft = index >= 0 ? Math.Max(0, DailyBonusController.LinkedBonusCount - index) : 0;
        // With two of four linked bonuses taken and no wait left, the badge shows 2 + 1 = 3.
        UpdateNotificationText(linkedLeft + (wait.IsEmpty ? 1 : 0));
        if (!state.IsTimerActive || index < DailyBonusController.LinkedBonusCount)
            ShowReady(Texts.Get("DailyBonus_Free"));
        else if (!wait.IsEmpty)
            ShowRunning(wait);
        else
            ShowReady(Texts.Get("DailyBonus_Claim"));

        ShowButton(CanUseSmallButton);
    }

    public void BlinkButton()
    {
        blinkTween?.Kill();
        // A blink killed halfway leaves the button enlarged, so the scale is reset before the next
        // one starts.
        Button.Object.Transform.Scale = Vector3.One;
        blinkTween = Button.ScaleTo(BlinkScale, BlinkSeconds).Loop(2, toAndFro: true);
    }

    protected override void BuildLook() => AddButton(new Sign(static (length, _) => new CuckooArt(1.25f * length)), Palette.Orange);

    protected override void OnTapped() => DailyBonusController.Instance?.OpenTurn.RequestForThisVisit();

    void UpdateNotificationText(int count)
    {
        // Refresh may run often; only a changed count gets past the comparison below and blinks.
        var text = count == 0 ? "" : $"{count}";
        if (Button.Alert.Text == text)
            return;

        Button.Alert.Text = text;
        BlinkButton();
    }

    /// <summary>Both forms share one cell.</summary>
    void ShowButton(bool small)
    {
        if (small != isSmall)
            this.ScaleTo(small ? SmallScale : 1, FormSeconds);

        isSmall = small;
    }
}
