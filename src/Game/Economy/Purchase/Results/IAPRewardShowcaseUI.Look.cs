/*
 * Builds the showcase popup once with an empty column, which AddTiles clears and refills for each
 * purchase.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class IAPRewardShowcaseUI
{
    const int TilesPerRow = 3;
    const float TileWidth = 220;

    SceneObject rows;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.PurchaseResult));
        var popup = AddPopup(Texts.Get("Store_ShowcaseTitle"), Palette.Purple, closes: false);
        popup.Celebrate();
        Kit.Picture(popup.Prize, new ChestArt(400, ChestTier.Gold, true));

        rows = Kit.Column(popup.Content);
        Kit.Button(popup.Content, Texts.Get("System_Collect"), width: 520, height: 142).Clicked = OnClickCloseButton;
    }

    void AddTiles(List<IAPRewardDisplayData> rewards)
    {
        // Iterates over a copy, because destroying a row can change the list of children.
        foreach (var row in rows.Children.ToList())
            row.Destroy();

        // Four rewards make two rows of two instead of three and a single one; five make three and
        // two.
        foreach (var chunk in rewards.Chunk(rewards.Count == TilesPerRow + 1 ? 2 : TilesPerRow))
        {
            var row = Kit.Row(rows);
            foreach (var reward in chunk)
                ProductRewardTiles.AddTile(row, reward, TileWidth);
        }
    }
}
