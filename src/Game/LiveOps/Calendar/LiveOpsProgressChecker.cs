using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;

namespace LiveOpCalendar;

/// <summary>Tells the blocking rule whether the player is in the middle of a live op.</summary>
public static class LiveOpsProgressChecker
{
    const string LavaQuestKey = "LavaQuestJSON";

    public static bool IsLiveOpInProgress(LiveOpKey key) => key == LiveOpKey.LavaQuest && IsLavaQuestInProgress();

    /// <summary>An unreadable save counts as not in progress; a started quest without a readable end, as in progress.</summary>
    public static bool IsLavaQuestInProgress()
    {
        try
        {
            return Json.Read<LavaQuestProgress>(Preferences.GetText(LavaQuestKey)) is { started: true } quest
                && quest.eventEndTime != SlashDate.NotSet
                && (!SlashDate.TryRead(quest.eventEndTime, out var end) || CloudEventClock.Now < end);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    sealed class LavaQuestProgress
    {
        public bool started = false;
        public string? eventEndTime = null;
    }
}
