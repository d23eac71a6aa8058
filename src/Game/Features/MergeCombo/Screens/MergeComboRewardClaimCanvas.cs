using Scripts.Utility;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Without the race: the reward of a full milestone. A tap pays it.</summary>
public sealed class MergeComboRewardClaimCanvas : QueuedPanel, IBackPressed
{
    const float ClaimDelaySeconds = 1.25f;
    const float RewardLength = 330;
    const int FlyingCoins = 8;

    CurvedTypewriterText congratulations = null!;
    Picture reward = null!;
    Label amount = null!;
    Label prompt = null!;
    bool canClaim;

    public static MergeComboRewardClaimCanvas? Instance => The<MergeComboRewardClaimCanvas>();

    public override bool IsFullScreen => true;

    /// <summary>Ignored while the page opens. If the reward can't be paid now, the page closes and comes back.</summary>
    public void OnClaimClicked()
    {
        if (!canClaim)
            return;

        var isGold = MergeComboRewardController.GetCurrentReward().ToReward().Item == ItemName.money;
        ChangeActivation(false);
        if (MergeComboRewardController.Instance!.TryClaimMilestone() && isGold)
            MoneyVirtualController.Instance?.SpawnMoneyVirtualOnHomepage(Screen.Size / 2, FlyingCoins);
    }

    public bool BackPressed()
    {
        OnClaimClicked();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, ComboColors.Night);
        var sky = Kit.Picture(Object, new StormArt(540, 860, 1500)).At(0, 0);
        sky.CatchesTouches = true;
        sky.Object.Add<Button>().Clicked = OnClaimClicked;
        var title = Object.AddChild("Congratulations").At(90, 300, 900, 180).Add<Label>(static label => (label.Style, label.Wraps) = (ButtonArt.Text(104, Palette.Orange), false));
        congratulations = title.Object.Add<CurvedTypewriterText>();
        Kit.Picture(Object, new ThunderCloudArt(420)).CentredAt(540, 1420).Breathe(1.04f);
        Kit.Rays(Object, SKColors.White, 560, 0.4f).CentredAt(540, 860);
        reward = Kit.Picture(Object, new BoltArt(RewardLength)).CentredAt(540, 860);
        amount = Kit.Number(Object, size: 150, on: ComboColors.Night).At(540, 1080, 900);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToClaim"), 56, ComboColors.Storm).At(540, 1720, 900);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        var current = MergeComboRewardController.GetCurrentReward().ToReward();
        reward.Art = current.Icon.At(RewardLength, SKColors.White);
        reward.Pop().UntilHidden();
        amount.Text = current.AmountText;
        congratulations.ShowText(Texts.Get("LiveOps_Congratulations"));
        AudioEnum.EarnReward.Raise();
        (canClaim, prompt.Object.Transform.Scale) = (false, Vector3.Zero);
        Tweens.Later(this, ClaimDelaySeconds, () =>
        {
            canClaim = true;
            prompt.Pop().UntilHidden();
        }).UntilHidden();
    }
}
