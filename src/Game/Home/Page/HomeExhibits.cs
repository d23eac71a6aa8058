/*
 * Lists staged scenes of the home page and of the reward visuals for a gallery. In-game exhibits
 * start from a prepared save and then run an action on the live controllers, so those must exist
 * by the time the action runs. The others build a single component or fill an empty stage.
 * FillHomePage adds SampleButton instances beside the buttons that the page already has, and their
 * variant number decides which state they show.
 */
using SkiaSharp;
using Reward = Quenmarsh.Vellacor.Endless.RewardChestWithAnimation.RewardChestRewardStruct;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gallery exhibits of the home page and the shared reward visuals.</summary>
public sealed class HomeExhibits : IExhibits
{
    /// <summary>
    /// Shared starting point of the in-game exhibits. Its date falls on a Monday, like the day that
    /// FillHomePage imitates.
    /// </summary>
    static readonly PreparedSave player = new(45, "2026-06-01T14:00", Gold: 1240);

    /// <summary>
    /// The same rewards appear in the purchase popup, the chest and the tooltip, so a change here
    /// alters all three.
    /// </summary>
    static readonly Reward[] rewards =
    [
        new(ItemName.money, 250), new(ItemName.heart_with_second, 5400), new(ItemName.hammer, 2), new(ItemName.rent, 1), new(ItemName.shuffle, 3),
    ];

    /// <summary>
    /// Each read builds a new list. The exhibit home-from-level changes its copy of the save to
    /// start inside a level, since it shows the way back to the main menu.
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("home-full", player, FillHomePage),
        Exhibit.InGame("home-to-level", player, static () => MainPageEventTypes.PlayButtonClicked.Raise()),
        Exhibit.InGame("home-from-level", player with { InLevel = true }, static () => GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU)),
        Exhibit.InGame("home-gold-flight", player, static () =>
            MoneyVirtualController.Instance!.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 120, 1)),
        Exhibit.InGame("home-hard-level", player, static () =>
            MainPageUIController.Instance!.PreviewPlayButtonTransition(DDA_LevelDifficultyType.Normal, DDA_LevelDifficultyType.VeryHard)),
        Exhibit.InGame("purchase-completed", player, static () => IAPPurchaseCompleted.Instance!.OnPurchaseSucceed(rewards)),
        Exhibit.Of<RewardChestWithAnimation>("reward-chest", static chest =>
        {
            // The chest gets its rewards before its animation starts.
            chest.SetRewards(rewards);
            chest.PlayAnim();
        }),
        Exhibit.Of<FireworkController>("event-fireworks", static fireworks => fireworks.StartFireworks()),
        new("info-tooltips", AddTooltips),
        new("styled-titles", AddTitles),
    ];

    /// <summary>Tops the home page up with sample buttons to an ordinary Monday's fourteen.</summary>
    public static void FillHomePage()
    {
        // Each list is the full set for its place, not an addition to it: the left side is filled
        // up to five.
        Fill(HomePlace.Left, (Icon.Target, "#12A99A"), (Icon.RaceCar, "#FFC62B"), (Icon.Island, "#2FC4F0"), (Icon.Flame, "#8C1446"), (Icon.TopHat, "#D857E6"));
        Fill(HomePlace.Right, (Icon.Ticket, "#8A4BE0"), (Icon.Gift, "#8BD42E"), (Icon.Volcano, "#FF7A2B"), (Icon.FerrisWheel, "#FF6FA5"));
        Fill(HomePlace.Shelf, (Icon.Pig, "#3F8FF5"), (Icon.Pickaxe, "#8A4420"), (Icon.Gem, "#4338B8"), (Icon.PriceTag, "#F4403A"));
    }

    static void Fill(HomePlace place, params (Icon Hero, string Color)[] samples)
    {
        // Buttons already shown take the place of the first samples. With two on the left, the
        // target and the race car are skipped and three samples from the island on are added; with
        // five or more, none is.
        var shown = HomePage.Instance!.GroupOf(place).AllInChildren<HomeButton>(hidden: false).Count;
        // The index comes from the full list, before skipping, so a sample keeps its position and
        // variant however many real buttons there are.
        foreach (var (index, (hero, color)) in samples.Index().Skip(shown))
            HomePage.AddButton<SampleButton>(place, index, button => (button.Hero, button.Color, button.Variant) = (hero, SKColor.Parse(color), index + (int)place));
    }

    static void AddTooltips(SceneObject stage)
    {
        var gift = Kit.Picture(stage, new IconArt(Icon.Gift, 120)).CentredAt(960, 640);
        var star = Kit.Picture(stage, new IconArt(Icon.Star, 120)).CentredAt(300, 1000);
        // Scheduled with a zero delay instead of being called in place. The panels point at the
        // two icons, which are placed first.
        Tweens.Later(stage, 0, () =>
        {
            stage.AddHidden<InfoPanelRewards>().Get<InfoPanelRewards>()!
                .Setup([.. rewards.Select(InfoPanelRewardItemData.Of)], ArrowPosition.Bottom, gift, distance: 90, maxWidth: 630);
            // This panel has its arrow at the top and the one before at the bottom, so the exhibit
            // covers both directions.
            stage.AddHidden<InfoPanelText>().Get<InfoPanelText>()!
                .Setup(Texts.Get("Reward_PurchaseCompletedText"), ArrowPosition.Top, star, 90, 600, true, Texts.Get("MainMenu_UnlockAtLevelFormat", 35));
        });
    }

    static void AddTitles(SceneObject stage)
    {
        stage.AddChild("Arc").At(190, 400, 700, 140).Add<TitleText>(static title => title.ArcIntensity = 60).SetLocalizedText("Gameplay_LevelFormat", 45);
        stage.AddChild("Praise").At(90, 700, 900, 160).Add<PerfectTextAnimation>();
        // This component is handed the text key itself, unlike the title below, which gets the
        // result of Texts.Get.
        stage.AddChild("Season").At(90, 1000, 900, 160).Add<MultiTextManager>().Text = "MainMenu_TabCards";
        Kit.Title(stage, Texts.Get("MainMenu_ComingSoon")).At(540, 1350).Object.Add<CurveBehavior>();
    }

    sealed class SampleButton : HomeEventButton
    {
        public Icon Hero;
        public SKColor Color = Palette.Blue;
        public int Variant;

        public override void Refresh()
        {
            // Written on each refresh, so that variants other than 2 clear the mark. Variant 2
            // looks ready, 1 looks locked until level 50, and the rest show a fixed remaining
            // time.
            Button.Alert.Text = Variant == 2 ? "!" : "";
            if (Variant == 2)
                ShowReady();
            else if (Variant == 1)
                ShowLocked(50);
            else
                ShowRunning("3d 10h");
        }

        /// <summary>
        /// Hero and Color are read here, so they must be set before the look is built.
        /// </summary>
        protected override void BuildLook() => AddButton(Hero, Color);

        /// <summary>
        /// A tap plays a sample pop-in, as there is no event page to open.
        /// </summary>
        protected override void OnTapped() => PopIn("Winstreak", LiveOpsPopInAnimation.FlyPositions.TO_LEFT, 3, 0.5f, null);
    }
}
