namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reward for a completed level. There is nothing to see of it yet: it pays at once and lets play go on.</summary>
public sealed class CheckPointPanel : Component, IUIShowItem
{
    float reward;
    int piggyBankReward;

    public static CheckPointPanel? Instance => The<CheckPointPanel>();

    public int completedRealCheckPointStage { get; set; }

    public int Priority { get; private set; } = 1;

    public Action? OnShowAction { get; set; }

    public Action? OnRemoveAction { get; set; }

    public void SetPriority(int value) => Priority = value;

    public bool GetIsFullScreen() => true;

    public void SetBadgeText(int number) { }

    public void SetRewardValue(float value) => reward = value;

    public void SetPiggyBankRewardValue(float value) => piggyBankReward = (int)value;

    public void ShowOffer()
    {
        OnShowAction?.Invoke();
        Pay();
        GameEventManager.Instance?.Raise(null, EventTypes.LEVELUP_PANEL_CLOSED);
        RemoveOffer();
        StageCompleteEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();
    }

    public void RemoveOffer()
    {
        UIShowController.Instance?.RemoveOffer(this);
        OnShowAction = null;
        OnRemoveAction?.Invoke();
        OnRemoveAction = null;
    }

    /// <summary>Takes what it pays off what was promised; others may have promised something, too.</summary>
    void Pay()
    {
        var save = GlobalVariables.GameData;
        GlobalVariables.CurrentLevelData.BorrowedMoneyFromUser -= reward;
        save.PiggyBankBorrowedMoney -= piggyBankReward;
        save.PiggyBankMoneyAmount = Math.Min(save.PiggyBankMoneyAmount + piggyBankReward, GlobalVariables.RemoteConfigRecord.PiggyBankMoneyLimit);
        MoneyManager.Instance?.ChangeMoneyAmount(reward);
        (reward, piggyBankReward) = (0, 0);
    }
}
