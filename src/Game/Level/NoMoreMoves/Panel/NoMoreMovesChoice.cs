namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ways out of a stuck board: play on, for coins or for a film, or give up. Where playing on is free, nobody is asked to give up.</summary>
public sealed partial class NoMoreMovesChoice : Component
{
    static NoMoreMovesController? Controller => NoMoreMovesController.Instance;

    /// <summary>A film is for those who can't pay. Where the price rises with each use, it helps once.</summary>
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
