namespace Cabinet;

/// <summary>Popups, pages and what things are arranged with on them.</summary>
partial class Kit
{
    /// <summary>
    /// A popup for whatever is added to its <see cref="PopupSheet.Content"/>:
    /// <c>popup = Kit.Popup(this, "SKY RACE", Palette.Blue);</c>
    /// </summary>
    /// <param name="height">0 = as high as its content needs.</param>
    public static PopupSheet Popup(SceneObject parent, string title, SKColor? color = null, float width = 920, float height = 0, bool closes = true)
    {
        var popup = New<PopupSheet>(parent, "Popup", width, height, popup => (popup.Width, popup.Height, popup.HasCloseButton) = (width, height, closes));
        popup.Ribbon.RibbonColor = color ?? Palette.Red;
        popup.Title.Text = title;
        popup.Ribbon.Object.SetActive(title != "");
        return popup;
    }

    public static TitleRibbon Ribbon(SceneObject parent, string title, SKColor? color = null, float width = 640, float height = 128)
    {
        var ribbon = New<TitleRibbon>(parent, "Ribbon", width, height, ribbon => ribbon.RibbonColor = color ?? Palette.Red);
        ribbon.Title.Text = title;
        return ribbon;
    }

    /// <summary>Things side by side, in its middle.</summary>
    public static SceneObject Row(SceneObject parent, float spacing = 24) => Line<HorizontalLayout>(parent, "Row", spacing);

    /// <summary>Things one below the other.</summary>
    public static SceneObject Column(SceneObject parent, float spacing = 24) => Line<VerticalLayout>(parent, "Column", spacing);

    static SceneObject Line<T>(SceneObject parent, string name, float spacing) where T : LineLayout, new()
    {
        var at = parent.AddChild(name);
        at.Add<T>(layout => (layout.Align, layout.Spacing, layout.Widths, layout.Heights) = (Align.Middle, spacing, Sizing.Preferred, Sizing.Preferred));
        at.Add<ContentFitter>(fitter => (fitter.Width, fitter.Height) = (true, true));
        return at;
    }
}
