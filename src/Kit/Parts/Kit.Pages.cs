namespace UiKit;

/// <summary>Popups, pages and what things are arranged with on them.</summary>
partial class Kit
{
    const float ListOverhang = 24;

    /// <summary>
    /// A popup for whatever is added to its <see cref="PopupSheet.Content"/>:
    /// <c>popup = Kit.Popup(this, "SKY RACE", Palette.Blue);</c>
    /// </summary>
    /// <param name="height">0 = as high as its content needs.</param>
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
    public static FullPage Page(SceneObject parent, Phrase title, SKColor? color = null, bool hasFooter = false)
    {
        var page = New<FullPage>(parent, "Page", Screen.Width, Screen.Height, page => page.HasFooter = hasFooter);
        page.Ribbon.RibbonColor = color ?? Palette.Red;
        page.Title.Text = title;
        return page;
    }

    /// <summary>Lets a panel without a sheet fade in and out as it is shown and hidden.</summary>
    /// <param name="outSeconds">Longer where another dimmed panel follows: the page between them would flash up.</param>
    /// <param name="inSeconds">0 = it is there at once, as a page is that lies under something else that fades.</param>
    public static Group Fade(SceneObject panel, float outSeconds = 0.15f, float inSeconds = 0.2f) =>
        panel.Add<Fading>(fading => (fading.InSeconds, fading.OutSeconds) = (inSeconds, outSeconds)).Group;

    /// <summary>The scene is about to end, but this page of it fades away over the next one.</summary>
    /// <param name="page">A canvas.</param>
    public static void FadeAcrossReload(SceneObject page) => page.Add<ReloadFade>();

    /// <summary>The bar with the main pages at the foot of the screen.</summary>
    public static FooterBar Footer(SceneObject parent, params IReadOnlyList<(Sign Sign, Phrase Name)> pages) =>
        New<FooterBar>(parent, "Footer", Screen.Width, FooterArt.Height, footer => footer.Pages = pages).At(0, Screen.Height - FooterArt.Height);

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

    /// <summary>Things side by side, in its middle.</summary>
    public static SceneObject Row(SceneObject parent, float spacing = 24) => Line<HorizontalLayout>(parent, "Row", spacing);

    /// <summary>Darkness over the whole page, with a window in it. It is hidden until it is told where.</summary>
    public static Spotlight Spotlight(SceneObject parent)
    {
        var light = New<Spotlight>(parent, "Spotlight", Screen.Width, Screen.Height, null);
        light.Object.SetActive(false);
        return light;
    }

    /// <summary>Things one below the other.</summary>
    public static SceneObject Column(SceneObject parent, float spacing = 24) => Line<VerticalLayout>(parent, "Column", spacing);

    /// <summary>Lets what a thing holds already stand one below the other, from its top.</summary>
    public static void Stack(SceneObject holder, float spacing) =>
        holder.Add<VerticalLayout>(layout => (layout.Align, layout.Spacing, layout.Widths, layout.Heights) = (Align.Top, spacing, Sizing.Preferred, Sizing.Preferred));

    /// <summary>More room between two things of a row or a column.</summary>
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
