/*
 * Identifies a booster wherever its button, controller or buy menu is looked up.
 */
namespace Quenmarsh.Vellacor.Endless;

public enum BoosterTypes : byte { RENT, UNDO, FREE_MOVE, SHUFFLE, REVERSE, TIME_FREEZE, HAMMER, SLOT_BUY }
