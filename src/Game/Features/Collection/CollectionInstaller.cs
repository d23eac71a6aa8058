/*
 * Puts the collection's parts into a level scene in one call: event manager, save and owed rewards
 * first, then the managers, analytics, screens, album and developer buttons.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the card collection to the level scene.</summary>
public static class CollectionInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerCollection>();
        scene.Add<CollectionSaveManager>();
        CollectionOwedRewards.Install(scene);
        scene.Add<CollectionManager>();
        scene.Add<CollectionDropManager>();
        scene.Add<CollectionAnalyticsListener>();
        // The condition is false for a missing config or setup as well as for an inactive
        // collection.
        EventFunctions.AddFields(CollectionAnalyticsController.AddFixedFields, order: 15, static config => config is { CollectionSetup.isCollectionActive: true });
        scene.Add<CollectionUIManager>();
        scene.AddPanel<CollectionPackOpeningCanvas>();
        AlbumInstaller.Install(scene);
        CollectionTestUI.Install(scene);
    }
}
