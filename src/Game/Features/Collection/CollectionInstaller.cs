using Quenmarsh.Collection;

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
        scene.Add<CollectionUIManager>();
        scene.AddPanel<CollectionPackOpeningCanvas>();
        AlbumInstaller.Install(scene);
        CollectionTestUI.Install(scene);
    }
}
