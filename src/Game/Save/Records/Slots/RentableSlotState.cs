/*
 * Lists a rentable slot's states; an unset field is Buy.
 */
namespace Quenmarsh.Vellacor.Endless;

public enum RentableSlotState : byte { Buy, Opened }
