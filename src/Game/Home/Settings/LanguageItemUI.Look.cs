/*
 * Builds a language row: a plate, a centred name, a tick at the top right corner and a button over
 * the whole row. Setup fills these parts afterwards.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class LanguageItemUI
{
    public const float Width = 248;
    public const float Height = 70;

    Picture plate;
    Label languageNameText;
    SceneObject selectedCheckmark;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        plate = Kit.Picture(Object, new RowArt(Width, Height));
        // The text box is 212 wide, 18 in from each side.
        languageNameText = Kit.Name(Object, size: 38).Aligned(TextAlign.Centre).At(Width / 2, Height / 2, Width - 36);
        selectedCheckmark = Kit.Picture(Object, new DoneArt(38)).CentredAt(Width - 14, 12).Object;
        Object.Add<TouchArea>();
        Object.Add<Button>().Clicked = OnClickItem;
    }
}
