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

    public bool GetHasTargetReached() => isTargetReached;
    public void SetIsTargetReached(bool value) => isTargetReached = value;
    public int GetTargetNumber() => targetNumberValue;
    public void SetTargetNumber(int value) => targetNumberValue = value;
    public int GetRequiredItemCountForTargetReach() => requiredItemCountForTargetReach;
    public int GetRemainingItemCount() => countForTargetReach;
    public void SetRemainingItemCount(int value) => countForTargetReach = value;
    public void ResetRemainingItemCount() => countForTargetReach = requiredItemCountForTargetReach;
    public bool GetTargetReachCondition() => countForTargetReach >= requiredItemCountForTargetReach;

    /// <summary>Copies the number and the reached flag, but not the counts.</summary>
    public void CopyFrom(Target other)
    {
        isTargetReached = other.isTargetReached;
        targetNumberValue = other.targetNumberValue;
    }

    /// <summary>Counts one coin. True if that reaches the target.</summary>
    public bool IncreaseTargetCounter()
    {
        countForTargetReach = Math.Max(0, Math.Min(countForTargetReach + 1, requiredItemCountForTargetReach));
        isTargetReached |= GetTargetReachCondition();
        return GetTargetReachCondition();
    }
}
