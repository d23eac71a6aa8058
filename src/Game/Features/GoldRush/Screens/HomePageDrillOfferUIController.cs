/*
 * Shows the offer's countdown, progress and alert on a home page button, and opens its popup when
 * tapped. Refresh sets all of it from the controller, or hides the button when the main entry may
 * not show. The running pulse also serves as the record of whether the alert is on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush on the home page: the time left, and how far the last cart is filled.</summary>
public sealed class HomePageDrillOfferUIController : HomeEventButton
{
    const float BarWidth = 112;
    const float PulseScale = 1.08f;
    const float PulseSeconds = 0.42f;

    ProgressBar bar = null!;
    Tween? pulse;

    public override void Refresh()
    {
        if (DrillOfferController.Instance is not { CanShowMainEntry: true } offer)
        {
            ShowHidden();
            return;
        }

        ShowTimeLeft(offer.GetRemainingTime());
        // Progress 15 of 60 gives 0.25. The lower limit of 1 prevents a division by zero when the
        // track requires no levels.
        bar.Share = (float)offer.Progress / Math.Max(1, offer.Track.TotalLevelRequirement);
        ShowAlert(offer.HasPendingMilestoneNotification);
    }

    protected override void BuildLook()
    {
        AddButton(new Sign(static (length, _) => new PickaxeArt(length)), GoldRushColors.Earth);
        bar = Kit.BackdropBar(Button.HeroObject, BarWidth, Palette.Gold, height: 24).CentredAt(Object.Transform.Width / 2 - 8, 96);
    }

    protected override void OnTapped() => DrillOfferController.Instance?.Turns.QueueMainPopupFromButton(DrillOfferOpenSource.HomePage);

    /// <summary>A full cart waits to be seen.</summary>
    void ShowAlert(bool isOn)
    {
        // Leaves a running pulse alone, so repeated refreshes don't restart it. A missing or
        // finished pulse counts as off.
        if (isOn == (pulse is { IsAlive: true }))
            return;

        Button.Alert.Text = isOn ? "!" : "";
        pulse?.Kill();
        // A killed pulse can stop between 1 and 1.08, so the size is reset before the next one
        // starts.
        Button.Alert.Object.Transform.Scale = Vector3.One;
        pulse = isOn ? Button.Alert.ScaleTo(PulseScale, PulseSeconds).With(Ease.InOutSine).Forever(toAndFro: true).Unscaled().UntilHidden() : null;
    }
}
