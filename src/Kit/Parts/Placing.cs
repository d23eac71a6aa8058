namespace UiKit;

/// <summary>
/// Positions components from the parent's upper left corner, y down. Calls can be chained:
/// <c>Kit.Button(page, "DEAL").At(24, 1552, 506, 132)</c>
/// </summary>
public static class Placing
{
    /// <summary>Positions the upper left corner and takes the object out of its parent's layout.</summary>
    public static T At<T>(this T part, float x, float y) where T : IPlaced
    {
        var at = part.Object;
        var size = at.Transform.Size;
        if (at.Get<ContentFitter>() is not null)
            at.Transform.Pivot = new Vector2(0, 1);

        at.Transform.PlaceAt(x, y, size.X, size.Y);
        IgnoreLayout(at);
        return part;
    }

    public static T At<T>(this T part, float x, float y, float width, float height) where T : IPlaced
    {
        part.Object.Transform.PlaceAt(x, y, width, height);
        IgnoreLayout(part.Object);
        return part;
    }

    /// <summary>Positions the centre.</summary>
    public static T CentredAt<T>(this T part, float x, float y) where T : IPlaced
    {
        var at = part.Object.Transform;
        var size = at.Size;
        at.Pivot = new Vector2(0.5f);
        at.SetAnchor(0, 1);
        at.SizeDelta = size;
        at.AnchoredPosition = new Vector2(x, -y);
        IgnoreLayout(part.Object);
        return part;
    }

    /// <summary>Anchors the text at the point according to its alignment, with capitals centred vertically.</summary>
    public static Label At(this Label label, float x, float y) => label.At(x, y, 0);

    /// <param name="width">A longer text shrinks or wraps.</param>
    public static Label At(this Label label, float x, float y, float width)
    {
        var at = label.Object.Transform;
        at.Pivot = new Vector2((int)label.Align / 2f, 0.5f);
        at.SetAnchor(0, 1);
        at.SizeDelta = new Vector2(width, 0);
        at.AnchoredPosition = new Vector2(x, -y);
        IgnoreLayout(label);
        return label;
    }

    /// <summary>Call before <c>At</c>, which depends on the alignment.</summary>
    public static Label Aligned(this Label label, TextAlign align)
    {
        label.Align = align;
        return label;
    }

    static void IgnoreLayout(SceneObject at)
    {
        if (at.Parent?.Get<Layout>() is null)
            return;

        (at.Get<LayoutElement>() ?? at.Add<LayoutElement>()).IgnoresLayout = true;
    }
}
