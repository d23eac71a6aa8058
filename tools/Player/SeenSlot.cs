using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>An open slot as the player sees it.</summary>
/// <param name="Coins">From the rear to the front.</param>
/// <param name="IsBlocked">Under frost, wood, ropes or a closed shutter.</param>
/// <param name="Color">The value that a coloured slot asks for; null for other slots.</param>
/// <param name="Places">Fewer where planks stand.</param>
/// <param name="UnderGlass">How many places at the rear a glass pane covers.</param>
sealed record SeenSlot(SeenCoin[] Coins, bool IsBlocked, int Places, int? Color, int UnderGlass)
{
    public static SeenSlot Of(VudoSlot slot) => new(
        [.. slot.GetAllAttachedCoins().Select(SeenCoin.Of)],
        !InGameElementBehaviorLookup.IsSlotInteractionAllowed(slot),
        slot.GetSlotPlacePointsCount(),
        slot.GetAttachedSlotSystem() is { } system && system.GetHasColoredSlot() ? system.GetColoredSlotCurrentVudoIndex() : null,
        slot.GetAttachedSlotSystem() is { } holder && holder.GetHasGlassBlocker() ? holder.GetGlassBlockerBlockedVudoCount() : 0);
}
