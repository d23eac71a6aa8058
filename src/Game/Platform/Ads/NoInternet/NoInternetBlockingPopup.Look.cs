/*
 * Builds the popup around a retry button as its one action, and keeps the picture in a field
 * because OnClickRetryButton makes it beat.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

partial class NoInternetBlockingPopup
{
    Picture scene;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Ads_OfflineTitle"), Palette.Blue, closes: false);
        scene = Kit.Picture(popup.Content, new IconSceneArt(812, 380, Palette.Blue, "satellite-antenna"));
        Kit.Sentence(popup.Content, Texts.Get("Ads_OfflineText"), 40);
        Kit.Button(popup.Content, Texts.Get("Ads_OfflineRetry"), width: 480, height: 142, textSize: 72).Clicked = OnClickRetryButton;
    }
}
