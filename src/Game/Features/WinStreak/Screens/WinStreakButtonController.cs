/*
 * Shows the streak on the home page and works out its whole look in Refresh: hidden, finished,
 * ready to start, or counting down. On the return from a level it may request an arrival. While
 * that is queued, the label stays one win behind; PlayArrival then flies the flame in, lets the
 * label catch up and reports back through onDone.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The home button: the win count on a flame, and the time left. After a win a flame flies in and the count steps up.</summary>
public sealed class WinStreakButtonController : HomeEventButton
{
    const float PunchStrength = 0.1f;
    const float PunchSeconds = 0.5f;
    const int PunchVibrations = 3;
    const float TokenScale = 0.6f;

    Label streakAmountText = null!;

    /// <summary>The label shows the count before the win until the flame has landed.</summary>
    bool isWinOnItsWay;

    public static WinStreakButtonController? Instance => The<WinStreakButtonController>();

    static WinStreakManager Manager => WinStreakManager.Instance!;
    static WinStreakTurns Turns => WinStreakTurns.Instance!;
    static int WinCount => SaveLoadController.Instance!.GetWinCount();

    public override void Refresh()
    {
        if (!Manager.IsHomeButtonVisible)
        {
            ShowHidden();
            return;
        }

        // With 5 wins saved and a flame on its way the label says 4. The maximum keeps it from
        // going below 0 if the count has dropped to 0 meanwhile.
        streakAmountText.Text = $"{Math.Max(0, WinCount - (isWinOnItsWay ? 1 : 0))}";
        // The order decides: a finished cycle goes before an open offer, and the time left shows
        // only when neither applies.
        if (WinStreakEndlessAdapter.IsFinishedWaiting)
            ShowFinished(Texts.Get("WinStreak_Finished"));
        else if (WinStreakEndlessAdapter.Instance!.PendingOffer is not null)
            ShowReady(Texts.Get("WinStreak_Start"));
        else
            ShowTimeLeft(WinStreakTimeController.Instance!.TimeLeft);
    }

    public void PlayArrival(Action onDone) => PopIn("Winstreak", LiveOpsPopInAnimation.FlyPositions.TO_LEFT, count: 1, TokenScale, () =>
    {
        // Cleared before Refresh, or the label would still show the old count after the flame
        // lands.
        isWinOnItsWay = false;
        Refresh();
        streakAmountText.Punch(PunchStrength, PunchSeconds, PunchVibrations).OnComplete(onDone);
    });

    protected override void BuildLook()
    {
        AddButton(Icon.Flame, StreakColors.Ember.Dark(0.15f));
        streakAmountText = Kit.Number(Button.HeroObject, size: 54, on: StreakColors.OnFlame).At(62, 88, 110);
    }

    protected override void WhenActive()
    {
        // Reset before the base class starts, so a flame that never landed on an earlier visit
        // doesn't hold the label back.
        isWinOnItsWay = false;
        base.WhenActive();
        this.Listen(EventTypes.SetWinstreakButtons, Refresh);
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, OnMainMenuReturnedAfterCheckPointReached);
    }

    protected override void OnTapped() => WinStreakEndlessAdapter.Instance!.OnHomeButtonTapped();

    void OnMainMenuReturnedAfterCheckPointReached()
    {
        if (!WinStreakEndlessAdapter.IsFinishedWaiting && WinCount > 0 && WinStreakEndlessAdapter.Instance!.WinStreakIsActive(controlForFail: false))
            Turns.Arrival.RequestForThisVisit();

        // Follows the queue and not the request above. If no arrival is queued, nothing would come
        // to clear the flag.
        isWinOnItsWay = Turns.Arrival.IsQueued;
        Refresh();
    }
}
