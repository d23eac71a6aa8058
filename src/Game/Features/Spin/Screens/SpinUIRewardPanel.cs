/*
 * Shows a drawn prize and lets the player claim or double it. SpinController calls Show through
 * SpinUI.ClaimReward when the wheel has stopped, and again after doubling. The panel grants
 * nothing itself: its claim button calls SpinUI, which has the controller pay the pending prize
 * and then hides the panel.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the drawn prize over the wheel, with the claim and the offer to double it.</summary>
public sealed class SpinUIRewardPanel : Component
{
    /// <summary>
    /// Equal to SpinUI.HubY, so the prize comes to rest over the wheel's hub. Change both together.
    /// </summary>
    const float PrizeY = 838;
    const float PulseScale = 1.05f;
    const float PulseSeconds = 0.5f;

    SceneObject prizeParent = null!;
    CandyButton claimButton = null!;
    SpinItemBase? spawnedSpinItem;

    public Spin2xMultiplierButton DoubleButton { get; private set; } = null!;

    /// <summary>Lifts a copy of the prize from its place on the wheel. A second call replaces it with the doubled one.</summary>
    public void Show(SpinItemInject prize, IPlaced from)
    {
        Object.SetActive(true);
        AudioEnum.EarnReward.Raise();
        // Claiming only hides the panel, so the last copy lives until here. Left in place, it
        // would sit under the new one.
        spawnedSpinItem?.Object.Destroy();
        spawnedSpinItem = SpinItemBase.Add(prizeParent, prize);
        // Must come before RewardGivingState, whose slide to the centre starts from wherever the
        // item is.
        spawnedSpinItem.Object.Transform.Position = new Vector3(from.MiddleOnScreen(), 0);
        spawnedSpinItem.RewardGivingState();
    }

    protected override void BuildLook()
    {
        Kit.Fade(Object);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        prizeParent = Object.AddChild("Prize").CentredAt(Screen.Width / 2, PrizeY);
        Kit.PrizeGlow(prizeParent, Fairground.Candy);
        Kit.Confetti(Object, seconds: 1.5f);
        Kit.Ribbon(Object, Texts.Get("Spin_YouWon"), Palette.Pink).CentredAt(Screen.Width / 2, 420);

        var buttons = Kit.Row(Object).CentredAt(Screen.Width / 2, 1380);
        var doubleButton = Kit.Button(buttons, Sign.Video, Texts.Get("Spin_Double"), Palette.Blue, 420, 142, 62).Object;
        DoubleButton = doubleButton.Add<Spin2xMultiplierButton>(button => button.OnGivingReward2 = ClaimIndication);
        claimButton = Kit.Button(buttons, Texts.Get("Spin_Claim"), width: 420, height: 142, textSize: 72);
        claimButton.Clicked = static () => SpinUI.Instance?.OnClickCloseButtonFromRewardedPanel();
    }

    /// <summary>
    /// Undoes the scale left by a pulse that was cut off when the panel was hidden, and offers the
    /// double again for the new prize.
    /// </summary>
    protected override void WhenActive()
    {
        claimButton.Object.Transform.Scale = Vector3.One;
        DoubleButton.Object.SetActive(true);
    }

    void ClaimIndication() => claimButton.ScaleTo(PulseScale, PulseSeconds).Forever(toAndFro: true).UntilHidden();
}
