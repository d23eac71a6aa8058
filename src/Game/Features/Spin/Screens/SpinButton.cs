/*
 * Sells a spin for a rewarded ad, within the charges that Cap counts. The base class runs the ad
 * and calls back here; a completed ad asks SpinController for a spin, and only a spin that starts
 * uses up a charge.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Spins the wheel for a rewarded ad.</summary>
public sealed class SpinButton : RewardedAdButtonBase
{
    CandyButton button = null!;
    Label buttonText = null!;
    Label buttonDescriptionText = null!;

    /// <summary>Called when the wheel starts to turn.</summary>
    public Action? OnGivingReward { get; set; }

    public override string RewardedPlacementName => "Spin";

    protected override AdsRewardType RequestRewardType => AdsRewardType.SPIN;

    protected override RVCapControllerBase? Cap => RVCapContollerForSpin.Instance;

    protected override void BuildLook()
    {
        if (Object.Get<CandyButton>() is not { } found)
            return;

        button = found;
        Kit.AdBadge(button.Face, 80).CentredAt(94, 82);
        buttonText = Kit.Title(button.Face, size: 76, on: Palette.Green).At(390, 62, 470);
        buttonDescriptionText = Kit.Title(button.Face, size: 36, on: Palette.Green).At(390, 123, 470);
    }

    protected override void WhenActive()
    {
        // A cap that is no longer full means a charge has been spent, hence the "again" text. A
        // full cap or none gives the plain one.
        buttonText.Text = Texts.Get(Cap?.IsFull() == false ? "Spin_SpinAgain" : "Spin_SpinWheel");
        base.WhenActive();
        this.Pop(from: 0.8f);
    }

    protected override void HandleInteractionOfButton()
    {
        // The base call comes first because the styles below depend on the button's Interactable.
        base.HandleInteractionOfButton();
        buttonDescriptionText.Text = Texts.Get("Spin_AvailableFormat", Cap?.GetCurrentCharges(), Cap?.GetMaxCharges());
        buttonText.Style = button.Interactable ? ButtonArt.Text(76, Palette.Green) : ButtonArt.DisabledText(76);
        buttonDescriptionText.Style = button.Interactable ? ButtonArt.Text(36, Palette.Green) : ButtonArt.DisabledText(36);
    }

    protected override void OnRewardedButtonClicked()
    {
        // A tap is dropped while the table is changing, but passes if there is no game state
        // manager.
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true)
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        // A missing controller or a refused spin skips the whole block: no charge is claimed, the
        // callback doesn't run and the total isn't raised.
        if (SpinController.Instance?.Spin(isFree: false) == true)
        {
            Cap?.ClaimReward();
            OnGivingReward?.Invoke();
            GlobalVariables.GameData.Player.SpinTotalCount++;
        }

        // Runs whether or not the wheel turned, so the base class can finish the ad either way.
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }
}
