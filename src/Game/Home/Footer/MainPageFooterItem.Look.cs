/*
 * Builds the parts of a footer tab once and restyles them when the selection changes. The tile and
 * the label are anchored to both edges of the tab, so they follow its width while the other half
 * of the class animates it. The icon is moved and scaled there too, and only its resting height is
 * kept here.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class MainPageFooterItem
{
    const float PivotHeight = 69;
    const float RestingIconLocalY = 43;
    const float TileHeight = 186;
    const float TileMargin = 10;

    Picture tile;
    Picture icon;
    Picture separator;
    Label label;

    public Sign Sign { get; set; } = Icon.House;

    public string NameKey { get; set; } = "MainMenu_TabHome";

    public CountBadge Badge { get; private set; }

    public SpeechBubble Tooltip { get; private set; }

    /// <summary>Shows the line at the tab's left edge.</summary>
    public void ShowSeparator(bool isShown) => separator.Object.SetActive(isShown);

    protected override void BuildLook()
    {
        // The pivot is a fraction of the height, which puts it 69 units above the bottom edge.
        Object.Transform.Pivot = new Vector2(0.5f, PivotHeight / FooterArt.Height);
        // The width of 200 is only a start; SetSelected resizes the tab.
        Object.Transform.Size = new Vector2(200, FooterArt.Height);
        Object.Add<TouchArea>();
        Object.Add<Button>().SoundsLikeButton().Clicked = OnClick;

        separator = Kit.Picture(this, new LineArt(4, Palette.MapleLip.Fade(0.5f))).At(-2, 40, 4, 100);
        tile = Kit.Picture(this, new ButtonArt(280, TileHeight, Palette.Blue).Narrow);
        SpanWidth(tile, y: 31, TileHeight);
        icon = Kit.Picture(this, Sign.At(96, Palette.Maple));
        label = Kit.Number(this, Texts.Get(NameKey));
        // Hangs on the icon, so it rises and grows with it.
        Badge = Kit.Alert(icon);
        Badge.Object.Transform.AnchoredPosition = new Vector2(2, -10);
        Tooltip = Kit.Tooltip(this);
        // Its own canvas order lifts the tooltip out of the footer's drawing order.
        Tooltip.Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.ResourceBar));
        // Comes last, as it needs the tile and the label.
        ApplyHighlight();
    }

    /// <summary>Stretches a part over the tab's changing width; <paramref name="y"/> counts up from the tab's middle.</summary>
    static void SpanWidth(IPlaced part, float y, float height)
    {
        var transform = part.Object.Transform;
        (transform.AnchorMin, transform.AnchorMax) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f));
        // With anchors on both edges, the width here is a difference from the tab's: a tab of 300
        // gets a part of 280.
        transform.SizeDelta = new Vector2(-2 * TileMargin, height);
        transform.AnchoredPosition = new Vector2(0, y);
    }

    void ApplyHighlight()
    {
        tile.Object.SetActive(IsSelected);
        label.Style = IsSelected ? ButtonArt.Text(40, Palette.Blue) : new TextStyle("display", 32, Palette.OnMaple);
        label.SmallestSize = 22;
        SpanWidth(label, IsSelected ? -18 : -50, 0);
    }
}
