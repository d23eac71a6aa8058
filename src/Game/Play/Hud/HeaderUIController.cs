namespace Quenmarsh.Vellacor.Endless;

/// <summary>The settings button in the header. It ignores touches while coins move or a booster is armed.</summary>
public sealed partial class HeaderUIController : Component, IBackPressed
{
    const float MergeCooldownSeconds = 1;
    const float UnfoldSeconds = 0.75f;
    const float UnfoldedSeconds = 3;
    const float FoldSeconds = 0.25f;

    static readonly Vector3 folded = new(1, 0, 1);

    static readonly EventTypes[] busyEvents =
        [EventTypes.DealFunctionStarted, EventTypes.MERGE_STARTED, EventTypes.TRANSFER_START, EventTypes.NMM_Calculation_Started];

    static readonly EventTypes[] readyEvents =
        [EventTypes.DealFunctionEnded, EventTypes.TRANSFER_COMPLETE, EventTypes.GAME_INITIALIZATION_END];

    static readonly EventTypesBooster[] boosterStartEvents =
        [EventTypesBooster.BOOSTER_SHUFFLE_STARTED, EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED, EventTypesBooster.BOOSTER_FREE_MOVE_STARTED];

    static readonly EventTypesBooster[] boosterEndEvents =
    [
        EventTypesBooster.BOOSTER_SHUFFLE_ENDED,
        EventTypesBooster.BOOSTER_HAMMER_CANCELED,
        EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED,
        EventTypesBooster.BOOSTER_HAMMER_RETURN_ENDED,
        EventTypesBooster.BOOSTER_FREE_MOVE_CANCELED,
        EventTypesBooster.BOOSTER_FREE_MOVE_ENDED,
    ];

    Tween? openCloseSequence;

    public static HeaderUIController? Instance => The<HeaderUIController>();

    public void InteractionSettingsButton(bool value) => touches.CatchesTouches = value;

    /// <summary>Unfolds the target strip above the rest of the header for a few seconds.</summary>
    public void ExtendTargetBackground()
    {
        FoldTargetBackground();
        targetBackgroundOverrideCanvas.OverridesOrder = true;
        openCloseSequence = new TweenRow(this)
            .Append(TargetBackgroundUI.ScaleYTo(1, UnfoldSeconds))
            .Insert(UnfoldSeconds + UnfoldedSeconds, TargetBackgroundUI.ScaleYTo(0, FoldSeconds))
            .OnComplete(() => targetBackgroundOverrideCanvas.OverridesOrder = false);
    }

    /// <summary>The board isn't stuck after all. A board action that still runs frees the button when it ends.</summary>
    public void EndStuckCheck()
    {
        if (ControlAndCheckManager.Instance is not ({ IsShuffling: true } or { IsDealing: true } or { IsTransferring: true }))
            InteractionSettingsButton(true);
    }

    /// <summary>With no panel open, the back button opens the level menu. Once the level is over, it can't be given up any more.</summary>
    public bool BackPressed()
    {
        if (touches.CatchesTouches && GamePlayUIController.IsPlaying)
            UIManager.Instance?.SettingsButtonClicked();

        return true;
    }

    protected override void WhenActive()
    {
        this.Listen(busyEvents, DisableButton);
        this.Listen(readyEvents, EnableButton);
        this.Listen(EventTypes.MERGE_ENDED, EnableButtonAfterMerge);
        this.Listen(boosterStartEvents, DisableButton);
        this.Listen(boosterEndEvents, EnableButton);
    }

    protected override void WhenInactive() => FoldTargetBackground();

    void FoldTargetBackground()
    {
        openCloseSequence?.Kill();
        TargetBackgroundUI.Transform.Scale = folded;
        targetBackgroundOverrideCanvas.OverridesOrder = false;
    }

    void DisableButton(object? parameter) => InteractionSettingsButton(false);

    void EnableButton(object? parameter) => InteractionSettingsButton(true);

    void EnableButtonAfterMerge(object? parameter) => Tweens.Later(this, MergeCooldownSeconds, () => InteractionSettingsButton(true));
}
