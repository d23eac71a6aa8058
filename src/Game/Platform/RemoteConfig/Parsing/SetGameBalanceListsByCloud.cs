using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Merges served checkpoint and slot rows into the bucket's built-in ones, in memory. The last row of a repeated key wins.
/// A merge whose result couldn't be played throws and changes nothing.
/// </summary>
public static class SetGameBalanceListsByCloud
{
    public static void SetLevelUpActivationBalanceList(List<LevelUpPoints> levelUpPointsList, int bucket)
    {
        var balance = BalancesController.Instance.OfBucket(bucket);
        var merged = Merge(balance.LevelUpPointsList, levelUpPointsList, static row => row.VudoNumber, static (row, served) => row.PointsList = served.PointsList);

        // Rows past the end of the loop are kept, but never played.
        var loopStart = bucket == DdaTableSchedule.SawChainBucket ? DdaTableSchedule.SawChainLoopStart : DdaTableSchedule.SawHardLoopStart;
        var played = merged.FindAll(row => row.VudoNumber < loopStart + EndlessProgression.ValuesPerTable);
        RequireNone(LevelUpActivationSCO.FindErrors(new() { LevelUpPointsList = played }, loopStart));
        balance.LevelUpPointsList = merged;
        balance.Execute(loopStart);
    }

    public static void SetOpenSlotBalanceList(List<OpenSlotData> openSlotDataList, int bucket)
    {
        var balance = BalancesController.Instance.SlotsOfBucket(bucket);
        var merged = Merge(balance.OpenSlotBalances, openSlotDataList, static row => row.TableNumber, static (row, served) => row.SlotData = served.SlotData);
        RequireNone(OpenSlotBalance.FindErrors(new() { OpenSlotBalances = merged }));
        balance.OpenSlotBalances = merged;
    }

    /// <summary>A copy of the local rows, updated by key; rows with new keys are appended.</summary>
    static List<T> Merge<T>(List<T> local, List<T> served, Func<T, int> keyOf, Action<T, T> takeOver) where T : class
    {
        var merged = BuiltInSetups.Clone(local);
        var byKey = new Dictionary<int, T>();
        foreach (var row in merged)
            byKey[keyOf(row)] = row;

        foreach (var row in served)
        {
            if (byKey.TryAdd(keyOf(row), row))
                merged.Add(row);
            else
                takeOver(byKey[keyOf(row)], row);
        }

        return merged;
    }

    static void RequireNone(IEnumerable<string> errors)
    {
        if (errors.FirstOrDefault() is { } error)
            throw new InvalidDataException(error);
    }
}
