using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the card collection to the level scene.</summary>
[StandIn("card collection")]
public static class CollectionInstaller
{
    public static void Install(Scene scene)
    {
        HomePage.AddTab(MainPageStates.Trophies, new HomeTab
        {
            UnlockLevel = static () => GlobalVariables.RemoteConfigRecord.CollectionSetup.collectionUnlockLevel,
            CanOpen = static () => false,
        });
    }
}
