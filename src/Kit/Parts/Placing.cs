namespace UiKit;

/// <summary>
/// Places parts as drawings count: from the upper left corner of the parent, y down. Each gives the part back, so a line
/// can go on: <c>Kit.Button(page, "DEAL").At(24, 1552, 506, 132)</c>
/// </summary>
public static class Placing
{
    /// <summary>By its upper left corner. In a row or column it no longer stands in line.</summary>
    public static T At<T>(this T part, float x, float y) where T : IPlaced
    {
        var at = part.Object;
        var size = at.Transform.Size;
        if (at.Get<ContentFitter>() is not null)
            at.Transform.Pivot = new Vector2(0, 1);

        at.Transform.PlaceAt(x, y, size.X, size.Y);
        LeaveLine(at);
        return part;
    }

    public static T At<T>(this T part, float x, float y, float width, float height) where T : IPlaced
    {
        part.Object.Transform.PlaceAt(x, y, width, height);
        LeaveLine(part.Object);
        return part;
    }

    /// <summary>By its middle.</summary>
    public static T CentredAt<T>(this T part, float x, float y) where T : IPlaced
    {
        var at = part.Object.Transform;
        var size = at.Size;
        at.Pivot = new Vector2(0.5f);
        at.SetAnchor(0, 1);
        at.SizeDelta = size;
        at.AnchoredPosition = new Vector2(x, -y);
        LeaveLine(part.Object);
        return part;
    }

    /// <summary>Begins at the point, ends there or stands round it, as the text is aligned; its capitals are centred on that height.</summary>
    public static Label At(this Label label, float x, float y) => label.At(x, y, 0);

    /// <param name="width">A longer text shrinks, or goes on in the next line.</param>
    public static Label At(this Label label, float x, float y, float width)
    {
        var at = label.Object.Transform;
        at.Pivot = new Vector2((int)label.Align / 2f, 0.5f);
        at.SetAnchor(0, 1);
        at.SizeDelta = new Vector2(width, 0);
        at.AnchoredPosition = new Vector2(x, -y);
        LeaveLine(label);
        return label;
    }

    /// <summary>Aligned before it is placed.</summary>
    public static Label Aligned(this Label label, TextAlign align)
    {
        label.Align = align;
        return label;
    }

    static void LeaveLine(SceneObject at)
    {
        if (at.Parent?.Get<Layout>() is null)
            return;

        (at.Get<LayoutElement>() ?? at.Add<LayoutElement>()).IgnoresLayout = true;
    }
}
