using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeModeUI
{
    internal const float PlateHeight = 108;

    const float GoalWidth = 430;
    const float ButtonWidth = 506;
    const float ButtonHeight = 132;
    const float ButtonsMiddle = 1618;
    const float TileSide = 152;
    const float TipAboveButtons = 1440;

    /// <summary>A level's tip explains the first of these coins that it has.</summary>
    static readonly (VudoUsageType Kind, string Key)[] coinTips =
    [
        (VudoUsageType.BombedVudo, "Challenge_HintBomb"),
        (VudoUsageType.LockedVudo, "Challenge_HintLock"),
        (VudoUsageType.Rainbow, "Challenge_HintRainbow"),
        (VudoUsageType.StickedVudo, "Challenge_HintTied"),
    ];

    Picture hardnessChip;
    Label hardnessText;
    Label goalText;
    Picture clearGoalIcon;
    Label tipText;
    CandyButton dealButton;
    SceneObject boosterTiles;
    SpeechBubble stuckHint;

    public CandyButton QuitButton { get; private set; }

    public ChallengeModeRetryButton ChallengeModeRetryButton { get; private set; }

    public ChallengeModeLevelInfoArea ChallengeLevelInfoArea { get; private set; }

    public ChallengeLevelTimerArea ChallengeLevelTimerArea { get; private set; }

    public MergeButton MergeButton { get; private set; }

    public UndoButton UndoBoosterButton { get; private set; }

    public FreeMoveButton FreeMoveBoosterButton { get; private set; }

    public ReverseButton ReverseBoosterButton { get; private set; }

    public BoosterHintCard Hint { get; private set; }

    /// <summary>A cream plate in the row above the board.</summary>
    internal static SceneObject AddPlate(SceneObject row, float width) => Kit.Picture(row, ButtonArt.Booster(PlateHeight) with { Width = width }).Object;

    /// <summary>Shows the goal and the buttons that the level uses.</summary>
    public void ShowGoal(ChallengeLevelTablePropertiesScriptable level)
    {
        goalText.Text = Texts.Get(level.ClearTable ? "Challenge_GoalClear" : "Challenge_GoalTarget");
        clearGoalIcon.Object.SetActive(level.ClearTable);
        dealButton.Object.SetActive(level.DealFeatureActive);
        MergeButton.Object.SetActive(level.MergeFeatureActive);
        ShowTip(level);
    }

    public void SetChallengeLevelHardnessText(LevelHardnessEnum hardness)
    {
        hardnessText.Text = Texts.Get($"Calendar_{hardness}");
        hardnessChip.Art = new ChipArt(56, ColorOf(hardness));
    }

    protected override void BuildLook()
    {
        // Behind the coins, so that the target coin flies over it.
        var header = Object.AddChild("Head");
        header.Transform.Fill();
        header.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.BehindCoins));
        header.AddChild("Shade").At(0, 0, Screen.Width, Screen.Height).Add<TopShadowUIPanel>();
        AddPlates(header, AddTitleRow(header));
        AddButtons();
        AddBoosters();
        stuckHint = Kit.Tooltip(Object, Texts.Get("NoMoreMoves_Title"), 44);
        Object.Add<ChallengeModeRetryButtonFake>();
    }

    static SKColor ColorOf(LevelHardnessEnum hardness) => hardness switch
    {
        LevelHardnessEnum.Easy => Palette.Green,
        LevelHardnessEnum.Hard => Palette.Orange,
        LevelHardnessEnum.VeryHard => Palette.Red,
        LevelHardnessEnum.Epic or LevelHardnessEnum.Boss => Palette.Purple,
        _ => Palette.Blue,
    };

    /// <summary>The large table leaves no room for both the tip and the buttons.</summary>
    void ShowTip(ChallengeLevelTablePropertiesScriptable level)
    {
        var hasButtons = level.DealFeatureActive || level.MergeFeatureActive;
        var kinds = level.SlotInitialValues.SelectMany(static slot => slot.PlacedCoinsOnSlot ?? []).Select(static group => group.vudoUsageType);
        var goalTip = level.ClearTable ? "Challenge_HintClear" : "Challenge_HintTarget";
        tipText.Text = Texts.Get(Array.Find(coinTips, tip => kinds.Contains(tip.Kind)).Key ?? goalTip);
        tipText.At(Screen.Width / 2, hasButtons ? TipAboveButtons : ButtonsMiddle, 1000);
        tipText.Object.SetActive(!hasButtons || level.SlotCount < TableController.MostSlots);
    }

    Label AddTitleRow(SceneObject header)
    {
        QuitButton = Kit.IconButton(header, Glyph.Back, Palette.Red, side: 84).At(24, 18);
        QuitButton.Clicked = OnClickCloseChallengeLevelButton;

        var retry = Kit.IconButton(header, Glyph.Restart, side: 84).At(972, 18);
        Kit.AdBadge(retry, 42).CentredAt(62, 82);
        ChallengeModeRetryButton = retry.Object.Add<ChallengeModeRetryButton>();

        var ribbon = Kit.Ribbon(header, "", Palette.Teal, width: 340, height: 88).At(370, 14);
        ribbon.Title.Case = LetterCase.Upper;
        Kit.Picture(header, new IconArt(Icon.Calendar, 84)).CentredAt(250, 60);
        hardnessChip = Kit.Chip(header, Palette.Green, width: 176).CentredAt(858, 60);
        hardnessText = Kit.Number(hardnessChip, size: 32).At(88, 27, 156);
        return ribbon.Title;
    }

    void AddPlates(SceneObject header, Label title)
    {
        var row = Kit.Row(header, spacing: 16).CentredAt(Screen.Width / 2, 190);
        var goal = AddPlate(row, GoalWidth);
        goalText = Kit.Sentence(goal, size: 36).At(112, 6, GoalWidth - 130, 86);
        clearGoalIcon = Kit.Picture(goal, new IconArt(Icon.Sparkles, 76)).CentredAt(64, 49);
        var target = goal.AddChild("Target").CentredAt(64, 49);
        target.SetActive(false);
        target.Transform.Scale = new Vector3(1.25f);
        target.Add<TargetUIControllerChallangeMode>();

        ChallengeLevelInfoArea = AddPlate(row, ChallengeModeLevelInfoArea.Width).Add<ChallengeModeLevelInfoArea>(area => area.ChallengeLevelText = title);
        ChallengeLevelTimerArea = AddPlate(row, ChallengeLevelTimerArea.Width).Add<ChallengeLevelTimerArea>();
    }

    void AddButtons()
    {
        var row = Kit.Row(Object, spacing: 20).CentredAt(Screen.Width / 2, ButtonsMiddle);

        // Nothing is ever dealt in a challenge.
        dealButton = Kit.Button(row, Texts.Get("Gameplay_Deal"), width: ButtonWidth, height: ButtonHeight, textSize: 80);
        dealButton.Interactable = false;

        var merge = row.AddChild("Merge");
        merge.Transform.Size = new Vector2(ButtonWidth, ButtonHeight);
        MergeButton = merge.Add<MergeButton>();
        tipText = Kit.Heading(Object, size: 44);
    }

    void AddBoosters()
    {
        boosterTiles = Kit.Row(Object, spacing: 56).CentredAt(Screen.Width / 2, 1720 + TileSide / 2);
        FreeMoveBoosterButton = AddTile<FreeMoveButton>(BoosterTypes.FREE_MOVE);
        ReverseBoosterButton = AddTile<ReverseButton>(BoosterTypes.REVERSE);
        UndoBoosterButton = AddTile<UndoButton>(BoosterTypes.UNDO);
        Hint = Object.AddChild("Hint").At(24, 1706, BoosterHintCard.Width, BoosterHintCard.Height).Add<BoosterHintCard>();
        Hint.Object.SetActive(false);
    }

    T AddTile<T>(BoosterTypes type) where T : ChallengeBoosterButton, new() =>
        Kit.TileButton(boosterTiles, BoosterInfo.Of(type).Icon, side: TileSide).Object.Add<T>();
}
