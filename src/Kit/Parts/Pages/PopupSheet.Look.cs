namespace Cabinet;

partial class PopupSheet
{
    const float RibbonHeight = 128;
    const float RibbonRise = 62;
    const float Side = 54;
    const float Top = 104;
    const float Bottom = 60;
    const float Spacing = 28;

    Group group;
    Group sheetGroup;

    /// <summary>Width of the sheet.</summary>
    public float Width { get; set; } = 920;

    /// <summary>0 = as high as its content needs.</summary>
    public float Height { get; set; }

    public bool HasCloseButton { get; set; } = true;

    /// <summary>Behind the sheet, for rays and whatever shines.</summary>
    public SceneObject Behind { get; private set; }

    /// <summary>Whatever moves with the sheet lies on it.</summary>
    public SceneObject Sheet { get; private set; }

    /// <summary>A column: what is added to it stands below what is there.</summary>
    public SceneObject Content { get; private set; }

    public TitleRibbon Ribbon { get; private set; }

    public Label Title => Ribbon.Title;

    public CandyButton CloseButton { get; private set; }

    Picture dimming;

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        group = Object.Add<Group>();
        dimming = Picture.Add(Object, new DimmingArt(), "Dimming");
        dimming.Object.Transform.Size = Screen.Size;
        dimming.Object.Add<Button>().Clicked = () => BackPressed();
        Behind = Object.AddChild("Behind");

        Sheet = Object.AddChild("Sheet");
        Sheet.Transform.Size = new Vector2(Width, Height);
        sheetGroup = Sheet.Add<Group>();
        Sheet.Add<Picture>(picture => picture.Art = SheetArt.OfAnySize);
        Sheet.Add<VerticalLayout>(layout => (layout.Padding, layout.Widths, layout.Heights) = (new Edges(Side, Top, Side, Bottom), Sizing.Fill, Sizing.Fill));
        if (Height <= 0)
            Sheet.Add<ContentFitter>(fitter => fitter.Height = true);

        Content = Sheet.AddChild("Content");
        Content.Add<VerticalLayout>(layout =>
            (layout.Align, layout.Spacing, layout.Widths, layout.Heights) = (Align.Top, Spacing, Sizing.Preferred, Sizing.Preferred));
        AddRibbon();
        CloseButton = Kit.CloseButton(Sheet);
        CloseButton.CentredAt(Width - 30, 24);
        CloseButton.Clicked = Leave;
        CloseButton.Object.SetActive(HasCloseButton);
    }

    void AddRibbon()
    {
        var width = Width - (HasCloseButton ? 280 : 120);
        Ribbon = Kit.Ribbon(Sheet, "", width: width, height: RibbonHeight);
        Ribbon.At((Width - width) / 2, -RibbonRise);
    }
}
