using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The counter in the level's header: the lightning of this level and the multiplier. Combos fly into it.</summary>
public sealed class MergeComboLightningsCanvas : Component
{
    const float Width = 172;
    const float Left = 24;
    const float Right = Screen.Width - Left - Width;
    const float Top = 128;

    /// <summary>In place of the level's title, between hearts and gold.</summary>
    const float LadderWidth = 420;
    const float LadderTop = -4;

    SceneObject chip = null!;
    Label count = null!;
    Picture plate = null!;
    Label multiplier = null!;
    MergeComboMultiplierPanelOnBar ladder = null!;
    bool isLeft = true;

    /// <summary>A level begins, and its multiplier hasn't been shown.</summary>
    bool isNewLevel = true;

    /// <summary>Null until a level has been shown.</summary>
    public static MergeComboLightningsCanvas? Instance => TheCreated<MergeComboLightningsCanvas>();

    /// <summary>Where the lightning lands.</summary>
    public IPlaced ActiveItemFlightTarget => chip;

    static bool CanShow => MergeComboController.Instance is { IsRunning: true } && !GameStateManager.IsInChallenge;

    /// <summary>The side that the target display leaves free.</summary>
    public void SetIndicatorSide(bool useLeft)
    {
        isLeft = useLeft;
        chip?.At(isLeft ? Left : Right, Top);
        ladder?.RevealsFromRight = !isLeft;
    }

    public void Refresh()
    {
        chip.SetActive(CanShow);
        if (!CanShow)
            return;

        count.Text = Kit.Amount(PointsInLevel);
        multiplier.Text = Texts.Get("HatRush_MultiplierFormat", MergeComboPointsController.Multiplier);
        plate.Object.SetActive(!ladder.IsShowing);
    }

    /// <summary>The lightning of a combo has landed.</summary>
    public void Land()
    {
        Refresh();
        chip.Beat(1.2f);
        Particles.PlayOnce(chip, Effects.Sparkles);
    }

    protected override void BuildLook()
    {
        chip = Object.AddChild("Lightning");
        chip.Transform.Size = new Vector2(Width, 116);
        Kit.Glow(chip, 110, SKColor.Parse("#FFE95A").Fade(0.9f)).CentredAt(40, 40);
        var board = Kit.Picture(chip, new EventBoardArt(Width, 70, ComboColors.BoardTop, ComboColors.BoardFoot, 35)).At(0, 0);
        board.CatchesTouches = true;
        board.Object.Add<Button>().Clicked = OnButtonClicked;
        Kit.Picture(chip, new BoltArt(92, 8)).CentredAt(34, 33);
        count = Kit.Number(chip, size: 40, on: ComboColors.Night).At(112, 35, 100);
        plate = Kit.Picture(chip, new ButtonArt(92, 52, ComboColors.Plate) { Radius = 20, Lip = 6 }).At(66, 60);
        multiplier = Kit.Number(plate, size: 34, on: ComboColors.Plate.Dark(0.55f)).At(46, 23, 84);
        var title = GamePlayUIController.Instance?.CheckPointBarUIController.badgeText;
        ladder = MergeComboMultiplierPanelOnBar.Add(Object, LadderWidth, new BatteryArt(CellWidth: 115), title).At((Screen.Width - LadderWidth) / 2, LadderTop);
        ladder.Closed = ShowMultiplier;
        SetIndicatorSide(isLeft);
        Object.Add<MergeComboTargetModeController>(static modes => modes.ModeSettings = [new(MergeComboTargetModeController.IndicatorSide.Left, 0, 1, 2, 3)]);
    }

    protected override void WhenActive()
    {
        foreach (var type in (EventTypes[])[EventTypes.LEVEL_START, EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.GAME_STATE_CHANGED])
            this.Listen(type, Refresh);

        this.Listen(EventTypes.GAME_STATE_CHANGED, BeginLevel);
        this.Listen(EventTypesMergeCombo.MergeComboStateChanged, BeginLevel);
        this.Listen(EventTypesMergeCombo.MergeComboStateChanged, Refresh);
        BeginLevel();
        Refresh();
    }

    /// <summary>The header also goes while a page covers it, but only at home has the player left the level.</summary>
    protected override void WhenInactive() => isNewLevel |= GameStateManager.IsAtHome;

    /// <summary>Each level begins with the multiplier: what the last win has brought, or that a restart has lost it.</summary>
    void BeginLevel()
    {
        if (!isNewLevel || !GamePlayUIController.IsPlaying || !CanShow)
            return;

        isNewLevel = false;
        ladder.Initialize(MergeComboStreakCountBefore, MergeComboStreakCount);
    }

    void ShowMultiplier()
    {
        Refresh();
        plate.Pop();
    }

    /// <summary>Opens the rewards page over the level.</summary>
    static void OnButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true)
            EventTypesMergeCombo.MergeComboRewardsPanelOpen.Raise();
    }
}
