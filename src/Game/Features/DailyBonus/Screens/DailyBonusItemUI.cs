using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One linked bonus: its reward, and a claimed mark, an ad button or a lock.</summary>
public sealed partial class DailyBonusItemUI : Component
{
    /// <summary>The bonus that this row claims, from 1.</summary>
    public int BonusIndex { get; set; } = 1;

    public DailyBonusItemState State { get; private set; }

    /// <summary>Endless hearts show whole minutes.</summary>
    public static Phrase AmountText(ItemReward reward) =>
        reward.IsHeart ? TimeDisplayHelper.Duration(reward.Amount / 60, 'M') : $"x{reward.Amount}";

    public void SetItem(DailyRewardBonus bonus)
    {
        var reward = bonus.ToReward();
        rewardAmount.Text = AmountText(reward);
        ShowReward(reward);
        dailyBonusFreeRewardButton.SetRewardTypeAndAmount(bonus.rewardType, bonus.Amount);
    }

    public void SetItemState(DailyBonusItemState state)
    {
        if (State == DailyBonusItemState.Open && state == DailyBonusItemState.Used)
            claimed.Pop();

        State = state;
        claimed.SetActive(state is DailyBonusItemState.Used or DailyBonusItemState.None);
        dailyBonusFreeRewardButton.Object.SetActive(state == DailyBonusItemState.Open);
        lockedButton.SetActive(state == DailyBonusItemState.Lock);
        ShowPlate();
    }
}

public enum DailyBonusItemState { None, Open, Used, Lock }
