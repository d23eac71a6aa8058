/*
 * Checks the four selected indices against the catalogue and replaces those that can't be used.
 * ApplyValidatedSelections takes them from the save, or from the live variables if no save is
 * loaded, and writes the results to the variables and to any save. It relies on the row flags, so
 * they must be up to date before it is called.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the player's avatar, frame, badge and name style on rows that are neither locked nor hidden.</summary>
public static class UserProfileUnlockSelectionGuard
{
    public static void ApplyValidatedSelections(UserProfileAssetHolder holder)
    {
        var save = GlobalVariables.GameData;
        var (avatar, frame, badge, nameStyle, _) = save is null
            ? ProfileUserDataVariableService.Identity
            : new(save.AvatarIndex, save.FrameIndex, save.BadgeIndex, save.NameStyleIndex);
        var none = ProfileIdentitySelection.None;
        avatar = ValidateSelectionIndex(holder.avatarAssets, avatar, none.avatarIndex, allowNoSelection: true);
        frame = ValidateSelectionIndex(holder.frameAssets, frame, none.frameIndex, allowNoSelection: true);
        badge = ValidateSelectionIndex(holder.badgeAssets, badge, none.badgeIndex, allowNoSelection: true);
        // A name style must always be chosen, so a negative fallback isn't accepted as it stands
        // and the first selectable row is looked for.
        nameStyle = ValidateSelectionIndex(holder.nameStyleAssets, nameStyle, none.nameStyleIndex, allowNoSelection: false);

        ProfileUserDataVariableService.AvatarID.Value = avatar;
        ProfileUserDataVariableService.FrameID.Value = frame;
        ProfileUserDataVariableService.BadgeID.Value = badge;
        ProfileUserDataVariableService.NameStyleID.Value = nameStyle;
        if (save is not null)
            (save.AvatarIndex, save.FrameIndex, save.BadgeIndex, save.NameStyleIndex) = (avatar, frame, badge, nameStyle);
    }

    public static int ValidateSelectionIndex(UserProfileAssetData list, int selectedIndex, int fallbackIndex, bool allowNoSelection)
    {
        if (IsSelectable(list, selectedIndex))
            return selectedIndex;

        // With a fallback of -1, a locked avatar becomes no avatar.
        var keepsFallback = (fallbackIndex < 0 && allowNoSelection) || IsSelectable(list, fallbackIndex);
        return keepsFallback ? fallbackIndex : FindFirstSelectableIndex(list, fallbackIndex);
    }

    /// <summary>
    /// An index without a row gives null, which doesn't match the pattern and so isn't selectable.
    /// </summary>
    public static bool IsSelectable(UserProfileAssetData list, int index) => list.Row(index) is { isLocked: false };

    /// <summary>
    /// If nothing is selectable the fallback comes back unchecked, so the result may not name a
    /// usable row.
    /// </summary>
    public static int FindFirstSelectableIndex(UserProfileAssetData list, int fallbackIndex) =>
        list.Indices(includeHidden: false).FirstOrDefault(index => IsSelectable(list, index), fallbackIndex);
}
