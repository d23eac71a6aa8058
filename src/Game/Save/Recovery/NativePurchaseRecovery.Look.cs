namespace Quenmarsh.Vellacor.Endless;

partial class NativePurchaseRecovery
{
    protected override void BuildLook()
    {
        var cover = Kit.Picture(this, new BackdropArt(Screen.Width, Screen.Height));
        cover.CatchesTouches = true;
        var sheet = Kit.Picture(this, new SheetArt(920, 680));
        Kit.Picture(sheet, new IconArt(Icon.TurningArrows, 180)).CentredAt(460, 170);
        Kit.Sentence(sheet, Texts.Get("System_PurchaseRestartRequired"), 52).At(460, 350, 780);
        Kit.Button(sheet, Texts.Get("System_CloseGame")).At(210, 476, 500, 132).Clicked = Runtime.Current.Host.Close;
    }
}
