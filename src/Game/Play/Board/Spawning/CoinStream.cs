namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Schedules the start times of spawned coins, slot by slot. With more coins the gaps shrink
/// so that the last coin lands in time.
/// </summary>
public sealed class CoinStream
{
    const float CoinStaggerSeconds = 0.045f;

    readonly Dictionary<SlotSystem, float> nextStarts = [];
    readonly double begin = Time.Now;
    readonly float gap;

    /// <param name="coins">How many come onto which slot.</param>
    /// <param name="after">Seconds before the first one starts.</param>
    public CoinStream(IEnumerable<(SlotSystem Slot, int Count)> coins, float after = 0)
    {
        var slots = coins.OrderBy(static served => served.Slot.CurrentActiveSlot?.SlotIndex).ToList();
        var time = 2 * GlobalVariables.VudoMovementTimeWithoutTransition - VudoMovement.SpawnDuration;
        gap = Math.Min(CoinStaggerSeconds, time / Math.Max(1, slots.Sum(static served => served.Count) - 1));
        var start = after;
        foreach (var (slot, count) in slots)
        {
            nextStarts[slot] = start;
            start += count * gap;
        }
    }

    /// <summary>Start position; null uses the DEAL button.</summary>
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
