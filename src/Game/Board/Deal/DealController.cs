namespace Quenmarsh.Vellacor.Endless;

/// <summary>Deals new coins onto the open slots. It is free, and leaves one slot out.</summary>
public sealed partial class DealController : Component
{
    public static DealController? Instance => The<DealController>();

    /// <summary>From the press until the last coin has its place. Nothing else can be dealt meanwhile.</summary>
    public bool IsDealing { get; private set; }

    /// <summary>Coins that the running deal has made so far; who makes them counts here.</summary>
    public int totalSpawnedVudoCount;

    /// <summary>Deals, unless a deal is running or no slot has room.</summary>
    public void Deal() => throw new NotImplementedException();

    public static bool HasAvailableSlotForDeal(SlotController slots) => GetAvailableSlotsForDeal(slots).Count > 0;

    /// <summary>The slots that a deal may serve. Those with offered coins only when there are no others.</summary>
    public static List<SlotSystem> GetAvailableSlotsForDeal(SlotController slots) => throw new NotImplementedException();
}
