/*
 * Builds the sheet with the medal, rewards and claim buttons, and fills it for the level just
 * completed. BuildLook creates the objects, many still without text, and Refresh supplies title,
 * colours and amounts when WhenActive runs. Two button layouts exist side by side, and ShowButtons
 * makes one of them visible. The claim buttons lead to Claim in the other part: the plain ones
 * directly, the multiplied one through the ad's completion.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointPanel
{
    /// <summary>
    /// Number of icons that Claim sends from the gold tile to the counter.
    /// </summary>
    const int CoinIcons = 10;
    const float ButtonHeight = 142;

    /// <summary>How far the sheet moves down to make room for the medal.</summary>
    const float RoomForMedal = 275;

    /// <summary>
    /// Wait before the praise starts typing.
    /// </summary>
    const float PraiseDelaySeconds = 0.5f;

    Picture medal;
    Label levelWord;
    Label levelNumber;
    CurvedTypewriterText praise;
    RewardTile coins;
    SceneObject tiles;
    SceneObject strips;

    /// <summary>The plain claim button and the rewarded-ad button, side by side.</summary>
    SceneObject choice;

    CandyButton multiplierButton;
    ClaimAmounts plainAmounts;
    ClaimAmounts multipliedAmounts;
    ClaimAmounts onlyAmounts;

    /// <summary>Shown instead when no rewarded ad is offered.</summary>
    CandyButton continueButtonBig;

    /// <summary>
    /// Any type other than the two hard ones gets the plain title.
    /// </summary>
    static string TextOf(DDA_LevelDifficultyType type) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => "Gameplay_VeryHardLevelComplete",
        DDA_LevelDifficultyType.Hard => "Gameplay_HardLevelComplete",
        _ => "Gameplay_LevelComplete",
    };

    protected override void BuildLook()
    {
        // This title is provisional; Refresh replaces it according to the difficulty.
        var popup = AddPopup(Texts.Get("Gameplay_LevelComplete"), closes: false);
        popup.Celebrate();
        popup.TakesOverPrize = true;
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -RoomForMedal);
        AddMedal(popup.Prize.AddChild("Medal"));

        // WhenCreated hands this row and the strips column to RewardPanelParts, so both have to be
        // built here.
        tiles = Kit.Row(popup.Content);
        coins = Kit.WideRewardTile(tiles, new Sign(static (length, _) => new CoinPileArt(length, 3)), Texts.Get("Gameplay_RewardGold"), TileArt.Gold);
        strips = Kit.Column(popup.Content);

        choice = Kit.Row(popup.Content);
        var claimButton = Kit.Button(choice, "", Palette.Blue, 300, ButtonHeight);
        claimButton.Clicked = OnClickClaimButton;
        plainAmounts = ClaimAmounts.Add(claimButton, Texts.Get("Gameplay_Claim"));
        AddMultiplier();
        // Pays the same as the plain button, through the same handler.
        continueButtonBig = Kit.Button(popup.Content, "", width: 480, height: ButtonHeight);
        continueButtonBig.Clicked = OnClickClaimButton;
        onlyAmounts = ClaimAmounts.Add(continueButtonBig, Texts.Get("Gameplay_Claim"));
    }

    /// <summary>
    /// The word, number and praise get their colours or text later, in Refresh.
    /// </summary>
    void AddMedal(SceneObject parent)
    {
        parent.Transform.Size = Vector2.Zero;
        Kit.Picture(parent, new CoinTowerArt(-1, 16, 17)).CentredAt(-308, 50);
        Kit.Picture(parent, new CoinTowerArt(1, 22, 15)).CentredAt(308, 50);
        medal = Kit.Picture(parent, new LevelMedalArt(Palette.Blue)).CentredAt(0, -12);
        levelWord = Kit.Number(medal, Texts.Get("Gameplay_LevelWord"), 50).At(270, 194, 200);
        levelNumber = Kit.Number(medal, size: 176).At(270, 302, 250);
        // Lets long level numbers shrink from 176, but not below 80.
        levelNumber.SmallestSize = 80;

        var style = ButtonArt.Text(104, Palette.Red) with { Color = Palette.Glow, LowerColor = Palette.Gold, Spacing = 6 };
        var label = Label.Add(parent, "", style, "Praise").At(0, -250, 900);
        (label.Wraps, label.SmallestSize) = (false, 64);
        praise = label.Object.Add<CurvedTypewriterText>();
    }

    /// <summary>
    /// The button gets no click handler of its own, because the multiplied reward may be paid only
    /// when the ad has completed.
    /// </summary>
    void AddMultiplier()
    {
        multiplierButton = Kit.Button(choice, "", width: 488, height: ButtonHeight);
        multipliedAmounts = ClaimAmounts.Add(multiplierButton, "", isForAd: true);
        var adButton = multiplierButton.Object.Add<CheckPointRewardMultiplierRewardedButton>();
        adButton.OnRewardedCompleteAction = GiveMultipliedReward;
        // Whether another ad may be offered is asked again once the ad has closed.
        adButton.OnRewardedClosedAction = ShowButtons;
    }

    /// <summary>Shows the level with its difficulty, and the registered parts.</summary>
    void Refresh()
    {
        // Stays Normal when there is no difficulty controller.
        var type = DDA_LevelDifficultyType.Normal;
        DDAController.Instance?.TryGetLevelDifficultyType(completedRealCheckPointStage, out type);
        Popup!.Title.Text = Texts.Get(TextOf(type));
        medal.Art = new LevelMedalArt(type.Color());
        levelWord.Style = ButtonArt.Text(50, type.Color());
        levelNumber.Style = ButtonArt.Text(176, type.Color());
        praise.TextComponent.Text = Texts.Get("Gameplay_Perfect");
        praise.SetDelay(PraiseDelaySeconds).Animate();

        multipliedAmounts.Text = Texts.Get("Gameplay_ClaimTimesFormat", LevelRewardMultiplier);
        // The reward must have been set before the panel is shown, and Claim sets it back to 0. A
        // reward of 50 with a multiplier of 3 is passed on as 50 and 3, not as 150.
        plainAmounts.Show(reward, 1);
        onlyAmounts.Show(reward, 1);
        multipliedAmounts.Show(reward, LevelRewardMultiplier);
        parts.Show();
        ShowButtons();
    }

    /// <summary>
    /// Exactly one layout is active: the pair while the cap allows a rewarded ad, otherwise the
    /// single big button.
    /// </summary>
    void ShowButtons()
    {
        var hasChoice = CheckPointRewardMultiplierRewardedButton.CanShowByRVCap();
        choice.SetActive(hasChoice);
        continueButtonBig.Object.SetActive(!hasChoice);
    }
}
