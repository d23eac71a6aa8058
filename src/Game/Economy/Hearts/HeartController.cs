namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the player's hearts. A lost one comes back after a while, also while the game is closed.</summary>
public sealed partial class HeartController : Component
{
    public const string preferenceKeyPrefix = "HeartEndless_";

    public const string AmountKey = preferenceKeyPrefix + "HeartAmount";

    /// <summary>The hearts before the last trade.</summary>
    const string BeforeTradeKey = preferenceKeyPrefix + "BeforeTrade";

    /// <summary>The last save that knows nothing of that trade.</summary>
    const string SaveBeforeTradeKey = preferenceKeyPrefix + "SaveBeforeTrade";

    public static HeartController? Instance => The<HeartController>();

    public int currentHeartAmount;

    /// <summary>No heart is lost for a while. Nobody grants that yet.</summary>
    public bool isEndlessHeartActive;

    /// <summary>One more is at stake in the level, if the player came from the home page.</summary>
    public int OwnHearts => Math.Max(0, currentHeartAmount - (GlobalVariables.GameData.BorrowedHeart ? 1 : 0));

    /// <summary>There is one left for another try.</summary>
    public bool HasOwnHeart => OwnHearts > 0;

    public bool IsHeartFull => currentHeartAmount >= GetMaxHeartAmount();

    static int SaveRevision => (int)(GlobalVariables.GameData?.SaveRevision ?? 0);

    public int GetMaxHeartAmount() => GlobalVariables.RemoteConfigRecord.ChallengeModeHeartSetup.CModeHeartCount;

    /// <param name="clampMaxLimit">What is more than the player can hold is lost.</param>
    public void ChangeCurrentHeartAmount(int value, bool clampMaxLimit = false)
    {
        if (value <= 0 && isEndlessHeartActive)
            return;

        currentHeartAmount = Math.Max(0, currentHeartAmount + value);
        if (clampMaxLimit)
            currentHeartAmount = Math.Min(currentHeartAmount, GetMaxHeartAmount());

        if (IsHeartFull)
            remainingTimeToGiveHeart = RefillPeriod;

        Preferences.SetInt(AmountKey, currentHeartAmount);
        SetLastRecordTimeHeart();
        RefreshHeartUI();
    }

    /// <summary>
    /// Gives or takes hearts for something that stands in the next save: a board put back, coins paid. If the program is killed before
    /// that save is written, the hearts are as before, too.
    /// </summary>
    public void ChangeWithNextSave(int value)
    {
        Preferences.SetInt(BeforeTradeKey, currentHeartAmount);
        Preferences.SetInt(SaveBeforeTradeKey, SaveRevision);
        ChangeCurrentHeartAmount(value);
        Preferences.Flush();
    }

    public void RaiseCountChanged(int change, HeartCountChangeType type, GainedType gained = GainedType.None) =>
        EventTypes.HEART_COUNT_CHANGED.Raise(new HeartCountChangedEventParameters(change, type, gained, isEndlessHeartActive));

    public void RefreshHeartUI()
    {
        ResourcePanelUI.Instance?.SetHeartText($"{currentHeartAmount}");
        ResourcePanelUI.Instance?.SetHeartIcon(isEndlessHeartActive);
        SetHeartTimerText();
    }

    protected override void WhenCreated()
    {
        currentHeartAmount = Preferences.GetInt(AmountKey, GetMaxHeartAmount());
        if (Preferences.Has(BeforeTradeKey) && SaveRevision <= Preferences.GetInt(SaveBeforeTradeKey))
            currentHeartAmount = Preferences.GetInt(BeforeTradeKey);

        Preferences.SetInt(AmountKey, currentHeartAmount);
        Preferences.Delete(BeforeTradeKey);
        CatchUp();
    }
}
