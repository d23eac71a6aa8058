namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The reward for a completed table. The coins are the player's as soon as it opens; closing it lets them fly to the purse and leads on to the
/// next table.
/// </summary>
public sealed partial class TableEndRewardPanel : QueuedPanel
{
    float vudoRewardAmount;
    float moneyBefore;

    public static TableEndRewardPanel? Instance => The<TableEndRewardPanel>();

    public override bool IsFullScreen => true;

    /// <summary>To be set anew each time, before it is shown.</summary>
    public void SetVudoRewardAmount(float value) => vudoRewardAmount = value;

    public void OnClickContinueButton()
    {
        OnClickCloseButton();
        ResourcePanelUI.Instance?.CollectMoney(coins.Icon, moneyBefore, CoinIcons);
    }

    protected override void WhenActive()
    {
        AudioEnum.EarnReward.Raise();
        Refresh();
        GiveRewardDirectly();
        base.WhenActive();
    }

    void GiveRewardDirectly()
    {
        moneyBefore = GetSetPlayerDataValues.GetMoney();
        if (PendingRewards.Pay(vudoRewardAmount) is > 0 and var paid)
            EventManager.Instance?.SendMoneyEvent("stage_complete", ProcessType.Earned, (int)paid);

        vudoRewardAmount = 0;
    }
}
