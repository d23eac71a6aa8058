/*
 * Carries piggy bank events between the controller, the home page button and the panel, so that
 * they needn't call each other for every change.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The piggy bank's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerPiggyBank : EventBus<EventTypesPiggyBank>
{
    public static GameEventManagerPiggyBank? Instance => The<GameEventManagerPiggyBank>();
}

/// <summary>
/// PiggyBankCompleted is fixed at 5, so 4 stays unused and PiggyBankMainPageAnimate is 6.
/// </summary>
public enum EventTypesPiggyBank
{
    PiggyBankOpened,
    PiggyBankClosed,
    PiggyBankMoneyChange,
    PiggyBankBreak,
    PiggyBankCompleted = 5,
    PiggyBankMainPageAnimate,
}

/// <param name="currentMoneyInPiggyBank">The amount before the change.</param>
public sealed record PiggyBankMoneyAddEventParameters(float currentMoneyInPiggyBank, float addedMoneyToPiggyBank);
