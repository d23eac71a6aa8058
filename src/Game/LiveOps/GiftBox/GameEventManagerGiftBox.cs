/*
 * Carries the claim of a gift box to GiftBoxManager, which listens for GIFTS_CLAIMED and grants
 * the gifts.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gift box's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerGiftBox : EventBus<EventTypesGifts>
{
    public static GameEventManagerGiftBox? Instance => The<GameEventManagerGiftBox>();
}

public enum EventTypesGifts { None, GIFTS_CLAIMED }
