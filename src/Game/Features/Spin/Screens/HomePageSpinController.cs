/*
 * Shows the spin wheel's state on the home page and opens the wheel on a tap. Refresh picks the
 * look from SpinController and runs again on a new day and when the wheel closes, the moments when
 * the number of spins can change.
 */
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The spin wheel's home button: locked, ready, or counting down to the next day.</summary>
public sealed class HomePageSpinController : HomeEventButton
{
    const float IconTurnIntervalSeconds = 10;
    const float IconTurnSeconds = 1.5f;
    const float IconTurnDegrees = -1080;

    Picture spinImage = null!;
    Tween? spinTween;

    public static HomePageSpinController? Instance => The<HomePageSpinController>();

    public static Phrase CalculateTimeText() => TimeDisplayHelper.GetFormattedTime(DailyUsageSystem.GetTimeUntilEndOfDay());

    public override void Refresh()
    {
        // Checked from the most basic condition on: switched off hides the button, not yet
        // unlocked shows the checkpoint, and only then do the remaining spins count.
        if (!SpinController.IsSwitchedOn)
            ShowHidden();
        else if (!SpinController.SpinIsActive)
            ShowLocked(GlobalVariables.RemoteConfigRecord.SpinOfferCheckPoint, "Spin_UnlockFormat");
        else if (SpinController.HasSpinsLeft)
            ShowReady(Texts.Get("Spin_Ready"));
        else
            ShowRunning(CalculateTimeText());

        Button.Alert.Text = Face == HomeFace.Ready ? "!" : "";
    }

    protected override void BuildLook()
    {
        AddButton(Sign.Wheel, Palette.Pink);
        // Has to follow AddButton, which provides the button; First throws if its face holds no
        // picture.
        spinImage = Button.Face.AllInChildren<Picture>().First();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypes.NewDay, Refresh);
        this.Listen(GameEventManagerSpin.EventTypes.SpinClosed, Refresh);
        Tweens.Every(this, IconTurnIntervalSeconds, SpinAnimate).UntilHidden();
    }

    protected override void OnTapped()
    {
        if (SpinController.HasSpinsLeft)
        {
            SpinController.Instance?.ButtonTurn.RequestForThisVisit();
            return;
        }

        // With no spins left a tap doesn't open the wheel; it shows the time until the next day.
        ShowBubble(Texts.Get("Spin_ComeBackFormat", CalculateTimeText()));
        SpinAnimate();
    }

    void SpinAnimate()
    {
        // Completing the old turn puts the icon at its end angle first. As -1080 degrees is three
        // whole turns, the icon stays upright however often it is started.
        spinTween?.Kill(complete: true);
        spinTween = spinImage.TurnBy(new Vector3(0, 0, IconTurnDegrees), IconTurnSeconds);
    }
}
