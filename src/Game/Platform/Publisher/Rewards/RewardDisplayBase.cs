/*
 * Setup splits a reward into icon and amount and passes both to Show, which needs BuildLook to
 * have run.
 */
using System.Globalization;
using SkiaSharp;

namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Shows one reward's icon and amount.</summary>
public partial class RewardDisplayBase : Component
{
    public virtual void Setup(Reward reward) => Show(reward.GetIcon(), reward.amount);

    public void Show(Sign? icon, int amount)
    {
        // A null icon clears the art, so the former picture doesn't stay.
        IconImage.Art = icon?.At(IconLength, SKColors.White);
        amountText.Text = amount.ToString(CultureInfo.InvariantCulture);
    }
}
