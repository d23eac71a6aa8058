/*
 * Builds the layers of a set tile once and repaints those whose colours depend on the set.
 * BuildLook creates the labels, pictures and buttons that Setup and SetState fill and switch on
 * and off later, so it has to run before them. ShowTile is called from SetState with the art for
 * the current state.
 */
namespace Quenmarsh.Collection;

partial class CollectionSetItem
{
    SceneObject halo;
    SceneObject incompleteState;
    SceneObject completedState;
    Picture tile;
    Picture medallion;
    Label titleText;
    ProgressBar progress;
    CollectionRewardItem rewardItem;

    public CandyButton ClaimButton { get; private set; }

    public CountBadge Badge { get; private set; }

    protected override void BuildLook()
    {
        this.OnTap(OnClickSetButton).StateChanged += PaintPageSoon;
        halo = Kit.Picture(this, new HaloArt(SetTileArt.Width, SetTileArt.Height));
        tile = Object.AddLayer("Tile").Add<Picture>();
        titleText = Kit.Title(this, size: 41).At(SetTileArt.Width / 2, 195, 280);

        // The progress bar and the medallion with its reward hang on this layer, so hiding it for
        // a ready or completed set hides them together.
        incompleteState = Object.AddLayer("Incomplete");
        progress = Kit.BackdropBar(incompleteState, 216, height: 46).At(18, 244);
        medallion = Kit.Picture(incompleteState, new MedallionArt(82, Palette.Ink)).CentredAt(268, 265);
        rewardItem = CollectionRewardItem.Add(medallion, 80);

        completedState = AlbumKit.CompleteChip(this, 270).At(22, 242);
        // Button and chip take nearly the same place; SetState shows at most one of them.
        ClaimButton = Kit.Button(this, Texts.Get("Collection_Claim"), width: 270, height: 72, textSize: 42).At(22, 228);
        ClaimButton.Label.Upper();
        ClaimButton.Clicked = OnClickClaimButton;
        Badge = Kit.Alert(this, height: 52);
    }

    /// <summary>The time that the finger rests on the tile is a head start for its page.</summary>
    void PaintPageSoon(ControlState state)
    {
        // A press before the first Setup has no set, and so paints nothing ahead.
        if (state == ControlState.Pressed && CurrentSetData is { } set)
            CollectionSetPageItem.PaintSoon(set);
    }

    void ShowTile(SetTileArt art)
    {
        // Title outline and medallion take their colour from the tile's frame, so the three change
        // together.
        tile.Art = art;
        titleText.Style = ButtonArt.Text(41, art.FrameColor) with { OutlineWidth = 5 };
        medallion.Art = new MedallionArt(82, art.FrameColor.Dark(0.5f));
    }
}
