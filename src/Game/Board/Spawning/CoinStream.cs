namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Lets coins fly onto the board one after another, those for the first slot first. The more there are, the closer they follow:
/// the last one always lands in time.
/// </summary>
public sealed class CoinStream
{
    const float BetweenCoins = 0.045f;

    readonly Dictionary<SlotSystem, float> nextStarts = [];
    readonly double begin = Time.Now;
    readonly float gap;

    /// <param name="coins">How many come onto which slot.</param>
    /// <param name="after">Seconds before the first one starts.</param>
    public CoinStream(IEnumerable<(SlotSystem Slot, int Count)> coins, float after = 0)
    {
        var slots = coins.OrderBy(static served => served.Slot.CurrentActiveSlot?.SlotIndex).ToList();
        var time = 2 * GlobalVariables.VudoMovementTimeWithoutTransition - VudoMovement.SpawnDuration;
        gap = Math.Min(BetweenCoins, time / Math.Max(1, slots.Sum(static served => served.Count) - 1));
        var start = after;
        foreach (var (slot, count) in slots)
        {
            nextStarts[slot] = start;
            start += count * gap;
        }
    }

    /// <summary>Where they come from; none = out of the DEAL button.</summary>
    public Vector3? From { get; init; }

    /// <summary>Seconds until the slot's next coin starts.</summary>
    public float TakeDelay(SlotSystem slot)
    {
        if (!nextStarts.TryGetValue(slot, out var start))
            return 0;

        nextStarts[slot] = start + gap;
        return Math.Max(0, start - (float)(Time.Now - begin));
    }
}
