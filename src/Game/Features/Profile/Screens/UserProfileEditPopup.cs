using Quenmarsh.Quibb;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets the player change their name and try on avatars, frames, name styles and badges.</summary>
public sealed partial class UserProfileEditPopup : Popup
{
    public UserProfileNavigationTabHandler Tabs => tabs;

    static UserProfileUnlockRuntimeController? Unlocks => UserProfileUnlockRuntimeController.Instance;

    public void RefreshTabsAndPreviews()
    {
        if (!GamePauseQuitHandler.IsQuitting)
            tabs.Rebuild();
    }

    /// <summary>Takes the whole name, at Enter, SAVE or closing: the beginning of a refused one may be valid. A refused name keeps the old one.</summary>
    public void OnChangeName()
    {
        if (!ProfileNameEntry.TryApply(nameField.Text))
        {
            nameField.SetSilently(ProfileUserDataVariableService.UserName.Value);
            return;
        }

        foreach (var page in tabs.Pages)
            page.RefreshPreviews();
    }

    /// <summary>Discards the cosmetics that were tried on but not saved.</summary>
    public void ClearSelections()
    {
        nameField.SetSilently("");
        if (GlobalVariables.GameData is not null)
            UserProfileUnlockSelectionGuard.ApplyValidatedSelections(UserProfileAssetHolder.Current);
    }

    public void OnClickSaveButton()
    {
        if (GlobalVariables.GameData is not { } save || PopupActionRecorder.Instance?.Holds(this) != true)
            return;

        OnChangeName();
        (save.AvatarIndex, save.FrameIndex, save.BadgeIndex, save.NameStyleIndex, _) = ProfileUserDataVariableService.Identity;
        save.AvatarGender = UserProfileAssetHolder.Current.avatarAssets.GetGenderByIndex(save.AvatarIndex).ToString();
        Preferences.SetFlag(UserProfileTutorialController.NameChangedKey, true);
        SaveLoadController.Instance?.RequestGameDataSave();
        UserProfileEventController.SendSavedProfileData();
        OnCloseButtonClick();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Config.OnPreShow.RegisterListener(RefreshForShow);
        Config.OnHide.RegisterListener(OnChangeName);
        Config.OnHide.RegisterListener(ClearSelections);
    }

    protected override void WhenActive() => Unlocks?.OnUnlockStateChanged += RefreshTabsAndPreviews;
    protected override void WhenInactive() => Unlocks?.OnUnlockStateChanged -= RefreshTabsAndPreviews;

    void RefreshForShow()
    {
        nameField.SetSilently(ProfileUserDataVariableService.UserName.Value);
        RefreshTabsAndPreviews();
        tabs.ResetTabs();
    }
}
