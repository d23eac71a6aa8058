/*
 * Names the kinds of pooled objects; PoolingManager keys its factories and object lists by these
 * values.
 */
namespace Quenmarsh.PoolingSystem;

public enum PoolingItemTypes : byte
{
    IN_GAME_VUDO,
    HIDDEN_VUDO,
    OFFER_VUDO,
    UI_VUDO,
    RAINBOW_VUDO,
    ICED_VUDO,
    STICKED_VUDO,
    UI_BADGE,
    UI_HEART,
    UI_SHIELD,
    UI_HAT,
    UI_MERGECOMBO_ITEM,
    MERGECOMBO_SLOT_PARTICLE,
    VUDO_PARTICLE,
    VUDO_TEXT,
    UI_TARGET_FLIGHT_VUDO,
}
