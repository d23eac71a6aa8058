using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Knows whether the challenge calendar is unlocked. It is in no scene yet.</summary>
[StandIn("challenge")]
public sealed class CalendarHandler : Component
{
    public static CalendarHandler? Instance => The<CalendarHandler>();

    public bool IsCalendarUnlocked => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.CalendarOfferLevel;

    /// <summary>Whether the day's challenge level is stored as completed. No level can be completed yet.</summary>
    public bool GetLevelIsComplete(DateTime date) => false;
}
