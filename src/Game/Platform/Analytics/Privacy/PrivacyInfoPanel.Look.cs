/*
 * Lays out the privacy page as a blue popup with picture, text and a button that closes it, all
 * wording coming from Texts.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class PrivacyInfoPanel
{
    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("PrivacyInfo_Title"), Palette.Blue);
        Kit.Picture(popup.Content, new IconSceneArt(812, 380, Palette.Teal, "privacy"));
        Kit.Sentence(popup.Content, Texts.Get("PrivacyInfo_Text"));
        Kit.Button(popup.Content, Texts.Get("PrivacyInfo_Close")).Clicked = OnClickCloseButton;
    }
}
