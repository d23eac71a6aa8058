using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Adds the cards tab and the collection's screens to the level scene.</summary>
public static class AlbumInstaller
{
    public static void Install(Scene scene) => HomePage.AddTab(MainPageStates.Trophies, new HomeTab
    {
        UnlockLevel = static () => GlobalVariables.RemoteConfigRecord.CollectionSetup.collectionUnlockLevel,
        CanOpen = static () => false,
    });
}
