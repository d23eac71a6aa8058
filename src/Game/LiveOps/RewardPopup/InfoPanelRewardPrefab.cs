/*
 * Builds a tooltip cell of fixed size once, in BuildLook, and fills it in Setup, which needs the
 * picture, label and pack badge to exist already.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One cell of a reward tooltip: an icon with its amount or pack badge.</summary>
public sealed class InfoPanelRewardPrefab : Component
{
    public const float Width = 136;
    public const float Height = 150;

    const float IconSize = 112;
    const float TextY = 130;

    Picture image = null!;
    Label amount = null!;
    CollectionPackInfoUI packInfo = null!;

    public void Setup(Sign? sprite, Phrase text, ItemName gameItemType)
    {
        // The art is set before the rent label, which takes its size from it. A null sprite clears
        // the art, and the rent label then stays hidden.
        image.Art = sprite?.At(IconSize, SKColors.White);
        RentRewardVisual.Apply(image, gameItemType == ItemName.rent);
        amount.Text = text;
        // The badge holds this same label, so the text is written first.
        packInfo.SyncAmountText(gameItemType);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        image = Kit.Picture(this, new IconArt(Icon.Gift, IconSize)).CentredAt(Width / 2, IconSize / 2);
        image.KeepsAspect = true;
        amount = Kit.Number(this, size: 40, on: Palette.DeepVelvet).At(Width / 2, TextY, Width);
        packInfo = Object.AddChild("Pack").CentredAt(Width / 2, TextY).Add<CollectionPackInfoUI>(info => info.EconomyAmountText = amount);
    }
}
