namespace Quenmarsh.Vellacor.Endless;

/// <summary>Celebrates a completed challenge level. It pays the level's gold only while the calendar, which has its own gifts, is off.</summary>
public sealed partial class ChallengeModeLevelComplete : ChallengePopup, ILanguageChanged
{
    const string PurchaseName = "challenge_level_completed";
    const int FlyingGoldCount = 10;

    Tween? pulse;

    public override void ShowOffer()
    {
        UIManager.Instance?.ActivationChallengeModeCompleteUI(true);
        OnShowAction?.Invoke();
    }

    public void OnClickContinueButton()
    {
        if (Flow is not { } flow || !TryCloseLevel(ChallengeLevelCloseType.Complete, () => GiveCompletionReward(flow.GetChallengeLevelRewardAmount())))
            return;

        EventTypesChallengeMode.CHALLENGE_CONTINUE_CLICKED_ON_LEVELCOMPLETE.Raise();
        ChallengeDay.LeaveCompleted();
    }

    public void LanguageChanged() => Popup!.Title.Text = ChallengeDay.IsCalendarOn ? ChallengeDay.LongDate : Texts.Get("Challenge_CompleteTitle");

    protected override void OnShown()
    {
        AudioEnum.LevelCompleted.Raise();
        LanguageChanged();
        FetchContinueWithRewardOrNot(Flow?.GetChallengeLevelRewardAmount() ?? 0);
        pulse = ShowLate(ContinueButton).OnComplete(() => pulse = ContinueButton.ScaleTo(1.05f, 0.5f).Forever(toAndFro: true));
    }

    protected override void WhenInactive()
    {
        pulse?.Kill();
        base.WhenInactive();
    }

    void GiveCompletionReward(int amount)
    {
        if (ChallengeDay.IsCalendarOn)
            return;

        EventManager.Instance?.SendMoneyEvent(PurchaseName, ProcessType.Earned, amount);
        MoneyManager.Instance?.ChangeMoneyAmount(amount);
        SaveLoadController.Instance?.RequestGameDataSave();
        if (amount >= 1)
            MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(ContinueButton.OnScreen(), FlyingGoldCount);
    }
}
