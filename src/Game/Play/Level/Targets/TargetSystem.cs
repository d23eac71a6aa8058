namespace Quenmarsh.Vellacor.Endless;

/// <summary>The targets of the table in play, in the order in which they are reached.</summary>
public sealed class TargetSystem
{
    public readonly List<Target> targets = [];

    static int CurrentIndex => GlobalVariables.CurrentLevelData.GetCurrentTargetIndex();

    /// <summary>Appends the given records without copying them.</summary>
    public void SetAllTargets(IEnumerable<Target> added) => targets.AddRange(added);

    public void AddTarget(int targetNumber) => targets.Add(new Target(targetNumber, false, 1));

    public List<Target> GetTargets() => targets;

    public Target GetCurrentTarget(int index) => targets[index];

    /// <summary>The one before the level's current target; null at the first.</summary>
    public Target? GetPreviousTarget() => CurrentIndex > 0 ? targets[CurrentIndex - 1] : null;

    /// <summary>The one after the level's current target; null at the last.</summary>
    public Target? GetNextTarget() => CurrentIndex + 1 < targets.Count ? targets[CurrentIndex + 1] : null;

    public Target GetFirstTarget() => targets[0];

    public Target GetLastTarget() => targets[^1];
}
