namespace UiKit;

/// <summary>Popups, pages and layout helpers.</summary>
partial class Kit
{
    const float ListOverhang = 24;

    /// <summary>
    /// A popup for whatever is added to its <see cref="PopupSheet.Content"/>:
    /// <c>popup = Kit.Popup(this, "SKY RACE", Palette.Blue);</c>
    /// </summary>
    /// <param name="height">0 fits the content.</param>
    public static PopupSheet Popup(SceneObject parent, Phrase title, SKColor? color = null, float width = 920, float height = 0, bool closes = true)
    {
        var popup = New<PopupSheet>(parent, "Popup", width, height, popup => (popup.Width, popup.Height, popup.HasCloseButton) = (width, height, closes));
        popup.Ribbon.RibbonColor = color ?? Palette.Red;
        popup.Title.Text = title;
        popup.Ribbon.Object.SetActive(title != "");
        return popup;
    }

    public static TitleRibbon Ribbon(SceneObject parent, Phrase title, SKColor? color = null, float width = 640, float height = 128)
    {
        var ribbon = New<TitleRibbon>(parent, "Ribbon", width, height, ribbon => ribbon.RibbonColor = color ?? Palette.Red);
        ribbon.Title.Text = title;
        return ribbon;
    }

    /// <summary>A page that covers the whole screen. What is added to its <see cref="FullPage.Content"/> scrolls.</summary>
    public static FullPage Page(SceneObject parent, Phrase title, SKColor? color = null)
    {
        var page = New<FullPage>(parent, "Page", Screen.Width, Screen.Height, null);
        page.Ribbon.RibbonColor = color ?? Palette.Red;
        page.Title.Text = title;
        return page;
    }

    /// <summary>Fades a panel in and out when it is shown and hidden.</summary>
    /// <param name="outSeconds">Use a longer time when another dimmed panel follows, so that the page doesn't flash in between.</param>
    /// <param name="inSeconds">0 shows it at once.</param>
    public static Group Fade(SceneObject panel, float outSeconds = 0.15f, float inSeconds = 0.2f) =>
        panel.Add<Fading>(fading => (fading.InSeconds, fading.OutSeconds) = (inSeconds, outSeconds)).Group;

    /// <summary>Keeps a canvas through the next scene load and fades it out over the new scene.</summary>
    /// <param name="page">An object with a canvas.</param>
    public static void FadeAcrossReload(SceneObject page) => page.Add<ReloadFade>();

    /// <summary>The heading of a section, between two lines.</summary>
    public static Label Section(SceneObject parent, Phrase title)
    {
        var row = Row(parent, 36);
        SectionLine(row);
        var heading = Heading(row, title, 50);
        SectionLine(row);
        return heading;
    }

    /// <summary>A list that scrolls: rows are added to its <see cref="ScrollView.Content"/>.</summary>
    public static ScrollView List(SceneObject parent, float width, float height, float spacing = 12)
    {
        var list = New<ScrollView>(parent, "List", width, height, null);
        list.Object.Get<Mask>()!.Beside = ListOverhang;
        list.Content.Add<VerticalLayout>(layout => (layout.Spacing, layout.Align) = (spacing, Align.Top));
        return list;
    }

    /// <summary>A centred horizontal layout.</summary>
    public static SceneObject Row(SceneObject parent, float spacing = 24) => Line<HorizontalLayout>(parent, "Row", spacing);

    /// <summary>Dims the screen except for one area. Hidden until it is given that area.</summary>
    public static Spotlight Spotlight(SceneObject parent)
    {
        var light = New<Spotlight>(parent, "Spotlight", Screen.Width, Screen.Height, null);
        light.Object.SetActive(false);
        return light;
    }

    /// <summary>A centred vertical layout.</summary>
    public static SceneObject Column(SceneObject parent, float spacing = 24) => Line<VerticalLayout>(parent, "Column", spacing);

    /// <summary>Adds a top-aligned vertical layout to an existing object.</summary>
    public static void Stack(SceneObject holder, float spacing) =>
        holder.Add<VerticalLayout>(layout => (layout.Align, layout.Spacing, layout.Widths, layout.Heights) = (Align.Top, spacing, Sizing.Preferred, Sizing.Preferred));

    /// <summary>A spacer in a row or column.</summary>
    public static void Space(SceneObject parent, float length) => parent.AddChild("Space").Transform.Size = new Vector2(length);

    static void SectionLine(SceneObject row) => Picture(row, new LineArt(5, SKColors.White.Fade(0.45f))).Object.Transform.Size = new Vector2(250, 5);

    static SceneObject Line<T>(SceneObject parent, string name, float spacing) where T : LineLayout, new()
    {
        var at = parent.AddChild(name);
        at.Add<T>(layout => (layout.Align, layout.Spacing, layout.Widths, layout.Heights) = (Align.Middle, spacing, Sizing.Preferred, Sizing.Preferred));
        at.Add<ContentFitter>(fitter => (fitter.Width, fitter.Height) = (true, true));
        return at;
    }
}
