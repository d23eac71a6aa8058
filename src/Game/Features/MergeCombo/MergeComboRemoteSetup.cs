namespace Quenmarsh.MergeCombo;

/// <summary>When the combo rush opens, how long it lasts and which of its parts are on.</summary>
public sealed class MergeComboRemoteSetup
{
    public bool Enable;
    public bool BarEnabled;
    public bool MultiplierActive;
    public bool TimerActive;
    public bool RaceActive;
    public int ActivationLevel;
    public int EventDurationAsHour;
    public string StartDay = "None";

    /// <summary>Scales the rivals' target.</summary>
    public float PointMultiplier = 1;

    public static MergeComboRemoteSetup CreateDefault() => new()
    {
        Enable = true,
        BarEnabled = true,
        MultiplierActive = true,
        TimerActive = true,
        RaceActive = true,
        ActivationLevel = 22,
        EventDurationAsHour = 72,
        PointMultiplier = 1.1f,
    };
}
