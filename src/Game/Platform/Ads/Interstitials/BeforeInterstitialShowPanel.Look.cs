/*
 * Builds the announcement with a gold button that starts blank and hidden, because
 * ActivationMoneyArea fills in the amount and reveals it, and a click runs CollectMoney.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BeforeInterstitialShowPanel
{
    CandyButton goldButton;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Ads_BreakTitle"), Palette.Purple, closes: false);
        Kit.Picture(popup.Content, new IconSceneArt(812, 380, Palette.Purple, "hot-drink"));
        Kit.Sentence(popup.Content, Texts.Get("Ads_BreakText"), 40);
        goldButton = Kit.Button(popup.Content, Icon.Coin, "");
        goldButton.Clicked = CollectMoney;
        goldButton.Object.SetActive(false);
    }
}
