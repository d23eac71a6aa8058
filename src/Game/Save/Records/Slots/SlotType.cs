/*
 * Numbers the slot kinds by position, so inserting one renumbers those after it.
 */
namespace Quenmarsh.Vellacor.Endless;

public enum SlotType : byte
{
    None,
    SlotOpened,
    SlotLocked,
    SlotInactive,
    SlotRentable,
    SlotCompleted,
}
