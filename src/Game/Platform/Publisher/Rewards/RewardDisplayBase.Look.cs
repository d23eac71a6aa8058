/*
 * Builds the picture and the number label that Show later fills, with a gift as the icon until
 * then.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

partial class RewardDisplayBase
{
    const float IconLength = 120;

    Label amountText;

    public Picture IconImage { get; private set; }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(IconLength, 160);
        IconImage = Kit.Picture(this, new IconArt(Icon.Gift, IconLength)).At(0, 0);
        amountText = Kit.Number(this).At(IconLength / 2, 140);
    }
}
