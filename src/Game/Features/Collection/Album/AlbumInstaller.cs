using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Adds the cards tab and the collection's screens to the level scene. Each is built when it is first shown.</summary>
public static class AlbumInstaller
{
    public static void Install(Scene scene)
    {
        HomePage.AddTabPage<CollectionMainCanvas>(MainPageStates.Trophies).Tapped = static () => CollectionUIManager.Instance?.TryShowDueOffer() == true;
        scene.AddPanel<CollectionOfferCanvas>();
        scene.AddPanel<CollectionTutorialCanvas>();
        scene.AddPanel<CollectionInfoCanvas>();
        scene.AddPanel<CollectionSetPagesCanvas>();
        scene.AddPanel<CollectionCardDetailCanvas>();
        scene.AddPanel<CollectionSpecialVudoDetailCanvas>();
        scene.AddPanel<CollectionPremiumBadgeDetailCanvas>();
        scene.AddPanel<CollectionBonusChestCanvas>();
        scene.AddPanel<CollectionChestOpeningCanvas>();
        scene.AddPanel<CollectionSetCompletionCanvas>();
        scene.AddPanel<CollectionSeasonCompletionCanvas>();
        scene.AddPanel<CollectionSeasonTransitionCanvas>();
    }
}
