/*
 * Turns album events and direct calls into panels on screen. ListenToAlbum connects the bus events
 * to handlers, those with a parameter check its type, and Show finds the panel, lets it take its
 * data and asks for it to be shown. The bonus chest and info screens have public methods instead
 * of a bus event here.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The screens that open at once from the album. A bus parameter of the wrong type is ignored.</summary>
partial class CollectionUIManager
{
    public void ShowBonusChestCanvas() => Show<CollectionBonusChestCanvas>();

    public void ShowInfoCanvas() => Show<CollectionInfoCanvas>();

    /// <summary>
    /// Does nothing if there is no such panel. The data goes in before the request, so that the
    /// panel doesn't open with what an earlier card or set left in it.
    /// </summary>
    static void Show<T>(Action<T>? prepare = null) where T : CollectionPanel
    {
        if (The<T>() is not { } panel)
            return;

        prepare?.Invoke(panel);
        panel.RequestShowOffer();
    }

    static void ShowSetPagesCanvas(object? parameter)
    {
        if (parameter is CollectionSetData set)
            Show<CollectionSetPagesCanvas>(pages => pages.PrepareData(set));
    }

    /// <summary>
    /// Shares its panel with ShowSetPagesCanvas; the prepare call decides which pages it holds.
    /// </summary>
    static void ShowSpecialVudoPage() => Show<CollectionSetPagesCanvas>(static pages => pages.PrepareSpecialVudoPage());

    static void ShowCardDetailCanvas(object? parameter)
    {
        if (parameter is CardDetailPayload card)
            Show<CollectionCardDetailCanvas>(panel => panel.PrepareData(card.SetData, card.CardInfo, card.StartPosition));
    }

    static void ShowSpecialVudoDetailCanvas(object? parameter)
    {
        if (parameter is SpecialVudoDetailPayload coin)
            Show<CollectionSpecialVudoDetailCanvas>(panel => panel.PrepareData(coin.SetData, coin.StartPosition));
    }

    static void ShowPremiumBadgeDetailCanvas() => Show<CollectionPremiumBadgeDetailCanvas>();

    static void ShowChestOpeningCanvas(object? parameter)
    {
        if (parameter is CollectionChestOpeningPayload chest)
            Show<CollectionChestOpeningCanvas>(panel => panel.PrepareData(chest));
    }

    void ListenToAlbum()
    {
        this.Listen(CollectionEventTypes.SET_DETAIL_OPENED, ShowSetPagesCanvas);
        this.Listen(CollectionEventTypes.CARD_DETAIL_OPENED, ShowCardDetailCanvas);
        this.Listen(CollectionEventTypes.PREMIUM_BADGE_DETAIL_OPENED, ShowPremiumBadgeDetailCanvas);
        this.Listen(CollectionEventTypes.CHEST_PURCHASED, ShowChestOpeningCanvas);
        this.Listen(CollectionEventTypes.SPECIAL_VUDO_PAGE_OPENED, ShowSpecialVudoPage);
        this.Listen(CollectionEventTypes.SPECIAL_VUDO_DETAIL_OPENED, ShowSpecialVudoDetailCanvas);
    }
}
