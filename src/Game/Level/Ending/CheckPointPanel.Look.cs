/*
 * Builds the claim panel's widgets once and refills them for each completed level. BuildLook
 * creates the popup, the reward tiles and the buttons, and keeps in fields what changes later.
 * Refresh, called whenever the panel becomes active, sets the coin, ribbon, sentence and
 * multiplier, then lets ShowButtons pick the buttons. The plain buttons end in OnClickClaimButton,
 * the film button in GiveMultipliedReward.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointPanel
{
    /// <summary>
    /// Only the number of flying pictures handed to CollectMoney; the sum paid doesn't depend on
    /// it.
    /// </summary>
    const int CoinIcons = 10;
    const float ButtonHeight = 142;

    Picture coin;
    Label sentence;
    RewardTile coins;
    SceneObject tiles;
    SceneObject strips;

    /// <summary>The plain claim button and the rewarded-ad button, side by side.</summary>
    SceneObject choice;

    CandyButton multiplierButton;

    /// <summary>Shown instead when no rewarded ad is offered.</summary>
    CandyButton continueButtonBig;

    static string TextOf(DDA_LevelDifficultyType type) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => "Gameplay_VeryHardLevelComplete",
        DDA_LevelDifficultyType.Hard => "Gameplay_HardLevelComplete",
        _ => "Gameplay_LevelComplete",
    };

    protected override void BuildLook()
    {
        // The level number is still blank here; SetBadgeText fills it in.
        var popup = AddPopup(Texts.Get("Gameplay_LevelFormat", ""), Palette.Blue, closes: false);
        popup.Title.Case = LetterCase.Upper;
        popup.Celebrate();
        popup.TakesOverPrize = true;
        coin = Kit.PrizeCoin(popup.Prize, Icon.Star);

        sentence = Kit.Sentence(popup.Content, size: 40);
        tiles = Kit.Row(popup.Content);
        coins = Kit.RewardTile(tiles, Icon.Coin, "", width: 300);
        strips = Kit.Column(popup.Content);

        Kit.Space(popup.Content, 0);
        choice = Kit.Row(popup.Content);
        Kit.Button(choice, Texts.Get("Gameplay_Claim"), Palette.Blue, 394, ButtonHeight, 68).Clicked = OnClickClaimButton;
        AddMultiplier();
        continueButtonBig = Kit.Button(popup.Content, Texts.Get("Gameplay_Claim"), width: 480, height: ButtonHeight, textSize: 72);
        continueButtonBig.Clicked = OnClickClaimButton;
    }

    /// <summary>
    /// A finished film pays the multiplied reward; when the ad closes, ShowButtons checks again
    /// whether another may be offered.
    /// </summary>
    void AddMultiplier()
    {
        multiplierButton = Kit.Button(choice, Sign.Video, "", width: 394, height: ButtonHeight, textSize: 58);
        var adButton = multiplierButton.Object.Add<CheckPointRewardMultiplierRewardedButton>();
        adButton.OnRewardedCompleteAction = GiveMultipliedReward;
        adButton.OnRewardedClosedAction = ShowButtons;
    }

    /// <summary>Shows the coin that completed the level, the difficulty and the registered parts.</summary>
    void Refresh()
    {
        coin.Art = RingedCoinArt.Prize(GlobalVariables.CurrentLevelData.LastOpenedVudoNumber);
        // Normal stands only without a controller: the out argument overwrites it even if the call
        // returns false.
        var type = DDA_LevelDifficultyType.Normal;
        DDAController.Instance?.TryGetLevelDifficultyType(completedRealCheckPointStage, out type);
        Popup!.Ribbon.RibbonColor = type.Color();
        sentence.Text = Texts.Get(TextOf(type));

        // Set on each opening, as the multiplier is read from the remote config.
        multiplierButton.Text = Texts.Get("Gameplay_ClaimTimesFormat", LevelRewardMultiplier);
        parts.Show();
        ShowButtons();
    }

    /// <summary>
    /// Shows either the row with both buttons or the single big one, never both, so a claim button
    /// always remains.
    /// </summary>
    void ShowButtons()
    {
        var hasChoice = CheckPointRewardMultiplierRewardedButton.CanShowByRVCap();
        choice.SetActive(hasChoice);
        continueButtonBig.Object.SetActive(!hasChoice);
    }
}
