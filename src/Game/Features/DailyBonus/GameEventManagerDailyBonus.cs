/*
 * Carries the opened and closed signals of the daily bonus screen, between which
 * DailyBonusTimerController runs its repeating check.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily bonus's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerDailyBonus : EventBus<GameEventManagerDailyBonus.EventTypes>
{
    public enum EventTypes { DailyBonusOpened, DailyBonusClosed }

    public static GameEventManagerDailyBonus? Instance => The<GameEventManagerDailyBonus>();
}
