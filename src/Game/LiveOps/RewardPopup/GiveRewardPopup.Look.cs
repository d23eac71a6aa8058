/*
 * Builds the reward popup's layers and holds its two ways of presenting rewards. DrawRewards hides
 * the prompt, hands the rewards to rewardChest, and then calls DropChest or ShowInPlace, or
 * neither when it claims at once.
 */
using Quenmarsh.Vellacor.Endless;

namespace GiftBox.Common;

partial class GiveRewardPopup
{
    static readonly Vector2 chestTarget = new(0, -220);

    /// <summary>
    /// Index 0 is the middle, where hearts and gold also appear. The lookup clamps, so an eighth
    /// item shares the last point.
    /// </summary>
    static readonly Vector2[] popPoints =
        [new(540, 980), new(300, 980), new(780, 980), new(420, 1210), new(660, 1210), new(420, 750), new(660, 750)];

    RewardChestWithAnimation rewardChest;
    TitleRibbon congratulation;
    Label tapToClaimText;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.RewardPopup));
        popUpCanvasGroup = Kit.Fade(this);
        var dimming = Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object;
        dimming.Transform.Fill();
        dimming.Add<Button>().Clicked = OnTapped;

        var content = Object.AddChild("Content");
        content.Transform.Fill();
        // The content lies over the dimming, whose button takes the claim tap, so it must let
        // touches through.
        content.Add<Group>().CatchesTouches = false;
        Kit.PrizeGlow(content.AddChild("Light"));
        Kit.Confetti(content, seconds: 2);
        congratulation = Kit.Ribbon(content, Texts.Get("LiveOps_Congratulations"), Palette.Orange, width: 820).CentredAt(Screen.Width / 2, 300);
        congratulation.Title.Case = LetterCase.Upper;
        rewardChest = content.AddChild("Chest").Add<RewardChestWithAnimation>();
        tapToClaimText = Kit.Heading(content, Texts.Get("LiveOps_TapToClaim"), 64, Palette.Purple).At(Screen.Width / 2, 1640);
    }

    /// <summary>
    /// False is the state at the draw: no prompt yet, and the ribbon unrolls. True follows once a
    /// tap can claim.
    /// </summary>
    void ShowPrompts(bool isShown)
    {
        tapToClaimText.Object.SetActive(isShown);
        if (isShown)
            tapToClaimText.Breathe(1.06f);
        else
            congratulation.Unroll();
    }

    void DropChest(ChestTier tier)
    {
        rewardChest.Chest.Tier = tier;
        rewardChest.ShowChest();
        // Placed a full screen height away first, since the slide starts from the current
        // position.
        rewardChest.Object.Transform.AnchoredPosition = new Vector2(0, Screen.Height);
        rewardChest.SlideTo(chestTarget, ChestDropSeconds).UntilHidden();
        rewardChest.PlayAnim();
    }

    void ShowInPlace(bool animateScale)
    {
        rewardChest.HideChest();
        rewardChest.Object.Transform.AnchoredPosition = Vector2.Zero;
        rewardChest.StartShowingRewardsInPlace(animateScale);
    }
}
