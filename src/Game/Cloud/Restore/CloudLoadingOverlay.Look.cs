/*
 * Builds the overlay's parts: a backdrop that catches touches, the coin that WhenActive spins, and
 * a sentence that stays hidden until ExplainDelay shows it.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class CloudLoadingOverlay
{
    Picture coin;
    Label explanation;

    protected override void BuildLook()
    {
        Kit.Picture(this, new BackdropArt(Screen.Width, Screen.Height)).CatchesTouches = true;
        coin = Kit.Picture(this, new CoinArt(7, 110)).CentredAt(540, 860);
        Kit.Heading(this, Texts.Get("SplashScene_Loading"), 52).At(540, 1060);
        explanation = Kit.Sentence(this, Texts.Get("Save_DiskRefuses"), 46).At(540, 1230, 860);
        explanation.Object.SetActive(false);
    }
}
