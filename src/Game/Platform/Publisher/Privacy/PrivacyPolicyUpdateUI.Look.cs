/*
 * Builds the notice with its default texts and connects the two buttons. Initialize later replaces
 * the texts that the config supplies and hides the policy button if there is no usable address.
 */
namespace VrelStudios;

partial class PrivacyPolicyUpdateUI
{
    PopupSheet popup;
    Label description;

    public CandyButton ViewPolicyButton { get; private set; }

    public CandyButton OkayButton { get; private set; }

    protected override void BuildLook()
    {
        popup = Kit.Popup(this, Texts.Get("PrivacyPolicy_Header"), Palette.Blue, closes: false);
        Kit.Picture(popup.Content, new IconSceneArt(812, 340, Palette.Blue, "lock-with-key"));
        description = Kit.Sentence(popup.Content, Texts.Get("PrivacyPolicy_Details", ProductName), 36);
        ViewPolicyButton = Kit.Button(popup.Content, Texts.Get("PrivacyPolicy_ViewPolicy"), Palette.Blue, height: 104);
        ViewPolicyButton.Clicked = OpenPolicy;
        OkayButton = Kit.Button(popup.Content, Texts.Get("PrivacyPolicy_Okay"));
        // The event is read at the click, so handlers added after the look was built are called
        // too.
        OkayButton.Clicked = () => OnOkayButtonPressed?.Invoke();
    }
}
