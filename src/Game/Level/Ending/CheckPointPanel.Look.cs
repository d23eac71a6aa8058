namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointPanel
{
    const int CoinIcons = 10;
    const float ButtonHeight = 142;

    Picture coin;
    Label sentence;
    RewardTile coins;
    RewardTile piggyBank;

    /// <summary>Beside each other: the plain reward, and the multiplied one for a film.</summary>
    SceneObject choice;

    CandyButton multiplierButton;

    /// <summary>Alone, when there is no choice.</summary>
    CandyButton continueButtonBig;

    /// <summary>What the running events add to the panel.</summary>
    public SceneObject MergeComboMultiplierBackground { get; private set; }

    /// <inheritdoc cref="MergeComboMultiplierBackground"/>
    public SceneObject WinstreakBackground { get; private set; }

    /// <inheritdoc cref="MergeComboMultiplierBackground"/>
    public SceneObject HatRushBackground { get; private set; }

    static string TextOf(DDA_LevelDifficultyType type) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => "Gameplay_VeryHardLevelComplete",
        DDA_LevelDifficultyType.Hard => "Gameplay_HardLevelComplete",
        _ => "Gameplay_LevelComplete",
    };

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Gameplay_LevelFormat", ""), Palette.Blue, closes: false);
        popup.Title.Case = LetterCase.Upper;
        popup.Celebrate();
        popup.TakesOverPrize = true;
        coin = Kit.PrizeCoin(popup.Prize, Icon.Star);

        sentence = Kit.Sentence(popup.Content, size: 40);
        var rewards = Kit.Row(popup.Content);
        coins = Kit.RewardTile(rewards, Icon.Coin, "", width: 300);
        piggyBank = Kit.RewardTile(rewards, Icon.Pig, "", TileArt.Rose, 300);
        MergeComboMultiplierBackground = popup.Content.AddChild("Combo rush");
        WinstreakBackground = popup.Content.AddChild("Win streak");
        HatRushBackground = popup.Content.AddChild("Hat rush");

        Kit.Space(popup.Content, 0);
        choice = Kit.Row(popup.Content);
        Kit.Button(choice, Texts.Get("Gameplay_Claim"), Palette.Blue, 394, ButtonHeight, 68).Clicked = OnClickClaimButton;
        AddMultiplier();
        continueButtonBig = Kit.Button(popup.Content, Texts.Get("Gameplay_Claim"), width: 480, height: ButtonHeight, textSize: 72);
        continueButtonBig.Clicked = OnClickClaimButton;
    }

    void AddMultiplier()
    {
        multiplierButton = Kit.Button(choice, Sign.Video, "", width: 394, height: ButtonHeight, textSize: 58);
        var film = multiplierButton.Object.Add<CheckPointRewardMultiplierRewardedButton>();
        film.OnRewardedCompleteAction = GiveMultipliedReward;
        film.OnRewardedClosedAction = ShowButtons;
    }

    /// <summary>Shows the coin that completed the level, how hard that was, and what else is running.</summary>
    void Refresh()
    {
        coin.Art = RingedCoinArt.Prize(GlobalVariables.CurrentLevelData.LastOpenedVudoNumber);
        var type = DDA_LevelDifficultyType.Normal;
        DDAController.Instance?.TryGetLevelDifficultyType(completedRealCheckPointStage, out type);
        Popup!.Ribbon.RibbonColor = type.Color();
        sentence.Text = Texts.Get(TextOf(type));

        multiplierButton.Text = Texts.Get("Gameplay_ClaimTimesFormat", LevelRewardMultiplier);
        piggyBank.Object.SetActive(GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true });
        var hasCombo = MergeComboController.Instance is { CanShowMergeComboMultiplierAtCompleteUI: true };
        MergeComboMultiplierBackground.SetActive(hasCombo);
        WinstreakBackground.SetActive(WinStreakEndlessAdapter.Instance is { CanShowWinstreakForLevelEnd: true });
        HatRushBackground.SetActive(!hasCombo && HatRushController.Instance?.CanShowHatRushInCheckPointUI() == true);
        ShowButtons();
    }

    void ShowButtons()
    {
        var hasChoice = CheckPointRewardMultiplierRewardedButton.CanShowByRVCap();
        choice.SetActive(hasChoice);
        continueButtonBig.Object.SetActive(!hasChoice);
    }
}
