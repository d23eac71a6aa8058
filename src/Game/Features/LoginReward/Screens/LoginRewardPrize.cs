/*
 * Draws a reward large over an open box, for both pages that present a prize. BuildLook lays out
 * the parts once, and Show then sets the box colour, the picture and the amount, so the same prize
 * can be shown again with another entry.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The picked reward, large, above its open box.</summary>
public sealed class LoginRewardPrize : Component
{
    const float IconLength = 340;
    const int PileHeight = 3;
    const float BoxScale = 1.5f;

    static readonly SKColor numberEdge = SKColor.Parse("#6E2A08");
    /// <summary>
    /// Offsets from the prize's middle with y downward. BuildLook negates y, so (-204, -196) lies
    /// to the upper left.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] sparks = [(-204, -196, 34), (214, -220, 38), (0, -328, 30), (250, 16, 22), (-250, 26, 24)];

    Picture box = null!;
    Picture icon = null!;
    Label amount = null!;

    public void Show(LoginRewardEntry entry, SKColor boxColor)
    {
        var reward = entry.Reward;
        box.Art = new GiftBoxArt(boxColor, IsOpen: true);
        icon.Art = reward.Item == ItemName.money ? new CoinPileArt(IconLength, PileHeight) : reward.Icon.At(IconLength, Palette.Cream);
        // A coin pile and an item's icon can differ in size, so the frame follows the new art.
        icon.Object.Transform.Size = icon.PreferredSize;
        // Also called with false, as the same picture may have shown a rent reward before.
        RentRewardVisual.Apply(icon, reward.Item == ItemName.rent);
        // The empty text also clears the number of a reward shown earlier.
        amount.Text = entry.IsPack ? "" : reward.AmountText;
    }

    protected override void BuildLook()
    {
        Kit.Glow(Object, 330, Palette.Glow.Fade(0.95f));
        Kit.Rays(Object, Palette.Glow, 350, 1, 16);
        box = Kit.Picture(Object, new GiftBoxArt(Palette.Pink, IsOpen: true));
        box.Object.Transform.AnchoredPosition = new Vector2(0, -52);
        box.Object.Transform.Scale = new Vector3(BoxScale);
        icon = Kit.Picture(Object, new CoinPileArt(IconLength, PileHeight));
        icon.Object.Transform.AnchoredPosition = new Vector2(0, 96);
        foreach (var (x, y, radius) in sparks)
            Kit.Picture(Object, new SparkArt(radius)).Object.Transform.AnchoredPosition = new Vector2(x, -y);

        amount = Kit.Title(Object, size: 170);
        amount.Style = new TextStyle("display", 170, SKColor.Parse("#FFFBD8")) { LowerColor = SKColor.Parse("#FFB81F"), Outline = numberEdge, OutlineWidth = 14, Depth = 12 };
        amount.Object.Transform.SetAnchor(0.5f, 0.5f);
        amount.Object.Transform.Size = new Vector2(620, 200);
        amount.Object.Transform.AnchoredPosition = new Vector2(0, -146);
    }
}
