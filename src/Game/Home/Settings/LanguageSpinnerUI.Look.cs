/*
 * Builds the picker's button and its drop-down list, which starts hidden. ShowList is the one
 * place that shows or hides the list, so the arrow and the list stay in step. The rows themselves
 * are added later by PopulateList, which puts them in the grid made here.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class LanguageSpinnerUI
{
    public const float Width = 812;
    public const float Height = 114;

    /// <summary>Room for twelve languages. The list ends with the rows that it covers.</summary>
    const float ListHeight = 354;

    const float ListMargin = 20;
    const int Columns = 3;

    SceneObject popupModal;
    Picture arrow;
    SceneObject list;

    public CandyButton SpinnerButton { get; private set; }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        var globe = new Sign(static (length, _) => new SettingsSignArt(SettingsSign.Globe, length));
        SpinnerButton = Kit.Button(Object, globe, "", Palette.Blue, Width, Height, 54);
        SpinnerButton.SignLength = 88;
        SpinnerButton.Clicked = TogglePopup;
        arrow = Kit.Picture(SpinnerButton, GlyphArt.OnButton(Glyph.Next, 52, Palette.Blue) with { Depth = 0 }).CentredAt(Width - 66, 54);

        // The list is a sibling, so that it can cover the buttons below. The picker must be the first row of its column.
        popupModal = Picture.Add(Object.Parent!, new ListArt(), "Languages").At(0, Height + 10, Width, ListHeight).Object;
        // It has no Clicked handler, so a tap on the sheet between the rows does nothing.
        popupModal.Add<Button>();
        list = popupModal.AddChild("Grid").At(ListMargin, ListMargin, Width - 2 * ListMargin, ListHeight - 2 * ListMargin);
        // Three cells of 248 with two gaps of 14 make 772, just the inner width of 812 - 2 * 20.
        // Four rows of 70 with three gaps of 10 make 310, which fits the inner height of 314.
        list.Add<GridLayout>(static grid =>
            (grid.Columns, grid.CellSize, grid.Spacing) = (Columns, new(LanguageItemUI.Width, LanguageItemUI.Height), new(14, 10)));
        // Comes last because it needs both the arrow and the list.
        ShowList(false);
    }

    void ShowList(bool isShown)
    {
        arrow.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (isShown ? 1 : -1) * MathF.PI / 2);
        popupModal.SetActive(isShown);
        if (!isShown)
            return;

        // Later siblings are drawn on top, so the list covers the rows that follow the picker.
        popupModal.SetAsLastSibling();
        popupModal.Rise();
    }

    sealed record ListArt : Art
    {
        public override SKSize Size => new(Width, ListHeight);

        /// <summary>
        /// The outline and the shadow reach past Size, so the bounds leave room for them, with more
        /// below.
        /// </summary>
        public override SKRect Bounds => Grown(36, below: 10);

        public override void Paint(SKCanvas canvas)
        {
            var plate = Shape.Box(0, 0, Width, ListHeight, 44);
            canvas.Shadow(plate, 10, 12, 0.45f);
            canvas.Fill(plate, Palette.LightCream);
            canvas.Outline(plate, 7, Palette.Blue.Dark(0.15f));
        }
    }
}
