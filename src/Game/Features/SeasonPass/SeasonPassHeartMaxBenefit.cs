namespace Quenmarsh.SeasonPass;

/// <summary>
/// The golden pass's higher heart cap. It ends with the season's time, before the season is closed. A season that begins after now has it
/// already, or a clock that is behind would take the hearts.
/// </summary>
public static class SeasonPassHeartMaxBenefit
{
    public static bool IsGoldenPassHeartCapActive() => HasBenefit(SeasonPassSaveManager.Instance?.Data, Time.UtcNow);

    public static bool HasBenefit(SeasonPassSaveData? season, DateTime utcNow) =>
        season is { IsVip: true, CurrentState: not SeasonPassState.Disable }
        && SeasonPassCycleTime.TryGetUtcBounds(season, out _, out var end) && utcNow <= end;
}
