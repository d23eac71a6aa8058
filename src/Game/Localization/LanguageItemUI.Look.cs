/*
 * Lays out a 756 by 84 row whose clicks run OnClickItem, with a name label that ends at 652, short
 * of the check mark centred at 704 on the right.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class LanguageItemUI
{
    const float Width = 756;
    const float Height = 84;

    Picture plate;
    Label languageNameText;
    SceneObject selectedCheckmark;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        plate = Kit.Picture(Object, new RowArt(Width, Height));
        languageNameText = Kit.Name(Object, size: 42).At(36, Height / 2, Width - 140);
        selectedCheckmark = Kit.Picture(Object, new DoneArt(52)).CentredAt(Width - 52, Height / 2).Object;
        Object.Add<TouchArea>();
        Object.Add<Button>().Clicked = OnClickItem;
    }
}
