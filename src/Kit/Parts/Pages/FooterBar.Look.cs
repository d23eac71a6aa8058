/*
 * Builds the tab bar with two looks for each page, a plain one and a raised tile, and switches
 * between them by activating one and hiding the other. A tap goes through Choose to the Selected
 * setter, which calls ShowSelected. The three lists share the page index, so they must be filled
 * together and in the order of Pages.
 */
namespace UiKit;

partial class FooterBar
{
    const float TileWidth = 196;
    const float TileHeight = 186;
    const float TileRise = 34;

    readonly List<SceneObject> tabs = [];
    readonly List<SceneObject> plain = [];
    readonly List<SceneObject> tiles = [];
    Picture bar;

    protected override void BuildLook()
    {
        bar = Object.Add<Picture>();
        foreach (var (index, (sign, name)) in Pages.Index())
            AddTab(index, sign, name);

        // AddTab leaves both looks of a tab active and the bar without art; this call settles
        // both.
        ShowSelected();
    }

    void AddTab(int index, Sign sign, Phrase name)
    {
        var width = Object.Transform.Width / Pages.Count;
        var tab = Object.AddChild(name).At(index * width, 0, width, FooterArt.Height);
        tab.Add<TouchArea>();
        tab.Add<Button>().Clicked = () => Choose(index);
        tabs.Add(tab);

        var resting = tab.AddChild("Plain");
        resting.Transform.Fill();
        Kit.Picture(resting, sign.At(88, Palette.Maple)).CentredAt(width / 2, 66);
        Kit.Number(resting, name, 31).At(width / 2, 136, width - 16).Color = Palette.OnMaple;
        plain.Add(resting);

        // Centres the tile on its tab: a tab 250 wide gives (250 - 196) / 2 = 27. On a tab
        // narrower than 196 the offset is negative and the tile overhangs both sides.
        var tile = Kit.Picture(tab, new ButtonArt(TileWidth, TileHeight, Palette.Blue)).At((width - TileWidth) / 2, -TileRise).Object;
        Kit.Picture(tile, sign.At(118, Palette.Blue)).CentredAt(TileWidth / 2, 60);
        Kit.Title(tile, name, 38, Palette.Blue).At(TileWidth / 2, 146, TileWidth - 24);
        tiles.Add(tile);
    }

    void ShowSelected()
    {
        if (bar is null)
            return;

        bar.Art = new FooterArt(selected, Pages.Count);
        for (var i = 0; i < tabs.Count; i++)
        {
            plain[i].SetActive(i != selected);
            tiles[i].SetActive(i == selected);
        }
    }
}
