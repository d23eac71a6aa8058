namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The player's purse. Whoever gives or takes coins in play goes through it: the balance changes at once, the number on the
/// resource bar counts after it.
/// </summary>
[Order(ExecutionOrder.Wallet)]
public sealed class MoneyManager : Component
{
    const float CountingSeconds = 0.5f;

    Tween? counting;

    public static MoneyManager? Instance => The<MoneyManager>();

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>A count has ended: slots that can be afforded now may say so.</summary>
    public event Action? CheckAndFetchLockedSlotOpenableIndicators;

    /// <summary>Shows a balance on the resource bar.</summary>
    public event Action<float>? MoneyShown;

    /// <summary>Spending more than there is makes the balance negative: callers ask first.</summary>
    /// <param name="value">Negative to take coins.</param>
    /// <param name="delay">Seconds before the number begins to count.</param>
    /// <param name="completePurchase">Run right after the balance changed, before anyone hears of it.</param>
    public void ChangeMoneyAmount(float value, float delay = 0, Action? completePurchase = null)
    {
        var level = GlobalVariables.CurrentLevelData;
        var before = GetCurrentMoneyAmount();
        CountInCheckpoint(value);
        counting?.Kill();
        SetCurrentMoneyAmount(MathF.Ceiling(before + value));

        // The reward screens play their own coins then.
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

    /// <summary>Writes the balance as given; nobody in the game is told and nothing is shown.</summary>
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

    /// <summary>Lets the number count up to the balance that is there already.</summary>
    public void AnimateMoneyAmount(float from) => Count(from, 0);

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
