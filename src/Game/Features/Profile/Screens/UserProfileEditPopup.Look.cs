/*
 * Builds the edit popup: the stage, the name field, a drawer with one page for each kind of
 * cosmetic, the tabs that switch between them and the save button. A choice on a page goes back to
 * the stage, which makes the changed part beat.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class UserProfileEditPopup
{
    CandyField nameField;
    UserProfileNavigationTabHandler tabs;

    protected override void BuildLook()
    {
        var stage = ProfileStage.Add(AddSheet(Texts.Get("UserProfile_EditTitle"), Palette.Purple, ProfileStage.PopupWidth, 1720));
        (Config.DeactivatesWhenHidden, Config.IsBackgroundActCloseButton) = (true, false);

        var page = stage.Object.Parent!;
        Kit.Number(page, Texts.Get("UserProfile_YourName"), 42).Aligned(TextAlign.Left).At(56, 658, 214).Style = new("display", 42, Palette.Ink);
        nameField = ProfileNameEntry.AddField(page, 682, 88).At(280, 614);
        // Enter applies only the name; the save button also stores the cosmetics and closes the
        // popup.
        nameField.Submitted = OnChangeName;

        var drawer = Kit.Picture(page, new ProfileDrawerArt(UserProfileNavigationPage.Width, UserProfileNavigationPage.Height)).At(38, 832);
        // The order here decides the number of each tab, so callers that open a tab by number
        // depend on it.
        ProfileAssetType[] types = [ProfileAssetType.Avatar, ProfileAssetType.Frame, ProfileAssetType.NameStyle, ProfileAssetType.Badge];
        var pages = Array.ConvertAll(types, type => UserProfileNavigationPage.Add(drawer, type, stage.Highlight));
        tabs = page.AddChild("Tabs").At(38, 726, UserProfileNavigationPage.Width, TabsArt.Height)
            .Add<UserProfileNavigationTabHandler>(handler => handler.Pages = pages);

        Kit.Button(page, Texts.Get("UserProfile_Save"), width: 460, height: 132, textSize: 74).At(270, 1540).Clicked = OnClickSaveButton;
        Object.AddChild("Tooltip").Add<VerticalTooltip>().Object.SetActive(false);
    }
}
