/*
 * Builds a sample reward popup over a coin counter, with three reward tiles and two buttons, of
 * which CLAIM closes the popup and collects the coins.
 */
namespace Gallery;

/// <summary>Whole pages out of the kit's parts, as a screen of the game would build them.</summary>
static partial class Pages
{
    public static void Reward(SceneObject stage)
    {
        // Kept for the CLAIM handler, which passes this counter to Collect.
        var coins = Kit.Resource(stage, Icon.Coin, 12450, sellsMore: true).At(758, 29);
        var popup = Kit.Popup(stage, "GOAL REACHED!", closes: false);
        popup.Celebrate();
        Kit.PrizeCoin(popup.Prize, Icon.Crown, 16);

        Kit.Sentence(popup.Content, "Coin 16 is yours. Take your rewards!", 40);
        var rewards = Kit.Row(popup.Content);
        var gold = Kit.RewardTile(rewards, Icon.Coin, "500", width: 244);
        Kit.RewardTile(rewards, Icon.Hammer, "×2", TileArt.Sky, 244);
        Kit.RewardTile(rewards, Sign.Cards(Palette.Purple), "×1", TileArt.Lilac, 244);

        Kit.Space(popup.Content, 0);
        var buttons = Kit.Row(popup.Content);
        Kit.Button(buttons, "CLAIM", Palette.Blue, 394, 142, 68).Clicked += () =>
        {
            popup.Close();
            // The last argument is the new total, not the gain: 12450 + 500 = 12950 on the first
            // click. The 500 has to agree with the text on the gold tile.
            Kit.Collect(Icon.Coin, gold.Icon, coins, coins.Value + 500);
        };
        Kit.Button(buttons, Sign.Video, "CLAIM ×2", width: 394, height: 142, textSize: 58);
    }
}
