namespace Quenmarsh.Vellacor.Endless;

/// <summary>How far the player is in the level, from the saved board. The difficulty engine goes by this, whatever the bar shows.</summary>
public static class CanonicalCheckpointProgress
{
    static LevelValuesVirtual? Level => GlobalVariables.CurrentLevelData;

    public static float GetDDAProgressPercent() => GetSetPlayerDataValues.GetBarType() == BarType.Classical
        ? GetSetPlayerDataValues.GetProgressInCPReal()
        : GetProgressPercentOrFallback();

    /// <summary>The last noted progress when it can't be worked out.</summary>
    public static float GetProgressPercentOrFallback() => GetProgressPercentOrFallback(out _, out _);

    public static float GetProgressPercentOrFallback(out bool usedFallback, out string fallbackReason)
    {
        usedFallback = !TryCalculateProgressPercent(out var percent, out fallbackReason);
        return usedFallback ? GetSetPlayerDataValues.GetProgressInCPReal() : percent;
    }

    /// <param name="failureReason">Goes into reports as it stands; empty when there is an answer.</param>
    public static bool TryCalculateProgressPercent(out float percent, out string failureReason)
    {
        (percent, failureReason) = (0, "");
        if (Level is not { } level)
        {
            failureReason = "CurrentLevelData veya LevelUpBalance null";
            return false;
        }

        var index = GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex();
        var way = BalancesController.Instance.GameplayLevelUpBalance;
        if (way.GetRealLevelUpPoint(index) is not { } next)
        {
            failureReason = $"Sonraki real checkpoint bulunamadi. Index={index}";
            return false;
        }

        var newest = level.LastOpenedVudoNumber;
        var distance = new CheckpointDistance(next, way.GetRealLevelUpPoint(index - 1) ?? CheckpointDistance.Start, newest, CountSaved(level.Slots, newest));
        percent = distance.Span < 1 ? 100 : Math.Clamp(distance.Share * 100, 0, 100);
        return true;
    }

    /// <summary>The ordinary coins of a value in saved slots. Without an entry a coin is ordinary, too.</summary>
    internal static int CountSaved(List<SlotVirtual> slots, int vudoNumber) => slots.Sum(slot => slot.PlacedVudoIndexes.Index()
        .Count(coin => coin.Item + 1 == vudoNumber && slot.VudoUsageTypes.ElementAtOrDefault(coin.Index) == VudoUsageType.InGameVudo));
}
