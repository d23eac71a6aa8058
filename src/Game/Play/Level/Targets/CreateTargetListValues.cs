/*
 * Builds new target objects from a list, so that changes made in play don't reach the ones it was
 * given.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Copies the saved targets for play.</summary>
public static class CreateTargetListValues
{
    public static List<Target> SetMultipleTargetValue(IEnumerable<Target> previousTargetList) =>
        [.. previousTargetList.Select(static target => new Target(target.targetNumberValue, target.isTargetReached, target.requiredItemCountForTargetReach))];

    /// <summary>A restart keeps what was counted.</summary>
    public static List<Target> SetMultipleTargetValueAfterRestart(List<Target> previousTargetList)
    {
        // The constructor isn't given countForTargetReach, so a second pass copies it. Zip pairs
        // by position, which fits because the copy keeps order and length.
        var targets = SetMultipleTargetValue(previousTargetList);
        foreach (var (target, previous) in targets.Zip(previousTargetList))
            target.countForTargetReach = previous.countForTargetReach;

        return targets;
    }
}
