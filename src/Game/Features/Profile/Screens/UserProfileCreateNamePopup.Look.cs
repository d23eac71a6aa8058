/*
 * Builds the name popup: the stage on top, then a sentence, the name field and the save button.
 * All of them sit on the page that the stage creates, so their positions count from that page's
 * corner.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class UserProfileCreateNamePopup
{
    CandyField nameField;

    protected override void BuildLook()
    {
        const float Centre = ProfileStage.PopupWidth / 2;
        var sheet = AddSheet(Texts.Get("UserProfile_CreateNameTitle"), Palette.Purple, ProfileStage.PopupWidth, 1090, closes: false);
        sheet.Dimming = new DimmingArt(0.92f);
        Config.DeactivatesWhenHidden = true;

        var page = ProfileStage.Add(sheet).Object.Parent!;
        Kit.Sentence(page, Texts.Get("UserProfile_CreateNameDescription"), 40).At(70, 610, 860, 120);
        nameField = ProfileNameEntry.AddField(page, 720, 104).CentredAt(Centre, 800);
        // Enter and the button share a handler, which ignores calls once the popup has left the
        // history.
        nameField.Submitted = OnClickSaveButton;
        Kit.Button(page, Texts.Get("UserProfile_Save"), width: 460, height: 132, textSize: 74).CentredAt(Centre, 968).Clicked = OnClickSaveButton;
    }
}
