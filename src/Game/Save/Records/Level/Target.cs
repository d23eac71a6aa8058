namespace Quenmarsh.Vellacor.Endless;

/// <summary>A coin value the player must open on a table, and how often before it counts as reached.</summary>
public sealed class Target : BaseData
{
    public bool isTargetReached;
    public int targetNumberValue;
    public int requiredItemCountForTargetReach;
    public int countForTargetReach;

    public Target() { }

    public Target(int targetNumber, bool isReached, int requiredItemCount)
    {
        targetNumberValue = targetNumber;
        isTargetReached = isReached;
        requiredItemCountForTargetReach = Math.Clamp(requiredItemCount, 1, 9999);
    }
}
