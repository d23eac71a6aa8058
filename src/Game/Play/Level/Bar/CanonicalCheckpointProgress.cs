namespace Quenmarsh.Vellacor.Endless;

/// <summary>Level progress computed from the saved board. The difficulty engine uses this, not the value the bar shows.</summary>
public static class CanonicalCheckpointProgress
{
    static LevelValuesVirtual? Level => GlobalVariables.CurrentLevelData;

    public static float GetDDAProgressPercent() => GetSetPlayerDataValues.GetBarType() == BarType.Classical
        ? GetSetPlayerDataValues.GetProgressInCPReal()
        : GetProgressPercentOrFallback();

    /// <summary>Falls back to the last stored progress if it can't be computed.</summary>
    public static float GetProgressPercentOrFallback() => GetProgressPercentOrFallback(out _, out _);

    public static float GetProgressPercentOrFallback(out bool usedFallback, out string fallbackReason)
    {
        usedFallback = !TryCalculateProgressPercent(out var percent, out fallbackReason);
        return usedFallback ? GetSetPlayerDataValues.GetProgressInCPReal() : percent;
    }

    /// <param name="failureReason">Sent to analytics unchanged; empty on success.</param>
    public static bool TryCalculateProgressPercent(out float percent, out string failureReason)
    {
        (percent, failureReason) = (0, "");
        if (Level is not { } level)
        {
            failureReason = "CurrentLevelData veya LevelUpBalance null";
            return false;
        }

        var index = GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex();
        var progression = BalancesController.Instance.GameplayLevelUpBalance;
        if (progression.GetRealLevelUpPoint(index) is not { } next)
        {
            failureReason = $"Sonraki real checkpoint bulunamadi. Index={index}";
            return false;
        }

        var newest = level.LastOpenedVudoNumber;
        var distance = new CheckpointDistance(next, progression.GetRealLevelUpPoint(index - 1) ?? CheckpointDistance.Start, newest, CountSaved(level.Slots, newest));
        percent = distance.Span < 1 ? 100 : Math.Clamp(distance.Share * 100, 0, 100);
        return true;
    }

    /// <summary>Counts the ordinary coins of a value in saved slots. A coin without a usage entry is ordinary.</summary>
    internal static int CountSaved(List<SlotVirtual> slots, int vudoNumber) => slots.Sum(slot => slot.PlacedVudoIndexes.Index()
        .Count(coin => coin.Item + 1 == vudoNumber && slot.VudoUsageTypes.ElementAtOrDefault(coin.Index) == VudoUsageType.InGameVudo));
}
