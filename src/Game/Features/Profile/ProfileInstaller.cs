/*
 * Puts the unlock controller, the tutorial, the popups and the home page button into a scene, then
 * adds a debug section. The section's buttons change the unlock state through the controller
 * created here, one row id at a time.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the profile to the level scene.</summary>
public static class ProfileInstaller
{
    public static void Install(Scene scene)
    {
        // The edit popup listens for unlock changes only if it finds a controller when it becomes
        // active, so this is added ahead of the popups.
        var unlocks = scene.Add<UserProfileUnlockRuntimeController>();
        UserProfileTutorialController.Install(scene);
        scene.AddPanel<UserProfileTutorialLayer>();
        scene.AddPanel<UserProfilePopup>();
        scene.AddPanel<UserProfileCreateNamePopup>();
        scene.AddPanel<UserProfileEditPopup>();
        HomePage.AddButton<HomePageProfileButton>(HomePlace.Avatar);

        scene.DebugSection("Profile")
            .Info(static () => ProfileAssetIdNaming.BuildValidationViews(UserProfileAssetHolder.Current).Summary)
            .Button("Unlock premium items", () => ForPremiumIds(unlocks.DebugUnlockById))
            .Button("Lock premium items", () => ForPremiumIds(unlocks.DebugLockById))
            .Button("Reveal premium items", () => ForPremiumIds(unlocks.DebugUnhideById))
            .Button("Hide premium items", () => ForPremiumIds(unlocks.DebugHideById))
            .Button("Reset unlocks", unlocks.DebugResetUnlockSave);
    }

    static void ForPremiumIds(Action<string> change)
    {
        // Rows whose base content is None count as not premium, and the debug buttons leave them
        // alone.
        foreach (var row in UserProfileAssetHolder.Current.Rows.Where(static row => row.baseContent != ProfileContentType.None))
            change(row.id);
    }
}
