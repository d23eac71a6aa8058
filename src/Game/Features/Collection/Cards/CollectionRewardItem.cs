using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>One reward: its icon over its amount. A pack shows its number of cards, or "NEW" if it guarantees a missing one.</summary>
public sealed class CollectionRewardItem : Component
{
    const float SmallestTextSize = 30;

    /// <summary>Above this size the pack's card count grows with the icon.</summary>
    const float PackInfoSide = 160;

    Picture icon = null!;
    Label amountText = null!;
    CollectionPackInfoUI packInfo = null!;

    public ItemName ItemName { get; private set; }

    /// <summary>The width and height; set it before the component is built.</summary>
    float Side { get; set; } = 120;

    public static CollectionRewardItem Add(SceneObject parent, float side) =>
        parent.AddChild("Reward").Add<CollectionRewardItem>(item => item.Side = side);

    /// <summary>Moves the amount from below the icon to its right, for a reward on a pill.</summary>
    public CollectionRewardItem Inline(float amountWidth)
    {
        icon.CentredAt(Side / 2, Side / 2);
        amountText.At(Side + amountWidth / 2, Side / 2, amountWidth);
        amountText.Style = amountText.Style with { Size = Side / 2 };
        packInfo.CentredAt(Side + amountWidth / 2, Side / 2);
        return this;
    }

    public void Setup(CollectionReward reward)
    {
        var shown = new ItemReward(reward.itemName, reward.GetAmount());
        ItemName = reward.itemName;
        icon.Art = shown.Icon.At(0.8f * Side, SKColors.White);
        icon.Object.Transform.Size = new Vector2(icon.Art.Size.Width, icon.Art.Size.Height);
        RentRewardVisual.Apply(icon, ItemName == ItemName.rent);
        amountText.Text = shown.AmountText;
        packInfo.SyncAmountText(ItemName);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Side);
        icon = Kit.Picture(this, new StarArt(Side)).CentredAt(Side / 2, 0.42f * Side);
        amountText = Kit.Number(this, size: MathF.Max(SmallestTextSize, 0.28f * Side), on: Palette.Ink).At(Side / 2, 0.87f * Side, 1.2f * Side);
        packInfo = Object.AddChild("Pack").CentredAt(Side / 2, 0.85f * Side).Add<CollectionPackInfoUI>();
        packInfo.EconomyAmountText = amountText;
        packInfo.SetScale(MathF.Max(1, Side / PackInfoSide));
    }
}
