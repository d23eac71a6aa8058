namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The reward panel of a completed table. The gold is credited when it opens; closing it plays the flight and continues the table
/// change.
/// </summary>
public sealed partial class TableEndRewardPanel : QueuedPanel
{
    float vudoRewardAmount;
    float moneyBefore;

    public static TableEndRewardPanel? Instance => The<TableEndRewardPanel>();

    public override bool IsFullScreen => true;

    /// <summary>Must be set before each showing.</summary>
    public void SetVudoRewardAmount(float value) => vudoRewardAmount = value;

    public void OnClickContinueButton()
    {
        OnClickCloseButton();
        MoneyVirtualController.Instance?.SpawnMoneyAndCountUp(coins.Icon, CoinIcons, moneyBefore);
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

        // A level that ended together with the table has a share for the piggy bank.
        PendingRewards.PayIntoPiggyBank(PiggyBankRewardTile.PendingShare);
    }
}
