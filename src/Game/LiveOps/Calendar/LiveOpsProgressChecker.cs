using System.Globalization;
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
            if (Json.Read<LavaQuestProgress>(Preferences.GetText(LavaQuestKey)) is not { started: true } quest)
                return false;

            var parts = Array.ConvertAll((quest.eventEndTime ?? "").Split('/'), ParseOrNull);
            return parts is not [{ } year, { } month, { } day, { } hour, { } minute, { } second]
                || CloudEventClock.Now < new DateTime(year, month, day, hour, minute, second);
        }
        catch (Exception error) when (error is JsonException or ArgumentOutOfRangeException)
        {
            return false;
        }
    }

    static int? ParseOrNull(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    sealed class LavaQuestProgress
    {
        public bool started = false;
        public string? eventEndTime = null;
    }
}
