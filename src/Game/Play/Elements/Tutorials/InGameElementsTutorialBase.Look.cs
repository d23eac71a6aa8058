/*
 * Builds the tutorial popup: a celebrating title with the element's icon, the demonstration board,
 * the description and the closing button. BuildLook fills demo and closeButton, which the
 * sequences started in WhenActive use, so it must run before them. Subclasses shape the result
 * through Introduced, TitleLocalizationKey and ShowsMerge, while the layout stays the same for all
 * of them.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class InGameElementsTutorialBase
{
    const float ContentWidth = 812;
    const float PlateHeight = 176;
    const float ButtonHeight = 128;
    const float IconLength = 290;

    ElementDemo demo;
    CandyButton closeButton;

    protected override void BuildLook()
    {
        var title = Texts.Get(TitleLocalizationKey);
        var popup = AddPopup(title, Palette.Teal, closes: false);
        popup.Celebrate(Palette.Teal);
        var icon = Kit.Picture(popup.Prize, new ElementIconArt(Introduced, IconLength));
        Kit.Badge(icon, Texts.Get("InGameElement_New"), Palette.Green, height: 72).CentredAt(IconLength, 30).Object.Transform.Angles = new Vector3(0, 0, -12);
        var content = popup.Content;
        demo = content.AddChild("Demonstration").Add<ElementDemo>(board => board.HasMergeButton = ShowsMerge);

        // The name is highlighted in yellow, which needs a dark ground.
        var plate = Kit.Picture(content, new PlateArt(ContentWidth, PlateHeight));
        var description = Kit.Sentence(plate.Object, Texts.Get(DescriptionLocalizationKey, title), color: SKColors.White);
        // Insets the sentence by 32 at each side and 8 above and below, so it gets 748 by 160 of
        // the 812 by 176 plate.
        description.Object.At(32, 8, ContentWidth - 64, PlateHeight - 16);

        var buttonRow = content.AddChild("Button");
        buttonRow.Transform.Size = new Vector2(ContentWidth, ButtonHeight);
        closeButton = Kit.Button(buttonRow, Texts.Get("InGameElement_GotIt"), height: ButtonHeight);
        closeButton.Clicked += OnClickCloseButton;
    }

    sealed record PlateArt(float Width, float Height) : Art
    {
        public override SKSize Size => new(Width, Height);

        public override void Paint(SKCanvas canvas) =>
            canvas.Fill(Shape.Box(0, 0, Width, Height, 36), Brush.Down(SKColor.Parse("#5D4383"), SKColor.Parse("#43305F")));
    }
}
