namespace Quenmarsh.Vellacor.Endless;

/// <summary>A number of coins of one value to collect, and how many of them have arrived or are flying.</summary>
public sealed class ObjectiveGoal(int vudoNumber, int requiredCount)
{
    public int VudoNumber { get; } = vudoNumber;

    public int RequiredCount { get; } = requiredCount;

    public int ArrivedCount { get; set; }

    public int PendingFlightCount { get; set; }

    /// <summary>A retired goal no longer counts.</summary>
    public bool IsRetired { get; set; }

    /// <summary>A new value's first coin is on its way through the screen centre.</summary>
    public bool IsAwaitingDirectDelivery { get; set; }

    public bool IsFilled => ArrivedCount >= RequiredCount;

    public int CommittedCount => ArrivedCount + PendingFlightCount;
}
