/*
 * Supplies the sizes and building blocks that keep the developer pages in one full-width column.
 * Buttons take a third of a row unless told otherwise, and ButtonGrid arranges them in cells of
 * that size. Grids, paragraphs and stacks start with height 0 and leave their real height to a
 * ContentFitter.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The plain parts that the developer screens are built from.</summary>
static class DeveloperKit
{
    public const float RowWidth = 1020;
    public const float Spacing = 12;
    public const float ButtonHeight = 84;

    const int Columns = 3;
    /// <summary>
    /// Three buttons and the two gaps between them fill a row: (1020 - 2 * 12) / 3 = 332.
    /// </summary>
    const float ButtonWidth = (RowWidth - (Columns - 1) * Spacing) / Columns;

    public static CandyButton Button(SceneObject parent, string text, Action clicked, float width = ButtonWidth, float height = ButtonHeight)
    {
        var button = Kit.Button(parent, text, Palette.Blue, width, height, textSize: 30);
        button.Clicked = clicked;
        return button;
    }

    public static SceneObject ButtonGrid(SceneObject parent)
    {
        var grid = parent.AddChild("Buttons");
        grid.Transform.Size = new Vector2(RowWidth, 0);
        grid.Add<GridLayout>(static layout =>
            (layout.CellSize, layout.Spacing, layout.Columns) = (new Vector2(ButtonWidth, ButtonHeight), new Vector2(Spacing), Columns));
        grid.Add<ContentFitter>(static fitter => fitter.Height = true);
        return grid;
    }

    /// <summary>
    /// Tag reading is turned off, so markup in a log line or a name is not interpreted.
    /// </summary>
    public static Label Text(SceneObject parent, string text = "", float size = 30)
    {
        var label = Label.Add(parent, text, new TextStyle("text", size, SKColors.White));
        (label.Align, label.ReadsTags) = (TextAlign.Left, false);
        return label;
    }

    /// <summary>A full-width text that is as high as its lines.</summary>
    public static Label Paragraph(SceneObject parent, string text = "")
    {
        var label = Text(parent, text, 28);
        label.Wraps = true;
        label.Object.Transform.Size = new Vector2(RowWidth, 0);
        FitHeight(label.Object);
        return label;
    }

    /// <summary>Makes the object a full-width column that is as high as its rows.</summary>
    public static SceneObject Stack(SceneObject holder)
    {
        holder.Transform.Size = new Vector2(RowWidth, 0);
        holder.Add<VerticalLayout>(static layout => (layout.Spacing, layout.Align) = (Spacing, Align.Top));
        FitHeight(holder);
        return holder;
    }

    /// <summary>
    /// Reuses a fitter that the object already has instead of adding a second one. The width stays
    /// unfitted, which preserves the RowWidth set by the callers.
    /// </summary>
    static void FitHeight(SceneObject at)
    {
        var fitter = at.Get<ContentFitter>() ?? at.Add<ContentFitter>();
        (fitter.Width, fitter.Height) = (false, true);
    }
}
