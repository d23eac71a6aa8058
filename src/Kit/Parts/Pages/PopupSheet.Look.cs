namespace UiKit;

partial class PopupSheet
{
    const float RibbonHeight = 128;
    const float RibbonRise = 62;
    const float PrizeRise = 230;
    const float Side = 54;
    const float Top = 104;
    const float Bottom = 60;
    const float Spacing = 28;

    /// <summary>How far the sheet moves down to make room for a prize.</summary>
    const float RoomForPrize = 174;

    const float ConfettiSeconds = 2.5f;

    Group sheetGroup;
    Group prizeGroup;
    Picture dimming;

    public float Width { get; set; } = 920;

    /// <summary>0 fits the content.</summary>
    public float Height { get; set; }

    public bool HasCloseButton { get; set; } = true;

    /// <summary>Fades the whole popup, with the dimmed page behind it.</summary>
    public Group Group { get; private set; }

    /// <summary>The dimmed area around the sheet. A tap on it closes the popup.</summary>
    public Button Beside { get; private set; }

    /// <summary>Holds the prize art above the ribbon, behind the sheet.</summary>
    public SceneObject Prize { get; private set; }

    /// <summary>The parent of everything that animates with the sheet.</summary>
    public SceneObject Sheet { get; private set; }

    /// <summary>A vertical layout.</summary>
    public SceneObject Content { get; private set; }

    public DimmingArt Dimming
    {
        set => dimming.Art = value;
    }

    public TitleRibbon Ribbon { get; private set; }

    public Label Title => Ribbon.Title;

    public CandyButton CloseButton { get; private set; }

    /// <summary>Adds a hidden page, to be shown with <see cref="TurnTo"/>.</summary>
    public SceneObject AddPage()
    {
        var page = AddColumn(Content, "Page");
        page.SetActive(false);
        return page;
    }

    /// <summary>Adds the victory look: rays behind the <see cref="Prize"/>, confetti and darker dimming.</summary>
    public void Celebrate(SKColor? rays = null)
    {
        dimming.Art = new DimmingArt(DimmingArt.UnderRays);
        Kit.PrizeGlow(Prize, rays);
        Sheet.Transform.AnchoredPosition = new Vector2(0, -RoomForPrize);

        Kit.Confetti(Object, ConfettiSeconds).Object.SiblingIndex = Sheet.SiblingIndex;
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        Group = Object.Add<Group>(static group => group.FadesWhole = true);
        dimming = Picture.Add(Object, new DimmingArt(), "Dimming");
        dimming.Object.Transform.Size = Screen.Size;
        Beside = dimming.Object.Add<Button>(beside => beside.Clicked = OnOutsideTap);
        AddSheet();
        Prize = Sheet.AddChild("Prize");
        Prize.CentredAt(Width / 2, -PrizeRise);
        prizeGroup = Prize.Add<Group>();
        var plate = Picture.Add(Sheet, SheetArt.OfAnySize, "Plate").Object;
        plate.Transform.Fill();
        plate.Add<LayoutElement>(element => element.IgnoresLayout = true);

        Content = AddColumn(Sheet, "Content");

        // The ribbon either leaves room for the close button, or covers the sheet's corners with its tails.
        var ribbonWidth = Width - (HasCloseButton ? 280 : 56);
        Ribbon = Kit.Ribbon(Sheet, "", width: ribbonWidth, height: RibbonHeight).At((Width - ribbonWidth) / 2, -RibbonRise);
        Title.Case = LetterCase.Upper;
        CloseButton = Kit.CloseButton(Sheet).CentredAt(Width - 30, 24);
        CloseButton.Clicked = Leave;
        CloseButton.Object.SetActive(HasCloseButton);
    }

    static SceneObject AddColumn(SceneObject parent, string name)
    {
        var column = parent.AddChild(name);
        Kit.Stack(column, Spacing);
        return column;
    }

    void AddSheet()
    {
        Sheet = Object.AddChild("Sheet");
        Sheet.Transform.Size = new Vector2(Width, Height);
        sheetGroup = Sheet.Add<Group>();
        Sheet.Add<VerticalLayout>(layout => (layout.Padding, layout.Widths, layout.Heights) = (new Edges(Side, Top, Side, Bottom), Sizing.Fill, Sizing.Fill));
        if (Height <= 0)
            Sheet.Add<ContentFitter>(fitter => fitter.Height = true);
    }
}
