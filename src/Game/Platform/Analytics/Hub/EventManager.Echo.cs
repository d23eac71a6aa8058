namespace Quenmarsh.Vellacor.Endless;

/// <summary>Echoes of sends in the developer log.</summary>
partial class EventManager
{
    [Flags]
    public enum DebugLogTypes
    {
        None = 0,
        All = 1,
        ProgressionTelemetryOnly = 2,
        ProgressionVrelOnly = 4,
        AdsTelemetryOnly = 8,
        AdsVrelOnly = 16,
        EconomyTelemetryOnly = 32,
        EconomyVrelOnly = 64,
        AttributionAndCloudOnly = 128,
        ABAttributionAndATTOnly = 256,
        BoosterEventsOnly = 512,
        CalendarEventsOnly = 1024,
        GamePlay_ES_Only = 2048,
        Game_And_ErrorOnly = 4096,
        UIMonetization = 8192,
        DDA_ES_Only = 16384,
    }

    /// <summary>Selects the sends that are echoed. Static, so that a developer's choice survives level restarts.</summary>
    public static DebugLogTypes DebugLogType { get; set; }

    public static void ListenAllEventLogs(string methodName, string? EventName = null, EventData? additionalData = null) =>
        CustomLogger.Log($"{methodName}: {EventName}: {additionalData?.ToFormattedString(0)}", CustomLogger.Color.Yellow);

    internal static bool Echoes(DebugLogTypes kind) => (DebugLogType & (kind | DebugLogTypes.All)) != 0;

    internal static void Echo(DebugLogTypes kind, string label, string? eventName, EventData? data = null)
    {
        if (Echoes(kind))
            ListenAllEventLogs(label, eventName, data);
    }

    static DebugLogTypes EchoFlagOf(string eventName) => eventName switch
    {
        "Calendar" => DebugLogTypes.CalendarEventsOnly,
        "Progression_ES" => DebugLogTypes.ProgressionTelemetryOnly,
        "Economy_ES" => DebugLogTypes.EconomyTelemetryOnly,
        "AdWatch_ES" => DebugLogTypes.AdsTelemetryOnly,
        "Booster_ES" => DebugLogTypes.BoosterEventsOnly,
        "AB_Tests_ES" or "Attribution_ES" => DebugLogTypes.ABAttributionAndATTOnly,
        "GamePlay_ES" => DebugLogTypes.GamePlay_ES_Only,
        "Game_ES" or "Error_ES" => DebugLogTypes.Game_And_ErrorOnly,
        "DDA_ES" => DebugLogTypes.DDA_ES_Only,
        _ => DebugLogTypes.None,
    };
}
