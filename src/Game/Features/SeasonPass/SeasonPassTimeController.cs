namespace Quenmarsh.SeasonPass;

/// <summary>Keeps the season's start and end. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassTimeController : Component
{
    public static SeasonPassTimeController? Instance => The<SeasonPassTimeController>();

    /// <summary>Gives a season without dates its dates and its reward layout.</summary>
    public void InitializeDates() { }
}
