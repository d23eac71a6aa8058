using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One reward of a chest: its icon on a glow, with the amount below.</summary>
public sealed partial class RewardChestItem : Component
{
    public bool InUse { get; private set; }

    public ItemName ItemName { get; private set; }

    public int RewardAmount { get; private set; }

    public Sign? Sprite { get; private set; }

    public string RewardAmountText => amountText.Text;

    /// <summary>Hides the slot at the centre of its parent, ready to grow out of it.</summary>
    public void Reset()
    {
        InUse = false;
        Tweens.KillOf(this);
        Object.SetActive(false);
        Object.Transform.Scale = Vector3.Zero;
        Object.Transform.AnchoredPosition = Vector2.Zero;
    }

    public void SetReward(Sign? sprite, ItemName itemName, int rewardAmount, string rewardText, bool isRibbonActive)
    {
        (Sprite, ItemName, RewardAmount, InUse) = (sprite, itemName, rewardAmount, true);
        image.Art = sprite?.At(IconSize, SKColors.White);
        RentRewardVisual.Apply(image, itemName == ItemName.rent);
        amountText.Text = rewardText;
        ribbon.Object.SetActive(isRibbonActive);
        packInfo.SyncAmountText(itemName);
    }
}
