/*
 * Builds the glow, picture, ribbon, amount and pack badge of a chest slot, which SetReward later
 * fills and so needs in place.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RewardChestItem
{
    const float IconSize = 170;
    const float Side = 200;

    Picture image;
    Picture ribbon;
    Label amountText;
    CollectionPackInfoUI packInfo;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Side);
        Kit.Glow(this, 135, Palette.Glow.Fade(0.7f), 0.25f);
        image = Kit.Picture(this, new IconArt(Icon.Gift, IconSize));
        image.KeepsAspect = true;
        ribbon = Kit.Chip(this, Palette.Red, Side, 64).CentredAt(Side / 2, Side);
        // At 224 the label is wider than the slot, yet narrower than the chest's column step of
        // 236, so neighbouring amounts stay apart.
        amountText = Kit.Number(this, size: 56, on: Palette.Ink).At(Side / 2, Side, Side + 24);
        packInfo = Object.AddChild("Pack").CentredAt(Side / 2, Side).Add<CollectionPackInfoUI>(info => info.EconomyAmountText = amountText);
    }
}
