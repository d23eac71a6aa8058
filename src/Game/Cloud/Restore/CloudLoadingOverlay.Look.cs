namespace Quenmarsh.Vellacor.Endless;

partial class CloudLoadingOverlay
{
    Picture coin;
    Picture failure;
    CandyButton again;

    protected override void BuildLook()
    {
        Kit.Picture(this, new BackdropArt(Screen.Width, Screen.Height)).CatchesTouches = true;
        coin = Kit.Picture(this, new CoinArt(7, 110)).CentredAt(540, 860);
        Kit.Heading(this, Texts.Get("SplashScene_Loading"), 52).At(540, 1060);

        failure = Kit.Picture(this, new SheetArt(920, 680));
        Kit.Picture(failure, new IconArt(Icon.Warning, 180)).CentredAt(460, 170);
        Kit.Sentence(failure, Texts.Get("CloudAccount_DiskRefuses"), 46).At(460, 350, 780);
        again = Kit.Button(failure, Texts.Get("CloudAccount_TryAgain")).At(210, 476, 500, 132);
        failure.Object.SetActive(false);
    }
}
