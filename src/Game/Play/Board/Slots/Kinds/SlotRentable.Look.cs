/*
 * Adds the rent offer, the ring with its timer and the hand to the base look. ChangeState calls
 * ShowState to switch between offer and ring, and SetCloseTimer calls ShowTimer, during the
 * countdown on every frame.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotRentable
{
    /// <summary>From here on the timer is red and ticks.</summary>
    const int WarningSeconds = 10;

    /// <summary>From the middle of the slot to its RENT button, y up.</summary>
    static readonly Vector2 handOffset = new(0, -130);

    WorldPicture ring;
    WorldPicture timer;
    TutorialHand hand;
    int shownSeconds;

    public RentBoosterButton RentBoosterButton { get; private set; }

    protected override void BuildLook()
    {
        base.BuildLook();
        RentBoosterButton = Object.AddChild("Offer").Add<RentBoosterButton>();
        ring = WorldPicture.Add(Object, new SlotRingArt(Palette.Purple), name: "Ring");
        ring.Order = BoardOrder.Slots + 1;
        // As a child of the ring, the timer is shown and hidden with it.
        timer = WorldPicture.Add(ring.Object, new RentTimerArt(0, IsUrgent: false), Camera.Area(0, SlotPlan.Height / 2 - 4), "Timer");
        timer.Order = BoardOrder.OverCoins + 1;
        hand = Object.AddChild("Tutorial hand").Add<TutorialHand>();
        hand.Object.SetActive(false);
        ShowState();
    }

    void ShowState()
    {
        RentBoosterButton.Object.SetActive(!IsRented);
        ring.Object.SetActive(IsRented);
    }

    void ShowTimer()
    {
        var seconds = (int)MathF.Round(closeTimer);
        // The art changes only with the rounded second: 10.4 and 9.6 both show 10.
        if (seconds == shownSeconds)
            return;

        var isUrgent = seconds <= WarningSeconds;
        // Compared before shownSeconds is overwritten. A step from 10 to 9 ticks; a jump from 8 to
        // 5, or a reset upwards, stays silent.
        var isTick = isUrgent && seconds == shownSeconds - 1;
        shownSeconds = seconds;
        timer.Art = new RentTimerArt(seconds, isUrgent);
        ring.Art = new SlotRingArt(isUrgent ? Palette.Red : Palette.Purple);
        if (!isTick)
            return;

        timer.Beat(1.25f);
        Kit.SoundPlayer(Object, "count");
    }
}
