using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>The challenge calendar's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerCalendar : EventBus<EventTypesCalendar>
{
    public static GameEventManagerCalendar? Instance => The<GameEventManagerCalendar>();
}

public enum EventTypesCalendar { None, PLAY_BUTTON_CLICKED, DAY_SELECTED, UNLOCK_ALL_CHALLENGES_PURCHASED, ON_LEVEL_COMPLETE, CUSTOM_EVENT }

/// <param name="DayTime">The calendar day.</param>
/// <param name="LevelIndex">The order index of the challenge level assigned to it.</param>
public sealed record PlayButtonClickedEventParameters(DateTime DayTime, int DayLevelIndex, int LevelIndex);
