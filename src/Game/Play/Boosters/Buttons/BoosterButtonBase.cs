namespace Quenmarsh.Vellacor.Endless;

/// <summary>A booster's button: it shows the stock or the unlock level, and a tap uses the booster or opens the buy menu.</summary>
public abstract class BoosterButtonBase : Component
{
    const float IndicateSeconds = 1;
    const float StopIndicatingBelowPercent = 95;

    Tween? indicateTween;

    public abstract BoosterTypes BoosterType { get; }

    public bool IsIndicating => indicateTween is { IsAlive: true };

    /// <summary>Shows an ad for this booster on request. It has no control on the screen: ads are offered in the buy menu.</summary>
    public BoosterButton_Rewarded Rewarded => field ??= AddHiddenAdButton<BoosterButton_Rewarded>(Object, companion => companion.BoosterType = BoosterType);

    protected BoosterInfo Info => field ??= BoosterInfo.Of(BoosterType);

    protected virtual float IndicateStrength => 0.1f;

    /// <summary>The button of a booster in the main game; null for rent while no slot is on offer.</summary>
    public static BoosterButtonBase? Of(BoosterTypes type) =>
        type == BoosterTypes.RENT ? TableManager.CurrentSlots?.GetRentedSlot()?.RentBoosterButton : BoosterMenuUI.Instance?.ButtonOf(type);

    internal static T AddHiddenAdButton<T>(SceneObject parent, Action<T> setUp) where T : RewardedAdButtonBase, new()
    {
        var holder = parent.AddChild(typeof(T).Name);
        holder.SetActive(false);
        holder.Add<Button>();
        return holder.Add(setUp);
    }

    /// <summary>Pulses the button to draw attention.</summary>
    /// <param name="repeat">-1 repeats until cancelled.</param>
    public virtual void IndicateBooster(int repeat)
    {
        CancelIndicateTween();
        indicateTween = this.Punch(IndicateStrength, IndicateSeconds, vibrations: 1, elasticity: 0.2f);
        if (repeat < 0)
            indicateTween.Forever();
        else
            indicateTween.Loop(repeat);
    }

    public void CancelIndicateTween()
    {
        indicateTween?.Kill();
        Object.Transform.Scale = Vector3.One;
    }

    public virtual void OnClick()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) != true || !Info.IsUnlocked())
            return;

        if (Info.GetStock() > 0)
            Execute();
        else
            BuyBoosterMenu.Open(BoosterType);

        UpdateButtonUI();
    }

    /// <summary>Starts the booster after a rewarded ad, which pays for it if the stock is empty.</summary>
    public void OnRewardedCompleted()
    {
        if (Info.GetStock() < 1)
            BoosterController.Of(BoosterType)?.ChangeAmount(1, additive: false);

        Execute();
    }

    public abstract void UpdateButtonUI();

    /// <summary>Arms or uses the booster.</summary>
    protected abstract void Execute();

    protected override void WhenActive()
    {
        this.Listen([EventTypesBooster.BOOSTER_UPDATE_BUTTONS, EventTypesBooster.BOOSTER_UNLOCKED], UpdateButtonUI);
        if (BoosterType != BoosterTypes.UNDO)
            this.Listen<OpenedSlotsFullnessEventParameters>(EventTypes.OPENED_SLOTS_FULLNESS, OnFullness);

        if (GlobalVariables.GameData?.Player is not null)
            UpdateButtonUI();
    }

    protected override void WhenInactive() => CancelIndicateTween();

    void OnFullness(OpenedSlotsFullnessEventParameters board)
    {
        var isHelpNeeded = board.FullnessPercentage >= StopIndicatingBelowPercent && ControlAndCheckManager.Instance is not { CanMerge: true };
        if (!isHelpNeeded && NoMoreMovesController.Instance is not { IsPointingAtRescue: true })
            CancelIndicateTween();
    }
}
