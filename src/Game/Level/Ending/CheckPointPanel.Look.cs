using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointPanel
{
    const int CoinIcons = 10;

    Picture coin;
    RewardTile coins;
    RewardTile piggyBank;
    CandyButton continueButtonBig;

    static SKColor ColorOf(DDA_LevelDifficultyType type) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => Palette.Red,
        DDA_LevelDifficultyType.Hard => Palette.Orange,
        _ => Palette.Blue,
    };

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Gameplay_LevelFormat", ""), Palette.Blue, closes: false);
        popup.Title.Case = LetterCase.Upper;
        popup.Celebrate();
        coin = Kit.PrizeCoin(popup.Prize, Icon.Star);

        Kit.Sentence(popup.Content, Texts.Get("Gameplay_LevelComplete"), 40);
        var rewards = Kit.Row(popup.Content);
        coins = Kit.RewardTile(rewards, Icon.Coin, "", width: 300);
        piggyBank = Kit.RewardTile(rewards, Icon.Pig, "", TileArt.Rose, 300);

        Kit.Space(popup.Content, 0);
        continueButtonBig = Kit.Button(popup.Content, Texts.Get("Gameplay_Claim"), width: 480, height: 142, textSize: 72);
        continueButtonBig.Clicked = OnClickClaimButton;
    }

    /// <summary>The coin that completed the level, and the colours of its difficulty.</summary>
    void Dress()
    {
        coin.Art = RingedCoinArt.Prize(GlobalVariables.CurrentLevelData.LastOpenedVudoNumber);
        var type = DDA_LevelDifficultyType.Normal;
        DDAController.Instance?.TryGetLevelDifficultyType(completedRealCheckPointStage, out type);
        Popup!.Ribbon.RibbonColor = ColorOf(type);
        piggyBank.Object.SetActive(GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true });
    }
}
