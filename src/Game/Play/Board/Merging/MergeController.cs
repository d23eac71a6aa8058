namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the first coin of a new value to the player: it flies to the middle of the screen and away.</summary>
public sealed partial class MergeController : Component
{
    const float FadeSeconds = 0.3f;
    const float NextTargetDelaySeconds = 0.25f;

    /// <summary>The coin arrives before the panel of the finished level covers the page.</summary>
    const float TargetFlightSeconds = 0.45f;

    const int BadgeCount = 5;

    public static MergeController? Instance => The<MergeController>();

    /// <summary>The newest value shown in the screen centre; -1 if none since the level was opened.</summary>
    public int ShownVudo { get; private set; } = -1;

    /// <param name="uiTargetChange">True if the coin reached the current target.</param>
    public void SendOpenedVudoToCenterOfScreen(VudoBase coin, bool uiTargetChange)
    {
        ShownVudo = coin.vudoIndex;
        StartSequence(Show(coin, uiTargetChange));
    }

    public void SendChallengeVudoToTarget(VudoBase coin) => coin.MoveVudoToChallengeTargetImage();

    /// <summary>Sends stars from the merged slot to the level bar.</summary>
    public void SendProgressBadges(VudoSlot slot)
    {
        if (GamePlayUIController.Instance?.CheckPointBarUIController is { Object.IsActive: true })
            MoneyVirtualController.Instance?.SpawnBadgeVirtualAndSetForCanvas(slot.slots[0].OnScreen(), BadgeCount);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVEL_INITIALIZATION_COMPLETE, PaintNextCoin);
        this.Listen(EventTypes.NEW_VUDO_OPENED, PaintNextCoin);
    }

    IEnumerator<Wait> Show(VudoBase coin, bool uiTargetChange)
    {
        NotifyTargets(uiTargetChange);
        Tweens.Later(this, uiTargetChange ? 3 : 1.5f, SetSlotPrices);
        StageCompleteEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();
        var flight = coin.VudoMovement.MoveToCenterOfTheScreen(duration: 1, delay: 0.25f, scaleMultiplier: 1.75f, uiTargetChange);
        yield return 0.75f;
        if (!coin.Exists())
            yield break;

        Shine(true);
        yield return flight;
        Shine(false);
        if (!coin.Exists())
            yield break;

        var targets = TargetController.Instance?.GetAttachedTargetUISystem();
        if (uiTargetChange && TargetDisplayModeHelper.PlayVudoFlightToVudoTargetBar && targets?.GetCorrectTargetUI(coin.vudoIndex + 1) is { } target)
        {
            target.TargetReachSequence();
            yield return coin.VudoMovement.MoveToTargetPoint(target, TargetFlightSeconds, delay: 0, destroyDelay: 0, scaleMultiplier: 0.4f, rotateAround: true);
            AudioEnum.TargetVudoReachedUI.Raise();
            if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == false)
                targets.SetTargetValues(calledFromLoad: false, delayTime: 0);
            else
                (targets as TargetUIControllerNew)?.ShowCompleted();

            target.TargetToNormalSequence(delayTime: 0);
            yield break;
        }

        if (TargetUIControllerObjective.TryDeliverFromScreenPoint(coin.vudoIndex + 1, coin.OnScreen()))
        {
            coin.Object.Destroy();
            yield break;
        }

        targets?.SetTargetValues(calledFromLoad: false, delayTime: 0);
        coin.TurnBy(new Vector3(0, -720, 0), 1);
        yield return coin.ScaleTo(0, 1).With(Ease.InBack);
        coin.Object.Destroy();
    }

    static void SetSlotPrices()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.MAIN_MENU) == false)
            TableManager.CurrentSlots?.SetClosedSlotPriceAfterVudoOpened();
    }

    static void NotifyTargets(bool uiTargetChange)
    {
        if (TargetController.Instance is not { } targets)
            return;

        if (!uiTargetChange)
        {
            targets.RaiseTargetReachEvent(false);
            return;
        }

        // The last target shows the pre-panel immediately, so render it ahead.
        CheckpointPrePanel.Instance?.PaintSoon();
        Tweens.Later(targets, NextTargetDelaySeconds, () => targets.OnSetNextTarget?.Invoke(true));
    }
}
