/*
 * Builds the shop page's fixed frame once and adapts it to the two ways of showing it. The content
 * runs from feature cards through bundles and gold packs to an empty space for the footer.
 * BuildLook must have run before SetMode, which moves and toggles the parts that it created.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class ShopUIControllerFullPage
{
    const float CardGap = 40;
    const float FooterRoom = 150;

    Canvas canvas;
    FullPage page;
    HeartPill hearts;
    ResourcePill gold;
    CandyButton closeButton;
    SceneObject featureEntries;
    SceneObject bundles;
    SceneObject goldPacks;
    SceneObject footerRoom;

    protected override void BuildLook()
    {
        canvas = Object.Add<Canvas>(static canvas => canvas.OverridesOrder = true);
        page = Kit.Page(Object, Texts.Get("Shop_Title"));
        hearts = page.Head.AddChild("Hearts").At(24, 32, 230, 72).Add<HeartPill>(static pill => pill.ShowsTimer = true);
        gold = Kit.Resource(page.Head, Icon.Coin, width: 250, height: 72);
        closeButton = Kit.CloseButton(page.Head).At(972, 22);
        closeButton.Clicked = OnClickCloseButton;

        featureEntries = Kit.Column(page.Content, CardGap);
        bundles = Kit.Column(page.Content, CardGap);
        Kit.Section(page.Content, Texts.Get("Shop_Gold"));
        goldPacks = page.Content.AddChild("Gold packs");
        goldPacks.Add<GridLayout>(static grid => (grid.Columns, grid.CellSize, grid.Spacing) = (3, ShopBundleContentView.GoldPackSize, new(25, 36)));
        goldPacks.Add<ContentFitter>(static fitter => (fitter.Width, fitter.Height) = (true, true));
        // Lets the last gold packs scroll clear of the home page's footer. SetMode hides it over a
        // level, where there is no footer.
        footerRoom = page.Content.AddChild("Room for the footer");
        footerRoom.Transform.Size = new Vector2(FooterRoom);
    }

    /// <summary>
    /// Call it before the page is activated, as the slide plays only when the page is still hidden.
    /// The gold pill ends at 704 + 250 = 954 over a level, short of the close button at 972; as a
    /// tab that button is gone, so the pill widens and ends at 1056.
    /// </summary>
    void SetMode(bool asTab)
    {
        canvas.Order = asTab ? CanvasLayers.ShopTab : CanvasLayers.ShopOverLevel;
        closeButton.Object.SetActive(!asTab);
        footerRoom.SetActive(asTab);
        page.Ribbon.CentredAt(asTab ? 520 : 484, 76);
        gold.At(asTab ? 780 : 704, 32, asTab ? 276 : 250, 72);
        if (!Object.ActiveSelf)
            page.SlideIn(asTab ? -Vector2.UnitX : -Vector2.UnitY);
    }
}
