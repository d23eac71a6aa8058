using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The collection's bus. It delivers nothing while the collection is switched off.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerCollection : EventBus<CollectionEventTypes>
{
    public static GameEventManagerCollection? Instance => The<GameEventManagerCollection>();

    public override void Raise(object? parameter, CollectionEventTypes type)
    {
        if (MainPageFeatureGate.IsCollectionSetupActive)
            base.Raise(parameter, type);
    }
}

public enum CollectionEventTypes : byte
{
    SEASON_ENDED,
    NEW_SEASON_STARTED,

    /// <summary>Carries the list of <see cref="CardDropResult"/>.</summary>
    PACK_OPENED,

    /// <summary>Carries the <see cref="CollectionCardInfo"/>, or nothing from the developer panel.</summary>
    CARD_RECEIVED,

    /// <summary>Carries the stars earned.</summary>
    DUPLICATE_CONVERTED,

    CARD_DETAIL_OPENED,
    CARD_DETAIL_CLOSED,
    SET_READY_TO_CLAIM,
    SET_COMPLETED,
    SET_DETAIL_OPENED,
    SET_DETAIL_CLOSED,
    SPECIAL_VUDO_PAGE_OPENED,
    SPECIAL_VUDO_DETAIL_OPENED,
    SPECIAL_VUDO_DETAIL_CLOSED,
    GRAND_PRIZE_CLAIMED,
    PREMIUM_BADGE_DETAIL_OPENED,
    BONUS_CHEST_OPENED,
    BONUS_CHEST_CLOSED,
    SPEND_STARS,
    CHEST_PURCHASED,
    ANY_TOOLTIP_OPENED,
}
