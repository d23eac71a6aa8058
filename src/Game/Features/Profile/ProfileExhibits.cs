/*
 * Sets up a sample player for each profile screen and opens that screen. An exhibit pairs a
 * prepared save with an action that runs in the game; for the profile and edit popups the action
 * first fills in a name, cosmetics, unlocks and statistics. The name entry and the tutorial are
 * shown without that filling.
 */
using Scripts.Popups;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The profile's screens in the gallery.</summary>
public sealed class ProfileExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("profile", Player(45), static () =>
        {
            FillProfile();
            PopupActionController.ShowUserProfilePopup();
        }),
        EditTab("profile-avatars", 0),
        EditTab("profile-frames", 1),
        EditTab("profile-names", 2),
        EditTab("profile-badges", 3),
        EditTab("profile-badges-locked", 3, level: 12),
        Exhibit.InGame("profile-name-entry", Player(9), PopupActionController.ShowUserProfileCreateNamePopup),
        Exhibit.InGame("profile-tutorial", Player(12), static () => The<UserProfileTutorialLayer>()!.Object.SetActive(true)),
    ];

    /// <summary>
    /// The served level of 32 lies between the sample players: 45 is above it, and 12, used for the
    /// locked badge page, is below.
    /// </summary>
    static PreparedSave Player(int level) =>
        new PreparedSave(level).Serve("CollectionSetup", """{ "isCollectionActive": true, "collectionUnlockLevel": 32 }""");

    static Exhibit EditTab(string name, int tab, int level = 45) => Exhibit.InGame(name, Player(level), () =>
    {
        FillProfile();
        PopupActionController.ShowUserProfileEditPopup();
        // This follows the opening because the popup resets its tabs just before it shows. The
        // number is the place in the popup's list of pages, from 0 for avatars to 3 for badges.
        The<UserProfileEditPopup>()!.Tabs.ToggleTab(tab);
    });

    static void FillProfile()
    {
        var (save, unlocks) = (GlobalVariables.GameData, UserProfileUnlockRuntimeController.Instance!);
        string[] badges = [.. UserProfileAssetHolder.Current.badgeAssets.ProfileAssets.Select(static row => row!.id)];
        unlocks.UnhideMany(badges);
        // Only the first four badges are unlocked, although all are revealed.
        unlocks.UnlockMany(badges.Take(4));
        (save.UserName, save.AvatarIndex, save.FrameIndex, save.BadgeIndex, save.NameStyleIndex) = ("Robin", 0, 2, 0, 2);
        (save.FirstTryWinsCount, save.WinstreakMaxWinLifeTime, save.RaceWinCount, save.HatRushWinCount) = (31, 12, 4, 2);
        unlocks.ApplyCurrentState();
    }
}
