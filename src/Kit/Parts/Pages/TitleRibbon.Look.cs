/*
 * Creates the title and fits both the ribbon's art and its text to the object's height.
 */
namespace UiKit;

partial class TitleRibbon
{
    const float Margin = 40;

    public Label Title { get; private set; }

    protected override void BuildLook()
    {
        CatchesTouches = false;
        Title = Kit.Title(Object);
        Title.Margins = new Vector4(Margin, 0, Margin, 0);
        Refresh();
    }

    void Refresh()
    {
        // RibbonColor may be set before BuildLook has run; BuildLook then calls Refresh itself.
        if (Title is null)
            return;

        var size = Object.Transform.Size;
        art = new RibbonArt(size.X, art.Color, size.Y);
        var textSize = 0.61f * size.Y;
        Title.Style = art.Title(textSize);
        // A long title can shrink to half its normal size.
        Title.SmallestSize = textSize / 2;
        Title.Object.Transform.AnchoredPosition = new Vector2(0, size.Y / 2 - art.TextCentre);
        Redraw();
    }
}
