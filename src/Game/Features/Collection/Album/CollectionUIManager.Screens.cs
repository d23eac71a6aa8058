/*
 * Turns a screen and its untyped data into a panel that is ready to show. ShowScreen calls the
 * switch, which picks the panel by screen and, where data is needed, by the data's type. The
 * generic Prepare hands the data over before RequestShowOffer, because panels such as the chest
 * opening read it when they are shown. Null or mistyped data matches no typed arm and ends in
 * null, so a new screen with data needs its own arm here.
 */
namespace Quenmarsh.Collection;

partial class CollectionUIManager
{
    /// <summary>The screen's panel with its data set; null if the data is of the wrong type.</summary>
    static CollectionPanel? Prepare(CollectionScreen screen, object? data) => (screen, data) switch
    {
        (CollectionScreen.Offer, _) => The<CollectionOfferCanvas>(),
        (CollectionScreen.Tutorial, _) => The<CollectionTutorialCanvas>(),
        (CollectionScreen.Info, _) => The<CollectionInfoCanvas>(),
        (CollectionScreen.BonusChest, _) => The<CollectionBonusChestCanvas>(),
        (CollectionScreen.PremiumBadgeDetail, _) => The<CollectionPremiumBadgeDetailCanvas>(),
        (CollectionScreen.SeasonCompletion, _) => The<CollectionSeasonCompletionCanvas>(),
        (CollectionScreen.SeasonTransition, _) => The<CollectionSeasonTransitionCanvas>(),
        (CollectionScreen.SpecialVudoPage, _) => Prepare<CollectionSetPagesCanvas>(pages => pages.PrepareSpecialVudoPage()),
        (CollectionScreen.SetPages, CollectionSetData set) => Prepare<CollectionSetPagesCanvas>(pages => pages.PrepareData(set)),
        (CollectionScreen.SetCompletion, CollectionSetData set) => Prepare<CollectionSetCompletionCanvas>(panel => panel.PrepareData(set)),
        (CollectionScreen.ChestOpening, CollectionChestOpeningPayload chest) =>
            Prepare<CollectionChestOpeningCanvas>(panel => panel.PrepareData(chest)),
        (CollectionScreen.CardDetail, CardDetailPayload card) =>
            Prepare<CollectionCardDetailCanvas>(panel => panel.PrepareData(card.SetData, card.CardInfo, card.StartPosition)),
        (CollectionScreen.SpecialVudoDetail, SpecialVudoDetailPayload coin) =>
            Prepare<CollectionSpecialVudoDetailCanvas>(panel => panel.PrepareData(coin.SetData, coin.StartPosition)),
        _ => null,
    };

    /// <summary>
    /// Fetches a panel and gives it its data. If there is no panel, setData is not called and null
    /// goes back through the switch.
    /// </summary>
    static T? Prepare<T>(Action<T> setData) where T : CollectionPanel
    {
        var panel = The<T>();
        if (panel is not null)
            setData(panel);

        return panel;
    }

    /// <summary>
    /// A null panel ends here without an error: nothing is shown, whether the data did not fit or
    /// the panel was missing.
    /// </summary>
    partial void ShowScreen(CollectionScreen screen, object? data) => Prepare(screen, data)?.RequestShowOffer();

    /// <summary>
    /// Goes through TheCreated, not The, and does nothing when that returns null.
    /// </summary>
    partial void CloseTutorial() => TheCreated<CollectionTutorialCanvas>()?.OnClickCloseButton();
}
