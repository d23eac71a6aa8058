namespace Quenmarsh.Vellacor.Endless;

/// <summary>The buttons of a stuck board: play on for gold or a rewarded ad, or give up. Give up is hidden while playing on is free.</summary>
public sealed partial class NoMoreMovesChoice : Component
{
    static NoMoreMovesController? Controller => NoMoreMovesController.Instance;

    /// <summary>The ad is offered only to players who can't pay, and only once if the price rises with each use.</summary>
    static bool CanRevive =>
        NoMoreMovesReviveButton.CanShowByRVCap() && ReviveWithAttempt.CanShowRevive()
        && ControlAndCheckManager.Instance?.HasAmountMoney(Controller?.PlayOnPrice ?? 0) == false
        && !(GetSetPlayerDataValues.IsIncrementalPlayOn() && GetSetPlayerDataValues.GetPlayOnIncreasePriceCountInCP() > 0);

    protected override void WhenActive()
    {
        this.Listen(EventTypes.MONEY_AMOUNT_CHANGED, ShowButtons);
        ShowButtons(null);
    }

    void ShowButtons(object? parameter)
    {
        giveUpButton.Object.SetActive(Controller is not { PlayOnPrice: 0 });
        reviveButton.Object.SetActive(Controller is { HasPendingReviveReward: true } || CanRevive);
    }
}
