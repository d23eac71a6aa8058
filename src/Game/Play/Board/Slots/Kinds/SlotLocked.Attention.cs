/*
 * Keeps a locked slot's display in step with the player's level and money, and opens a free slot
 * without a tap. Activation subscribes to the money indicator and to the events, then refreshes
 * the display; deactivation drops the money subscription, kills the tweens and hides the hand. The
 * start, the closing of the level-up panel and the end of the tutorial lead to
 * AutoActivateSlotIfNeeded, whose short pulse ends in OpenSlot.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Price display, tutorial hand and automatic opening.</summary>
partial class SlotLocked
{
    const float AutoActivateDelay = 3;
    const float HandFullnessPercent = 95;

    /// <summary>The last level with slots that open by themselves, where only beginners get them.</summary>
    const int LastBeginnerLevel = 3;

    Tween? tutorialHandTween;
    Tween? autoActivateTween;
    Tween? delayedActivateTween;

    /// <summary>The hand points at the slot.</summary>
    public bool IsTutorialHandShown => hand.Object.ActiveSelf;

    /// <summary>
    /// Without a remote config the result is false. With the value 1, level 3 still opens its free
    /// slots by itself and level 4 doesn't.
    /// </summary>
    static bool IsAutoActivateFreeSlotsEnabledForCurrentLevel => GlobalVariables.RemoteConfigRecord?.AutoActivateFreeSlots switch
    {
        2 => true,
        1 => GetSetPlayerDataValues.GetCheckPointRealStage() <= LastBeginnerLevel,
        _ => false,
    };

    public void InitializeSlotDecoration() => OnFetchAndCheckOpenableSlot();

    /// <summary>Shows the price, and whether the player has it, or that the slot is free.</summary>
    public void OnFetchAndCheckOpenableSlot()
    {
        if (GlobalVariables.GameData is null || GlobalVariables.CurrentLevelData is null)
            return;

        // AutoActivateSlotIfNeeded reads this flag and not IsFreeNow, so each refresh carries the
        // current level over to it.
        IsFreeByCheckpointNumber |= IsFreeNow;
        if (IsFreeNow)
            ShowFree();
        else
            ShowPrice(SlotAdaptedPrice, CheckHasAmountMoneyToOpenSlot());
    }

    /// <summary>Suppressed while the home page tutorial shows its own hand.</summary>
    /// <param name="delayTime">Seconds of game time.</param>
    public void TutorialHandActivation(bool value, float delayTime)
    {
        if (value && TutorialController.Instance is { IsHomePageTutorialActive: true })
        {
            hand.Object.SetActive(false);
            return;
        }

        // The latest request wins: a delayed show that is still pending would otherwise undo a
        // hide asked for after it.
        tutorialHandTween?.Kill();
        tutorialHandTween = Tweens.Later(this, delayTime, () => hand.Object.SetActive(value));
    }

    protected override void WhenStarted()
    {
        IsClickable = true;
        // During an unfinished tutorial this is left to OnTutorialCompleted.
        if (TutorialController.Instance is null or { IsTutorialCompleted: true })
            AutoActivateSlotIfNeeded();
    }

    protected override void WhenActive()
    {
        MoneyManager.Instance?.CheckAndFetchLockedSlotOpenableIndicators += OnFetchAndCheckOpenableSlot;
        this.Listen(EventTypes.OPENED_SLOTS_FULLNESS, OnOpenedSlotsFullness);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnLevelUpPanelClosed);
        this.Listen(EventTypes.TUTORIAL_COMPLETED, OnTutorialCompleted);
        InitializeSlotDecoration();
    }

    protected override void WhenInactive()
    {
        MoneyManager.Instance?.CheckAndFetchLockedSlotOpenableIndicators -= OnFetchAndCheckOpenableSlot;
        tutorialHandTween?.Kill();
        delayedActivateTween?.Kill();
        hand.Object.SetActive(false);
        StopAutoActivation();
    }

    void OnOpenedSlotsFullness(object? parameter)
    {
        // A fullness of 94 hides the hand and 95 leaves it, as does a rescue being pointed at.
        // This handler never shows the hand.
        if (parameter is OpenedSlotsFullnessEventParameters { FullnessPercentage: < HandFullnessPercent }
            && NoMoreMovesController.Instance is not { IsPointingAtRescue: true })
        {
            TutorialHandActivation(false, 0);
        }
    }

    void OnLevelUpPanelClosed(object? parameter)
    {
        IsFreeByCheckpointNumber |= IsFreeNow;
        AutoActivateSlotIfNeeded();
    }

    void OnTutorialCompleted(object? parameter)
    {
        delayedActivateTween?.Kill();
        // With no tutorial controller the comparison is false and the delayed way is taken. The
        // delayed call checks the setting again, so it does nothing if automatic opening is still
        // off after the 3 seconds.
        if (IsAutoActivateFreeSlotsEnabledForCurrentLevel && TutorialController.Instance?.GetTutorialVariant() >= 1)
            AutoActivateSlotIfNeeded();
        else
            delayedActivateTween = Tweens.Later(this, AutoActivateDelay, AutoActivateSlotIfNeeded);
    }

    void AutoActivateSlotIfNeeded()
    {
        // Ending the earlier pulse leaves only one OpenSlot call pending.
        StopAutoActivation();
        if (!IsAutoActivateFreeSlotsEnabledForCurrentLevel || !IsFreeByCheckpointNumber)
            return;

        // The slot opens after 0.22 + 0.38 = 0.6 seconds, unless deactivation kills the pulse
        // first.
        autoActivateTween = new TweenRow(this)
            .Append(this.ScaleTo(1.1f, 0.22f))
            .Append(this.ScaleTo(1, 0.38f).With(Ease.OutBack))
            .OnComplete(() => OpenSlot(checkPointIsActive: true));
    }

    void StopAutoActivation()
    {
        autoActivateTween?.Kill();
        // A pulse killed midway leaves an in-between scale behind.
        Object.Transform.Scale = Vector3.One;
    }
}
