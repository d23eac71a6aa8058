namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's gold. The balance changes at once; the resource bar then counts to it.</summary>
[Order(ExecutionOrder.Wallet)]
public sealed class MoneyManager : Component
{
    const float CountingSeconds = 0.5f;

    Tween? counting;

    public static MoneyManager? Instance => The<MoneyManager>();

    /// <summary>True while the counter runs towards the balance, or waits to.</summary>
    public bool IsCounting => counting is { IsAlive: true };

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>Raised when the counter stops, so that locked slots can update their affordability.</summary>
    public event Action? CheckAndFetchLockedSlotOpenableIndicators;

    /// <summary>Raised with each value that the resource bar should show.</summary>
    public event Action<float>? MoneyShown;

    /// <summary>The balance can go negative: callers check affordability first.</summary>
    /// <param name="value">Negative to spend.</param>
    /// <param name="delay">Seconds before the number begins to count.</param>
    /// <param name="completePurchase">Runs after the balance changes and before any event is raised.</param>
    /// <param name="countsForMissions">False if a claim has counted its gold under its own id.</param>
    public void ChangeMoneyAmount(float value, float delay = 0, Action? completePurchase = null, bool countsForMissions = true)
    {
        var level = GlobalVariables.CurrentLevelData;
        var before = GetCurrentMoneyAmount();
        CountInCheckpoint(value);
        if (value > 0 && countsForMissions)
            MissionHandler.Instance?.Progress(MissionType.GoldEarn, (int)value);

        counting?.Kill();
        SetCurrentMoneyAmount(MathF.Ceiling(before + value));

        // The purchase popups animate the change themselves.
        if (GlobalVariables.IsIAPRewardVisualPending)
        {
            completePurchase?.Invoke();
            return;
        }

        var change = new MoneyAmountChangedEventParameters(value, GetCurrentMoneyAmount());
        completePurchase?.Invoke();
        EventTypes.MONEY_AMOUNT_CHANGED.Raise(change);
        if (GlobalVariables.CurrentLevelData == level)
            Count(before, delay);
    }

    public void SpendMoney(float amount, Action? completePurchase = null) => ChangeMoneyAmount(-amount, 0, completePurchase);

    public float GetCurrentMoneyAmount() => GlobalVariables.CurrentLevelData.CurrentMoneyAmount;

    /// <summary>Sets the balance without raising an event or updating the display.</summary>
    public void SetCurrentMoneyAmount(float value)
    {
        GlobalVariables.CurrentLevelData.CurrentMoneyAmount = value;
        EventManager.Instance?.RefreshVudoBalanceForVrelIfReady();
    }

    /// <summary>Writes the balance and shows it at once.</summary>
    public void SetMoneyAmount(float value)
    {
        GlobalVariables.CurrentLevelData.CurrentMoneyAmount = MathF.Ceiling(value);
        SetMoneyAmountToResourceUI(GetCurrentMoneyAmount());
    }

    public void SetMoneyAmountWithoutAnimation(float value) => SetCurrentMoneyAmount(MathF.Ceiling(GetCurrentMoneyAmount() + value));

    /// <summary>Animates the counter from a value to the current balance.</summary>
    public void AnimateMoneyAmount(float from, float delay = 0) => Count(from, delay);

    /// <summary>Lets prices and locked slots catch up with a change that a purchase popup has presented.</summary>
    public void AnnounceBalance()
    {
        EventTypes.MONEY_AMOUNT_CHANGED.Raise(new MoneyAmountChangedEventParameters(0, GetCurrentMoneyAmount()));
        RefreshLockedSlotIndicators();
    }

    /// <summary>Lets each locked slot show its price, and whether the player has it.</summary>
    public void RefreshLockedSlotIndicators() => CheckAndFetchLockedSlotOpenableIndicators?.Invoke();

    public void SetMoneyAmountToResourceUI(float money) => MoneyShown?.Invoke(money);

    protected override void WhenInactive()
    {
        counting?.Kill();
        CheckAndFetchLockedSlotOpenableIndicators = null;
    }

    void Count(float from, float delay)
    {
        counting?.Kill();
        counting = Tweens.Value(this, from, GetCurrentMoneyAmount(), CountingSeconds, SetMoneyAmountToResourceUI)
            .With(Ease.Linear)
            .After(delay)
            .OnComplete(() =>
            {
                SetMoneyAmountToResourceUI(GetCurrentMoneyAmount());
                CheckAndFetchLockedSlotOpenableIndicators?.Invoke();
            });
    }

    static void CountInCheckpoint(float value)
    {
        var amount = (int)MathF.Ceiling(Math.Abs(value));
        if (value < 0)
            Player.SpentMoneyInCheckpoint += amount;
        else if (value > 0)
            Player.EarnedMoneyInCheckpoint += amount;
    }
}
